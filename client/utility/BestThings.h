// Heroes, pets and books of five stars shine among what can be got: thing.shines = isBest(thing).
#pragma once

#include "utility/RewardEntry.h"

inline bool isBest(const RewardEntry& thing)
{
    constexpr int stars = 5;
    const auto kind = ResMgr::getResType(thing.type);
    return (kind == ResMgr::HERO || kind == ResMgr::PET || thing.type == ITEM_TYPE::wuxue)
        && ResMgr::getItemStar(thing.type, thing.id) == stars;
}
