// Times that a role, a guild or a server keeps. When they were noted the machine's clock may have stood
// wrong, by a year or by hours, and who travels west has part of a day twice. So nobody reckons with raw
// numbers:
//
//     Until nextSweep;  // A wait. Who asks knows the longest that it can be: a longer one is over.
//     if (nextSweep.left(rules<SweepRules>().wait) > 0)
//         refuse(...);
//     nextSweep = Until::in(rules<SweepRules>().wait);
//
//     Since joined;  // A beginning. One that lies ahead counts as now.
//     FirstDay opened;  // The same by days.
//
//     CountedDay last;  // The day, or the run of an event, that something was counted for.
//     if (last.renew())  // Another has come.
//         days++;
//
// What begins anew with each day or week as a whole is a Daily or Weekly (Daily.h). All of them are saved as
// plain numbers.
#pragma once

#include "engine/Clock.h"
#include "network/Message.h"
#include "server/game/Days.h"

#include <algorithm>
#include <concepts>

struct KeptTime {
    int64_t number;
    KeptTime(int64_t number = 0)
        : number(number)
    {
    }
};
template <std::derived_from<KeptTime> T> Json write(T& time)
{
    return Json(time.number);
}
template <std::derived_from<KeptTime> T>
bool read(const Json& json, T& time, Message::Reading reading, Message::Fault& fault)
{
    return Message::read(json, time.number, reading, fault);
}

// In seconds since 1970; 0: never.
struct Until : KeptTime {
    using KeptTime::KeptTime;
    static Until in(int64_t seconds) { return {Clock::seconds() + seconds}; }
    int64_t left(int64_t longest) const
    {
        const int64_t left = number - Clock::seconds();
        return left > longest ? 0 : std::max<int64_t>(left, 0);
    }
};

struct Since : KeptTime {
    using KeptTime::KeptTime;
    static Since now() { return {Clock::seconds()}; }
    int64_t gone()
    {
        number = std::min(number, Clock::seconds());
        return Clock::seconds() - number;
    }
    // Of a wait that began then.
    int64_t left(int64_t wait) const { return Until(number + wait).left(wait); }
};

// An earlier day is another one only when it lies further back: then the clock had stood ahead.
constexpr int64_t mostPutBack = 2 * 24 * 60 * 60;

struct FirstDay : KeptTime {
    FirstDay(int64_t day = Days::today())
        : KeptTime(day)
    {
    }
    int day()
    {
        if (number * Days::length - Days::clock() > mostPutBack)
            number = Days::today();
        return int(number);
    }
    int today() { return std::max(1, Days::today() - day() + 1); }  // 1 on the first day.
};

// What is counted has a number that grows, and knows when it begins by the clock on the wall.
template <class Unit> struct Counted : KeptTime {
    using KeptTime::KeptTime;
    bool isNow(int64_t now = Unit::now()) const
    {
        const int64_t ahead = Unit::begin(number) - Days::clock();
        return number == now || (ahead > 0 && ahead <= mostPutBack);
    }
    bool renew(int64_t now = Unit::now())
    {
        if (isNow(now))
            return false;
        number = now;
        return true;
    }
};

struct EachDay {
    static int64_t now() { return Days::today(); }
    static int64_t begin(int64_t day) { return day * Days::length; }
};
struct EachWeek {
    static int64_t now() { return Days::week(); }
    static int64_t begin(int64_t week) { return (week * 7 - 3) * Days::length; }
};
struct EachRun {
    static int64_t begin(int64_t run) { return run; }
};
using CountedDay = Counted<EachDay>;
using CountedRun = Counted<EachRun>;  // By Schedule::Run::began.
