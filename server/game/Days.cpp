/*
 * Turns local time into numbers for days, weeks and seconds; week(), weekday() and ago() build on
 * today(), so they all change at the same midnight.
 */
#include "server/game/Days.h"

#include "engine/Clock.h"
#include "engine/Date.h"

#include <algorithm>

namespace Days {

namespace {

std::tm localTime()
{
    return Date::local(Clock::seconds());
}

}

int today()
{
    return of(Clock::seconds());
}

int of(int64_t moment)
{
    return Date::day(moment);
}

int ago(int day)
{
    return std::max(0, today() - day);
}

int week()
{
    // Day 4, the first Monday, gives 7 / 7 = 1, and day 10, its Sunday, still 13 / 7 = 1.
    return (today() + 3) / 7;  // Day 0 was a Thursday.
}

int weekday()
{
    return (today() + 3) % 7 + 1;
}

int hour()
{
    return localTime().tm_hour;
}

int second()
{
    const std::tm time = localTime();
    return (time.tm_hour * 60 + time.tm_min) * 60 + time.tm_sec;
}

int64_t clock()
{
    return today() * length + second();
}

std::string date()
{
    const std::tm time = localTime();
    return std::to_string(time.tm_mon + 1) + "月" + std::to_string(time.tm_mday) + "日";
}

}
