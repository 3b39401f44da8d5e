/*
 * Turns moments and remaining seconds into the words of an event page, and drives its countdown in
 * two stages. leftUntil() gives the milliseconds left; countEvent() cuts them to whole seconds and
 * counts them down. When they run out, a second count of a few seconds follows before the end is
 * announced.
 */
#include "game/nbactivity/EventTime.h"

#include "data/Texts.h"
#include "engine/Date.h"
#include "game/Game.h"
#include "game/GameModel.h"
#include "utility/Func.h"
#include "utility/TipLabel.h"

using common::getLanguageString;

static std::string twoDigits(int64_t number)
{
    return (number < 10 ? "0" : "") + std::to_string(number);
}

static std::string day(int64_t milliseconds)
{
    // Rounds up to a whole second: 86399001 ms becomes 86400 s, so an end just short of midnight
    // is written as the day that follows.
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
    // Hours aren't folded into days: 90061 s gives 25, 01 and 01.
    return twoDigits(seconds / 3600) + getLanguageString("@Hour") + twoDigits(seconds / 60 % 60)
        + getLanguageString("@Minute") + twoDigits(seconds % 60) + getLanguageString("@Sec");
}

int64_t leftUntil(Game& game, int64_t moment)
{
    return int64_t(game.get<GameModel>().getRestTimeInMS(double(moment)) * 1000);
}

void countEvent(Label& label, int64_t milliseconds, std::function<void()> over,
    std::function<std::string(int64_t left)> words)
{
    const auto end = [&label, over = std::move(over)] {
        label.setText(getLanguageString("@ActivityOver"));
        show_tip_label("@ActivityOver");
        if (over)
            over();
    };
    // What operators keep open begins anew at midnight, also while this device sleeps: first the page asks.
    const auto wait = [&label, end, words] {
        constexpr int64_t s_answerComes = 5;
        countDown(label, s_answerComes, end, [words](int64_t) { return words(0); });
    };
    // At least one second, so a moment that has passed still goes through wait and end.
    countDown(label, std::max<int64_t>(1, milliseconds / 1000), wait, words);
}
