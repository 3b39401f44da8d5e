#include "game/Tutorial/Tutorial.h"

#include "data/data_tuto_lvl_tuto_lvl.h"
#include "game/Game.h"
#include "game/OpenCheck.h"
#include "game/Tutorial/TutoLayer.h"
#include "network/messages/help.h"
#include "utility/Guide.h"

namespace {

constexpr int s_noGuide = 99999, s_skipped = 999999;
constexpr int s_afterFirstFight = 40;
constexpr int s_lastLesson = 124, s_endedForGood = 999999999;

const TutoMgr::Step* stepOf(int plot)
{
    const auto& steps = table<data_tutorial_tutorial>();
    const auto step = std::ranges::find(steps, plot, [](const TutoMgr::Step& row) { return row.trigger[1]; });
    return step == steps.end() ? nullptr : &*step;
}

// Where the lessons of a level begin; 0 when it has none.
int plotOf(int level)
{
    const auto& levels = table<data_tuto_lvl_tuto_lvl>();
    const auto row = std::ranges::find(levels, level, &data_tuto_lvl_tuto_lvl::actLv);
    return row == levels.end() ? 0 : row->trigger;
}

int resumedAt(int plot)
{
    const TutoMgr::Step* step = stepOf(plot);
    return step ? step->resetNum : plot;
}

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
    m_plot = resumedAt(stored);
    if (m_plot == 0 && level > 1)  // The first fight is for beginners.
        goOn(s_afterFirstFight);
    if (plotOf(level) > m_plot)  // He left as he reached it.
        m_plot = resumedAt(plotOf(level));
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

void TutoMgr::levelReached(int level)
{
    m_plot = std::max(m_plot, plotOf(level));
}

const TutoMgr::Step* TutoMgr::due() const
{
    const Step* step = m_plot < s_noGuide ? stepOf(m_plot) : nullptr;
    return step && step->trigger[0] == m_game.player.m_level ? step : nullptr;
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
        m_game.server.ifInVain = m_game.life().bind([this, &step] { m_plot = step.trigger[1]; });
    return next;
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
