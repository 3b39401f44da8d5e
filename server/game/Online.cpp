/*
 * Counts the day's first login and adds up the seconds between messages, leaving out silences that
 * are too long.
 */
#include "server/game/Online.h"

#include "server/game/Deeds.h"
#include "server/game/Times.h"

namespace {

constexpr int64_t s_longestSilence = 330;  // Hearts come every 300 seconds; who is silent longer has left.
constexpr int64_t s_shortest = 10;  // Most messages only read.

struct Online {
    static constexpr auto part = "online";
    int64_t seconds = 0;
    Since seen;
    void fields(auto& field)
    {
        field("seconds", seconds);
        field("seen", seen);
    }
};

}

void countDay(Role& role)
{
    if (!(*role.get<Deeds>().today)[int(Deed::Login)])
        count(role, Deed::Login);
}

void stayOnline(Role& role)
{
    if (role.get<const Deeds>().ever.contains(int(Deed::Login)))
        countDay(role);
    // Below ten seconds nothing is written and seen stays, so no time is lost: after 4 and 7
    // seconds the second message adds 11.
    if (role.get<Online>().seen.gone() >= s_shortest)
        role.get<Online>() = {secondsOnline(role), Since::now()};
}

int64_t secondsOnline(Role& role)
{
    Online& online = role.get<Online>();
    const int64_t silence = online.seen.gone();
    // 330 seconds still count in full, 331 count as 0.
    return online.seconds + (silence <= s_longestSilence ? silence : 0);
}

void comeOnline(Role& role)
{
    countDay(role);
    role.get<Online>().seen = Since::now();
}
