#include "server/game/Player.h"

#include "data/data_level_level.h"
#include "data/data_shangxiansheding_shangxiansheding.h"
#include "data/data_shengji_shengji.h"
#include "server/game/Things.h"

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
    for (; profile.level < highest && profile.exp >= nextLevelExp(role); profile.level++) {
        profile.exp -= nextLevelExp(role);
        const auto& gain = table<data_shengji_shengji>().get(profile.level);
        give(role, {{.id = Money::endurance, .num = gain.naili}, {.id = Money::gold, .num = gain.coin}});
        if (gain.item)
            give(role, {ITEM_TYPE(*gain.type), *gain.item, *gain.num2});
    }
    if (profile.level >= highest)
        profile.exp = std::min(profile.exp, nextLevelExp(role));
}

int battlePoint(Role& role)
{
    // Of the player's own hero alone: life, attack and both defences by his level, class and aptitude.
    constexpr std::array aptitudes{8, 9, 10, 11, 12, 13, 14, 14, 14, 14};
    const auto& profile = role.get<Profile>();
    const double steps = 0.125 * (profile.level - 1);
    const double aptitude = aptitudes[size_t(std::clamp(profile.cls, 0, 9))] * (1 + 0.08 * profile.cls);
    const double life = 75 * (1 + steps), attack = 10 * (1 + 1.5 * steps), defence = 2.5 * (1 + 2 * steps);
    return int(aptitude * (0.4 * life + 2 * attack + 2 * 1.3 * defence));
}
