#include "server/game/Online.h"

#include "engine/Clock.h"
#include "server/game/Deeds.h"

namespace {

constexpr int64_t s_longestSilence = 330;  // Hearts come every 300 seconds; who is silent longer has left.
constexpr int64_t s_shortest = 10;  // Most messages only read.

struct Online {
    static constexpr auto part = "online";
    int64_t seconds = 0;
    int64_t seen = 0;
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
    if (Clock::seconds() - role.get<const Online>().seen >= s_shortest)
        role.get<Online>() = {secondsOnline(role), Clock::seconds()};
}

int64_t secondsOnline(Role& role)
{
    const Online& online = role.get<const Online>();
    const int64_t silence = Clock::seconds() - online.seen;
    return online.seconds + (silence > 0 && silence <= s_longestSilence ? silence : 0);
}

void comeOnline(Role& role)
{
    countDay(role);
    role.get<Online>().seen = Clock::seconds();
}
