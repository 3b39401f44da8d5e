#include "engine/Date.h"

#include <array>

std::tm Date::local(std::time_t moment)
{
    std::tm time{};
    localtime_r(&moment, &time);
    return time;
}

std::string Date::written(std::time_t moment, const char* format)
{
    const std::tm time = local(moment);
    std::array<char, 80> text{};
    return {text.data(), std::strftime(text.data(), text.size(), format, &time)};
}
