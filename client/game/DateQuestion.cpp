#include "game/DateQuestion.h"

#include "data/Texts.h"
#include "engine/Date.h"
#include "engine/Log.h"
#include "engine/Stage.h"
#include "utility/MsgBox.h"

namespace {

DateQuestion::Doubt s_doubt;
std::function<void()> s_isRight;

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
    std::optional<Clock::Moment> changed;
    if (s_doubt)  // Where accounts can't be read, the first message tells why.
        guarded([&] { changed = s_doubt(); });
    if (!changed)
        return goOn();
    const std::string today = dateOf(Clock::now());
    openPopup(std::make_unique<MsgBox>(
        MsgBox::Params{.content = common::getLanguageString("@DateDoubted", dateOf(*changed), today),
            .leftBtnName = "@DateWrong",
            .rightBtnName = "@DateRight",
            .leftBtnFunc =
                [goOn] {
                    if (s_doubt())  // Nothing has changed, neither the clock nor what he owns.
                        Stage::get().quit();
                    else
                        goOn();
                },
            .rightBtnFunc =
                [goOn, today] {
                    if (dateOf(Clock::now()) == today)  // He may have set another meanwhile, and a wrong one.
                        s_isRight();
                    ask(goOn);
                }}));
}
