#include "server/game/Player.h"

#include "data/data_level_level.h"

int64_t nextLevelExp(Role& role)
{
    return table<data_level_level>().get(role.get<Profile>().level).exp;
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
