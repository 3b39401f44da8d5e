#include "game/nbactivity/EventTime.h"

#include "engine/Date.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/TipLabel.h"

using common::getLanguageString;

static std::string twoDigits(int64_t number)
{
    return (number < 10 ? "0" : "") + std::to_string(number);
}

static std::string day(int64_t milliseconds)
{
    const std::time_t time = (milliseconds + 999) / 1000;
    return getLanguageString(
        "@EventDay", Date::written(time, "%Y"), Date::written(time, "%m"), Date::written(time, "%d"));
}

std::string eventDays(int64_t from, int64_t until)
{
    return day(from) + getLanguageString("@DateTo") + day(until);
}

std::string eventLeft(int64_t seconds)
{
    return twoDigits(seconds / 3600) + getLanguageString("@Hour") + twoDigits(seconds / 60 % 60)
        + getLanguageString("@Minute") + twoDigits(seconds % 60) + getLanguageString("@Sec");
}

void countEvent(Label& label, int64_t milliseconds)
{
    const auto over = [&label] {
        label.setText(getLanguageString("@ActivityOver"));
        show_tip_label("@ActivityOver");
    };
    countDown(label, std::max<int64_t>(1, milliseconds / 1000), over, eventLeft);
}
