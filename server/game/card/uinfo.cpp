/*
 * Tells a player's figures: heroes in the team against places open to him, each kind of money, and
 * stamina and endurance with their limits and waiting times.
 */
#include "constant/OpenCheckType.h"
#include "data/data_open_open.h"
#include "network/messages/card.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

// Counts the thresholds in the ZhenRong row that the level has reached: with 1, 5 and 10, level 7
// has two places. Without such a row there are none.
int placesInLineUp(int level)
{
    for (const auto& row : table<data_open_open>())
        if (OPENCHECK_TYPE(row.system) == OPENCHECK_TYPE::ZhenRong)
            return int(std::ranges::count_if(row.level, [level](int needed) { return needed <= level; }));
    return 0;
}

// Seconds until the next point comes, and until all have.
template <int most, int seconds> std::array<int, 2> waits(Growing<most, seconds>& growing)
{
    // Three points missing at 100 seconds each, the next in 40, gives 40 and 40 + 2 * 100 = 240.
    // At the limit or above it the second number is 0.
    const int next = growing.untilNext(), missing = growing.limit() - growing.now();
    return {next, missing > 0 ? next + (missing - 1) * seconds : 0};
}

RoleInfo info(Role& role, const getPlayerInfo&)
{
    auto& stamina = role.get<Stamina>();
    auto& endurance = role.get<Endurance>();
    RoleInfo info;
    info.role = {
        .fmtCnt = {role.get<Team>().heroes(), placesInLineUp(role.get<Profile>().level)},
        .gold = held(role, Money::gold),
        .silver = held(role, Money::silver),
        .soul = held(role, Money::heroSoul),
        .hunYuVal = held(role, Money::soulJade),
        .petSoul = held(role, Money::spiritJade),
        .physVal = stamina.now(),
        .physValLimit = stamina.limit(),
        .resisVal = endurance.now(),
        .resisValLimit = endurance.limit(),
        .physValTime = waits(stamina),
        .resisValTime = waits(endurance),
    };
    return info;
}

const Handler handler(info);

}
