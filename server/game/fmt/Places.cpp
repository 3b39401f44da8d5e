#include "server/game/fmt/Places.h"

#include "data/data_item_item.h"
#include "data/data_open_open.h"
#include "server/game/Player.h"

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
    constexpr int s_feeds = 51;
    return table<data_item_item>()[orb.item].pos != s_feeds;
}
