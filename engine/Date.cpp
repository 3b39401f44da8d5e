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
    const std::chrono::year_month_day date{std::chrono::year(time.tm_year + 1900),
        std::chrono::month(unsigned(time.tm_mon + 1)), std::chrono::day(unsigned(time.tm_mday))};
    return std::chrono::sys_days(date).time_since_epoch().count();
}

std::string Date::written(std::time_t moment, const char* format)
{
    const std::tm time = local(moment);
    std::array<char, 80> text{};
    return {text.data(), std::strftime(text.data(), text.size(), format, &time)};
}
