/*
 * Works out by the machine's local clock when the stages of a weekly season begin and end. The
 * table's texts name a weekday from 1 to 7 and a time; beginOf() turns them into a moment in the
 * week of `now`, and at() leaves it to mktime() to carry days over the end of a month. The public
 * functions compare such moments or move them by a week.
 */
#include "rules/WarCalendar.h"

#include "data/data_kuafuzhanconfig_kuafuzhanconfig.h"

#include <sstream>

namespace {

using Row = data_kuafuzhanconfig_kuafuzhanconfig;

std::tm calendar(std::time_t time)
{
    std::tm local{};
    localtime_r(&time, &local);
    return local;
}

int weekday(const std::tm& day)  // 1, Monday, to 7.
{
    return day.tm_wday == 0 ? 7 : day.tm_wday;
}

std::time_t at(std::tm day, int daysLater, std::istringstream time)  // "21:30:00"
{
    char colon = 0;
    time >> day.tm_hour >> colon >> day.tm_min >> colon >> day.tm_sec;
    day.tm_mday += daysLater;
    // With -1 mktime() finds out by itself whether summer time holds on the new day, which may
    // differ from today.
    day.tm_isdst = -1;
    return std::mktime(&day);
}

std::time_t beginOf(const Row& stage, std::time_t now, int weeksLater = 0)  // "5_22:00:00"
{
    const std::tm today = calendar(now);
    const int day = stage.starttime.at(0) - '0';
    // On a Wednesday, 3, a stage of day 5 lies 5 - 3 = 2 days ahead, and one of day 1 lies 2 days
    // back.
    return at(today, day - weekday(today) + weeksLater * 7, std::istringstream(stage.starttime.substr(2)));
}

}

WarStage WarCalendar::stageAt(std::time_t now)
{
    auto stage = WarStage::Show;  // Until Monday's morning.
    // The last row that has begun wins, so the rows have to stand in the order of their
    // beginnings.
    for (const Row& row : table<Row>())
        if (beginOf(row, now) <= now)
            stage = WarStage(row.id);
    return stage;
}

std::time_t WarCalendar::endOf(WarStage stage, std::time_t now)
{
    const auto& stages = table<Row>();
    // Show lasts until the first stage begins. On a Sunday the comparison gives 1, which asks for
    // next week's beginning.
    if (stage == WarStage::Show)
        return beginOf(*stages.begin(), now, weekday(calendar(now)) == 7);
    return beginOf(stages[int(stage) + 1], now);
}

std::time_t WarCalendar::beginOfSeason(std::time_t now)
{
    const Row& first = *table<Row>().begin();
    const std::time_t thisWeek = beginOf(first, now);
    return thisWeek <= now ? thisWeek : beginOf(first, now, -1);
}

std::time_t WarCalendar::begunHere(std::time_t began, std::time_t now)
{
    // 84 hours. Seasons begin a week apart, so a beginning less than half a week from this
    // season's is taken for the same one.
    constexpr std::time_t s_halfWeek = 84 * 60 * 60;
    const std::time_t here = beginOfSeason(now);
    return std::abs(began - here) < s_halfWeek ? here : began;
}

bool WarCalendar::isPause(std::time_t now)
{
    const auto& times = table<Row>().begin()->checktime;  // "21:30:00_21:40:00_22:00:00"
    const std::tm today = calendar(now);
    // The first and the last of the three times bound the pause, here 21:30 to 22:00, and neither
    // moment belongs to it. The one between is skipped.
    return now > at(today, 0, std::istringstream(times->substr(0, 8)))
        && now < at(today, 0, std::istringstream(times->substr(times->rfind('_') + 1)));
}
