/*
 * Turns experience into levels and hands out what each level brings. The gains go through give(),
 * which leads back to learn() whenever what it counts is experience.
 */
#include "server/game/Player.h"

#include "data/data_level_level.h"
#include "data/data_shangxiansheding_shangxiansheding.h"
#include "data/data_shengji_shengji.h"
#include "rules/Strength.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

int64_t nextLevelExp(Role& role)
{
    return table<data_level_level>().get(role.get<Profile>().level).exp;
}

void learn(Role& role, int64_t exp)
{
    constexpr int s_playersLevel = 1;
    const int highest = table<data_shangxiansheding_shangxiansheding>()[s_playersLevel].level;
    auto& profile = role.get<Profile>();
    profile.exp += exp;
    // The step is priced anew for each level. With 250 in hand and steps of 100 and 120 he rises
    // twice and keeps 30.
    for (; profile.level < highest && profile.exp >= nextLevelExp(role); profile.level++) {
        profile.exp -= nextLevelExp(role);
        // The row is that of the level he leaves, since the level goes up only after the body.
        const auto& gain = table<data_shengji_shengji>().get(profile.level);
        give(role, {{.id = Money::endurance, .num = gain.naili}, {.id = Money::gold, .num = gain.coin}});
        if (gain.item)
            give(role, {ITEM_TYPE(*gain.type), *gain.item, *gain.num2});
    }
    // At the highest level the experience stops at a full step instead of piling up.
    if (profile.level >= highest)
        profile.exp = std::min(profile.exp, nextLevelExp(role));
}

int battlePoint(Role& role)
{
    return int(powerOf(fighters(lineUp(role))));
}
