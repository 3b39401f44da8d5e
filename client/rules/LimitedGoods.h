// How often the goods of the limited-time shop and the points mall are sold.
#pragma once

#include "data/data_xianshishangdian_xianshishangdian.h"

#include <algorithm>

namespace LimitedRules {

using Goods = data_xianshishangdian_xianshishangdian;

inline bool isDaily(const Goods& goods)  // Else the numbers are for the whole event.
{
    return goods.sale == 2;
}

// To one player. Who has too low a VIP level for them is told what it would be.
inline int mostFor(int vip, const Goods& goods)
{
    const size_t level = size_t(std::max(vip, goods.vip));
    return goods.arr_sum2.empty() ? 0 : goods.arr_sum2[std::min(level, goods.arr_sum2.size() - 1)];
}

}
