#include "game/Tutorial/Tutorial.h"

#include "engine/Unique.h"
#include "game/Game.h"
#include "game/OpenCheck.h"
#include "game/Tutorial/TutoLayer.h"
#include "network/messages/help.h"
#include "rules/LessonRules.h"
#include "utility/Guide.h"

namespace {

using LessonRules::Aim, LessonRules::plotOf, LessonRules::resumedAt;

constexpr int s_noGuide = 99999, s_skipped = 999999;
constexpr int s_afterFirstFight = 40;
constexpr int s_lastLesson = 124, s_endedForGood = 999999999;

std::map<std::string, LessonAim::IsThere, std::less<>>& aims()
{
    static std::map<std::string, LessonAim::IsThere, std::less<>> aims;
    return aims;
}

// What a step's button leads to.
Aim aimOf(const TutoMgr::Step& step, Game& game)
{
    const auto aim = aims().find(step.btn);
    return aim == aims().end() ? Aim::None : aim->second(game) ? Aim::There : Aim::Away;
}

}

LessonAim::LessonAim(std::string_view button, IsThere isThere)
{
    addUnique(aims(), button, isThere, "aims of lessons at");
}

TutoMgr::TutoMgr(Game& game)
    : m_game(game)
    , m_plot(s_skipped)
{
    guideWith([this] { return show(); },
        [this] {
            const Step* step = due();
            return step ? step->btn : std::string();
        });
}

TutoMgr::~TutoMgr()
{
    guideWith({});
}

void TutoMgr::resume(int stored)
{
    const int level = m_game.player.m_level;
    m_plot = resumedAt(stored, level);
    if (m_plot == 0 && level > 1)  // The first fight is for beginners.
        goOn(s_afterFirstFight);
    if (plotOf(level) > m_plot)  // He left as he reached it.
        m_plot = resumedAt(plotOf(level), level);
}

void TutoMgr::goOn(int plot)
{
    m_plot = std::max(m_plot, plot);
    m_game.server.poll(  // One that gets lost is made good by the next.
        setGuide{m_plot}, m_game, [](const auto&) {}, [](const Failure&) {});
}

void TutoMgr::passTo(std::string_view button)
{
    for (const Step& step : table<data_tutorial_tutorial>())
        if (due() && step.trigger[0] == due()->trigger[0] && step.trigger[1] > m_plot && step.btn == button)
            return goOn(step.trigger[1]);
}

void TutoMgr::leavePart()
{
    if (const Step* now = due())
        goOn(LessonRules::behindPart(*now));
}

void TutoMgr::levelReached(int level)
{
    m_plot = std::max(m_plot, plotOf(level));
}

const TutoMgr::Step* TutoMgr::due() const
{
    return LessonRules::due(
        m_plot, m_game.player.m_level, [this](const Step& step) { return aimOf(step, m_game); });
}

const TutoMgr::Step* TutoMgr::finish(const Step& step)
{
    enum { Save = 0, Follow = 1 };
    if (step.id == s_lastLesson && OpenCheck::isExamined(m_game.player))
        return goOn(s_endedForGood), nullptr;
    const Step* next = nullptr;
    for (const auto& action : step.arr_funcs) {
        if (action[0] == Save)
            goOn(action[1]);
        if (action[0] == Follow)
            next = table<data_tutorial_tutorial>().find(action[1]);
    }
    if (step.trigger[0] == m_game.player.m_level)  // One that can be shown again.
        m_game.server.ifInVain
            = m_game.life().bind([this, &step](Failure::Why why) { pressedInVain(step, why); });
    return next;
}

// After a loss its aim tells whether it was done. Where nothing tells, it isn't pressed again, so that nobody
// pays twice: he goes on where he stands, or else as after a new start.
void TutoMgr::pressedInVain(const Step& pressed, Failure::Why why)
{
    if (pressed.trigger[0] != m_game.player.m_level)  // It was done, and brought him on.
        return;
    if (why == Failure::Lost && !aims().contains(pressed.btn)) {
        const Step* next = due();
        if (!next || !TutoLayer::canPress(*next))
            m_plot = resumedAt(m_plot, m_game.player.m_level);
        return;
    }
    // The window that it stood in may have closed: then from the nearest button that is there.
    m_plot = std::min(pressed.resetNum, pressed.trigger[1]);
    for (const Step& step : table<data_tutorial_tutorial>())
        if (step.trigger[0] == pressed.trigger[0] && step.trigger[1] > m_plot
            && step.trigger[1] <= pressed.trigger[1] && guidedNode(step.btn))
            m_plot = step.trigger[1];
}

bool TutoMgr::maySkip() const
{
    return GAME_TUTO_SKIP && m_game.isCanSkipGame;
}

void TutoMgr::skip()
{
    goOn(s_skipped);
}

bool TutoMgr::show()
{
    m_game.server.ifInVain = {};  // What is pressed from now on is another matter.
    if (m_plot >= s_noGuide)
        return false;
    freeScreen();  // The layer itself holds off touches, for as long as it points at something.
    TutoLayer::watch(m_game, *Stage::get().scene());
    return true;
}
