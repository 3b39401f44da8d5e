#include "server/game/fmt/Places.h"

#include "data/data_open_open.h"
#include "rules/OrbRules.h"
#include "server/game/Player.h"

bool isOpen(Role& role, OPENCHECK_TYPE system)
{
    const auto& all = table<data_open_open>();
    const auto row = std::ranges::find(all, int(system), &data_open_open::system);
    if (row == all.end())
        return true;
    const auto& profile = role.get<Profile>();
    const bool level = row->level.empty() || row->level[0] <= profile.level;
    const bool vip = row->vip <= profile.vip;
    return row->need_all == 2 ? level || vip : level && vip;
}

int openPlaces(Role& role, OPENCHECK_TYPE system)
{
    for (const auto& row : table<data_open_open>())
        if (row.system == int(system))
            return int(std::ranges::count_if(
                row.level, [&](int level) { return level <= role.get<Profile>().level; }));
    return 0;
}

bool canBeWorn(const OwnOrb& orb)
{
    return !OrbRules::onlyFeeds(orb.item);
}
