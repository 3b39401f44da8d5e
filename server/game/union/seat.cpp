/*
 * Lets members claim the seat of a leader who is away, and tells how the claim stands. The changes
 * themselves are made by nominate, decideSeats and passSeat. decide and leaderWanted run
 * decideSeats before they read the guild, so the leader and nominees they report are those after
 * any decision.
 */
#include "server/Handler.h"
#include "server/game/union/Members.h"
#include "server/game/union/Shown.h"

namespace {

int secondsLeft(const GuildRecord& guild)
{
    // Never less than 1, so a seat not yet decided isn't shown with no time left: -5 becomes 1.
    return int(std::max<int64_t>(1, untilSeatFree(guild)));
}

LeaderWanted claim(Role& role, const Guild::zijian& message)
{
    if (std::to_string(guildOf(role).leader().role) != message.leaderId)  // He has gone meanwhile.
        refuse(GuildError::LeaderIsHere);
    nominate(role);
    // Counts on the leader still being away after nominate, since leaderWanted is empty otherwise.
    return *leaderWanted(role);
}

SeatTime decide(Role& role, const Guild::updateUnionLeader&)
{
    decideSeats(role.world);
    const GuildRecord& guild = guildOf(role);
    return {.seconds = guild.nominees.empty() ? std::nullopt : std::optional(secondsLeft(guild))};
}

GuildDone giveWay(Role& role, const Guild::demise&)
{
    passSeat(role);
    return {};
}

const Handler claiming(claim);
const Handler deciding(decide);
const Handler givingWay(giveWay);

}

std::optional<LeaderWanted> leaderWanted(Role& role)
{
    using enum LeaderWanted::May;
    decideSeats(role.world);
    GuildRecord& guild = guildOf(role);
    if (!isLeaderAway(role.world, guild))
        return {};
    // The leader himself comes first in this choice, so he is never offered his own seat.
    LeaderWanted wanted{.state = guild.leader().role == role.id ? Not
            : std::ranges::count(guild.nominees, role.id)       ? HasNominated
                                                                : Nominate};
    for (const int64_t nominee : guild.nominees)
        wanted.names.push_back(role.world.find(nominee)->name());
    if (!guild.nominees.empty())
        wanted.seconds = secondsLeft(guild);
    return wanted;
}
