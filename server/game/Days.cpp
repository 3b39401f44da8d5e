#include "server/game/Days.h"

#include "engine/Clock.h"

#include <ctime>

namespace Days {

int today()
{
    using namespace std::chrono;
    const std::time_t now = system_clock::to_time_t(Clock::now());
    std::tm date{};
    localtime_r(&now, &date);
    const year_month_day day{year(date.tm_year + 1900), month(unsigned(date.tm_mon + 1)),
        std::chrono::day(unsigned(date.tm_mday))};
    return sys_days(day).time_since_epoch().count();
}

}
