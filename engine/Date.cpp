/*
 * Goes between seconds and the calendar of the device's time zone; local() is the base of the
 * other functions.
 */
#include "engine/Date.h"

#include <array>
#include <chrono>

std::tm Date::local(std::time_t moment)
{
    std::tm time{};
    localtime_r(&moment, &time);
    return time;
}

int Date::day(std::time_t moment)
{
    const std::tm time = local(moment);
    // Counts the local date, so the number changes at local midnight and not at that of UTC.
    const std::chrono::year_month_day date{std::chrono::year(time.tm_year + 1900),
        std::chrono::month(unsigned(time.tm_mon + 1)), std::chrono::day(unsigned(time.tm_mday))};
    return std::chrono::sys_days(date).time_since_epoch().count();
}

std::time_t Date::moment(int day, int minutes)
{
    const std::chrono::year_month_day date{
        std::chrono::sys_days(std::chrono::days(day + minutes / (24 * 60)))};
    std::tm time{};
    time.tm_year = int(date.year()) - 1900;
    time.tm_mon = int(unsigned(date.month())) - 1;
    time.tm_mday = int(unsigned(date.day()));
    time.tm_hour = minutes / 60 % 24;
    time.tm_min = minutes % 60;
    // Lets mktime find out whether summer time holds then.
    time.tm_isdst = -1;
    const std::time_t moment = std::mktime(&time);
    constexpr std::time_t s_hour = 60 * 60;
    // If the clock showed the same an hour earlier, it was put back in between, and the earlier
    // moment counts.
    const std::tm before = local(moment - s_hour);
    return before.tm_hour == time.tm_hour && before.tm_min == time.tm_min ? moment - s_hour : moment;
}

std::string Date::written(std::time_t moment, const char* format)
{
    const std::tm time = local(moment);
    // strftime gives 0 for what doesn't fit, so a longer text comes out empty.
    std::array<char, 80> text{};
    return {text.data(), std::strftime(text.data(), text.size(), format, &time)};
}
