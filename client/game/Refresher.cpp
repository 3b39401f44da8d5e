/*
 * Gathers the reasons to ask anew as flags and acts on them in one place, a look that comes once a
 * second. Several reasons within a second therefore cost one round of questions, and a reason that
 * comes while the window is covered or touched stays until look() can serve it. A mere return asks
 * only the questions whose answers haven't been heard since.
 */
#include "game/Refresher.h"

#include "engine/Stage.h"
#include "game/GameModel.h"
#include "utility/Covered.h"
#include "utility/ShadeLayer.h"

Refresher::Refresher(Game& game)
    : m_game(game)
    , m_quarter(quarter(now()))
{
    every(1s, [this] { look(); });
    Stage::get().foreground.connect(*this, [this] { m_isDue = true; });
    game.get<GameModel>().outdated.connect(*this, [this](std::type_index message) {
        m_isDue = m_isDue || std::ranges::count(m_questions, message, &Question::message);
    });
}

void Refresher::askAll(const Tell& tell)
{
    // This round replaces a retry that is still waiting; a question that fails in it may start a
    // new one.
    stop(m_later);
    m_isDue = m_isBack = false;
    for (const Question& question : m_questions)
        question.ask(tell);
}

void Refresher::askLater()
{
    stop(m_later);
    m_later = after(5s, [this] { m_isDue = true; });
}

void Refresher::askIn(int seconds)
{
    m_named = now() + seconds;
}

void Refresher::failed(const Failure& failure, const Tell& tell)
{
    if (!failure.isNews())
        askLater();
    if (tell)
        return tell(failure);
    if (!failure.isNews())
        return;
    if (refused)
        return refused(failure);
    failure.tip();
    for (Node* part = parent(); part; part = part->parent())
        if (auto* popup = dynamic_cast<ShadeLayer*>(part))
            return popup->close();
}

void Refresher::onEnter()
{
    // False at the first entry and true at later ones, so a newly opened window isn't taken for
    // one he has come back to.
    m_isBack = std::exchange(m_wasShown, true);
    for (auto& [message, heard] : m_heard)
        heard = false;
}

void Refresher::look()
{
    constexpr double s_clocksDiffer = 2;
    // The quarter that begins at second 900 is noticed from 902 on. A window made at 901 has
    // stored quarter 1 while this still gives 0, which is why one less is let pass below.
    const double time = now() - s_clocksDiffer;
    // A clock that is put right by less than a quarter doesn't count.
    if (const int64_t current = quarter(time); current > m_quarter || current < m_quarter - 1) {
        m_quarter = current;
        m_isDue = true;
    }
    if (std::exchange(m_vip, m_game.player.m_vip) != m_game.player.m_vip)
        m_isDue = true;
    if (m_named > 0 && time >= m_named) {
        m_named = 0;
        m_isDue = true;
    }
    if ((!m_isDue && !m_isBack) || !running() || !seen() || Stage::get().touching()
        || isCovered(*this, Cover::Windows))
        return;
    if (m_isDue)
        return ask();
    m_isBack = false;
    for (const Question& question : m_questions)
        if (!m_heard[question.message])
            question.ask({});
}

double Refresher::now() const
{
    return m_game.get<GameModel>().getServerTimeInSec();
}

int64_t Refresher::quarter(double time) const
{
    return int64_t(time) / (15 * 60);
}
