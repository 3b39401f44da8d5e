/*
 * Holds back what follows until the date is sure or the player has answered for it. The
 * constructor stores two callbacks in statics that ask() reads, so the latest DateQuestion counts,
 * and destroying one clears them; without them there is no doubt and ask() goes on at once.
 */
#include "game/DateQuestion.h"

#include "data/Texts.h"
#include "engine/Date.h"
#include "engine/Log.h"
#include "engine/Stage.h"
#include "network/Servers.h"
#include "utility/MsgBox.h"

namespace {

DateQuestion::Doubt s_doubt;
std::function<void()> s_isRight;

std::optional<Clock::Moment> doubted()  // Where accounts can't be read, the first message tells why.
{
    std::optional<Clock::Moment> changed;
    // If s_doubt throws, changed stays empty, which ask() takes for no doubt.
    if (s_doubt)
        guarded([&] { changed = s_doubt(); });
    return changed;
}

std::string dateOf(Clock::Moment moment)
{
    const std::time_t time = Clock::Moment::clock::to_time_t(moment);
    return common::getLanguageString(
        "@EventDay", Date::written(time, "%Y"), Date::written(time, "%m"), Date::written(time, "%d"));
}

}

DateQuestion::DateQuestion(Doubt doubt, std::function<void()> isRight)
{
    s_doubt = std::move(doubt);
    s_isRight = std::move(isRight);
}

DateQuestion::~DateQuestion()
{
    s_doubt = {};
    s_isRight = {};
}

void DateQuestion::ask(std::function<void()> goOn)
{
    const auto changed = doubted();
    if (!changed)
        return goOn();
    const std::string today = dateOf(Clock::now());
    openPopup(std::make_unique<MsgBox>(
        MsgBox::Params{.content = common::getLanguageString("@DateDoubted", dateOf(*changed), today),
            .leftBtnName = "@DateWrong",
            .rightBtnName = "@DateRight",
            .leftBtnFunc =
                [goOn] {
                    if (doubted())  // Nothing has changed, neither the clock nor what he owns.
                        Stage::get().quit();
                    else
                        goOn();
                },
            .rightBtnFunc =
                [goOn, today] {
                    // He may have set another meanwhile, and a wrong one.
                    const bool isDone = dateOf(Clock::now()) != today || guarded(s_isRight);
                    // Once the time is noted this finds no doubt and goes on; otherwise the
                    // question stands there again before the message about the failure comes.
                    ask(goOn);
                    if (!isDone)
                        Servers::tellSilence("@wangluoyc");
                }}));
}
