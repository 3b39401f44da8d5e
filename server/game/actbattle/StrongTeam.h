// For tests of dungeons: a team that is stronger than all it meets there.
#pragma once

#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

#include <utility>

// The leading hero, and one who doesn't stand in the line-up.
inline std::pair<ObjectId, ObjectId> assembleStrong(Role& role)
{
    role.get<Profile>().level = 90;
    role.get<Campaign>().furthest = 120101;
    assemble(role);
    leader(role).cls = 9;
    for (const auto& [subpos, item] : std::map{std::pair(1, 1502), {2, 1503}, {3, 1504}, {4, 1501}})
        role.get<Team>().at(1).worn[subpos] = add<Equipments>(role, {.item = item, .level = 3000});
    return {role.get<Team>().at(1).hero, add<Heroes>(role, {.card = 151, .level = 90, .cls = 9})};
}
