// Which gift of the deluxe sign-in a player of this level gets.
#pragma once

#include "data/data_qiandao_haohua_haohua.h"

namespace DeluxeRules {

inline const data_qiandao_haohua_haohua& giftAt(int level)
{
    const auto& bands = table<data_qiandao_haohua_haohua>();
    const data_qiandao_haohua_haohua* gift = &*bands.begin();
    for (const auto& band : bands)
        if (band.grade_section <= level)
            gift = &band;
    return *gift;
}

}
