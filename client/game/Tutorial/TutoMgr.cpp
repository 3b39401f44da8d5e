#include "game/Tutorial/Tutorial.h"

#include "data/data_tuto_lvl_tuto_lvl.h"
#include "engine/Unique.h"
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

// A lesson's parts begin where it can be resumed.
bool beginsPart(const TutoMgr::Step& step)
{
    return step.resetNum == step.trigger[1];
}

std::map<std::string, LessonAim::IsThere, std::less<>>& aims()
{
    static std::map<std::string, LessonAim::IsThere, std::less<>> aims;
    return aims;
}

int resumedAt(int plot, int level)
{
    const TutoMgr::Step* step = stepOf(plot);
    const bool isToCome
        = step && step->actLv > level && plotOf(step->actLv) == plot;  // One lesson ends there.
    return step && !isToCome ? step->resetNum : plot;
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
    const Step* now = due();
    if (!now)
        return;
    const std::vector<const Step*> steps = ahead();
    const auto next = std::ranges::find_if(
        steps, [now](const Step* step) { return step->id > now->id && beginsPart(*step); });
    // Behind the last step nothing is learnt until the next lesson.
    goOn(next == steps.end() ? steps.back()->trigger[1] + 1 : (*next)->trigger[1]);
}

void TutoMgr::levelReached(int level)
{
    m_plot = std::max(m_plot, plotOf(level));
}

// What is left of this level's lesson.
std::vector<const TutoMgr::Step*> TutoMgr::ahead() const
{
    std::vector<const Step*> steps;
    const Step* first = m_plot < s_noGuide ? stepOf(m_plot) : nullptr;
    if (first && first->trigger[0] == m_game.player.m_level)
        for (const Step& step : table<data_tutorial_tutorial>())
            if (step.id >= first->id && step.trigger[0] == first->trigger[0])
                steps.push_back(&step);
    return steps;
}

const TutoMgr::Step* TutoMgr::due() const
{
    const std::vector<const Step*> steps = ahead();
    bool isPassed = false;  // What this part was about isn't there for him.
    for (size_t i = 0; i < steps.size(); i++) {
        isPassed &= !beginsPart(*steps[i]);
        const Aim aim = aimOf(steps, i);
        if (aim == Aim::There || (aim == Aim::None && !isPassed))
            return steps[i];
        isPassed = true;
    }
    return nullptr;
}

// What a step leads to, itself or in the rest of its part.
TutoMgr::Aim TutoMgr::aimOf(const std::vector<const Step*>& steps, size_t from) const
{
    Aim found = Aim::None;
    for (size_t i = from; i < steps.size() && (i == from || !beginsPart(*steps[i])); i++)
        if (const auto aim = aims().find(steps[i]->btn); aim != aims().end()) {
            if (aim->second(m_game))
                return Aim::There;
            found = Aim::Away;
            if (i == from)
                break;
        }
    return found;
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
