/*
 * Reads from data_open_open whether a system is open to a player and how many of its places are.
 * The forms with a Role take level and VIP from his profile, and needOpen() turns a no into a
 * refusal.
 */
#include "server/game/fmt/Places.h"

#include "data/data_open_open.h"
#include "rules/OrbRules.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"

bool isOpen(Role& role, OPENCHECK_TYPE system)
{
    const auto& profile = role.get<Profile>();
    return isOpen(profile.level, profile.vip, system);
}

void needOpen(Role& role, OPENCHECK_TYPE system)
{
    // A system without a row counts as open, so once refused, the row is there to be read.
    if (!isOpen(role, system))
        refuse(Error::Told,
            std::ranges::find(table<data_open_open>(), int(system), &data_open_open::system)->prompt1);
}

bool isOpen(int level, int vip, OPENCHECK_TYPE system)
{
    const auto& all = table<data_open_open>();
    const auto row = std::ranges::find(all, int(system), &data_open_open::system);
    if (row == all.end())
        return true;
    const bool hasLevel = row->level.empty() || row->level[0] <= level;
    const bool hasVip = row->vip <= vip;
    // With level 20 and VIP 3 in the row, a player of level 10 and VIP 3 gets in only if need_all
    // is 2.
    return row->need_all == 2 ? hasLevel || hasVip : hasLevel && hasVip;
}

// Levels {1, 10, 20} give a player of level 15 two places. Without a row there are none, though
// isOpen() says yes.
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
