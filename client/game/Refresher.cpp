#include "game/Refresher.h"

#include "engine/Stage.h"
#include "game/GameModel.h"
#include "utility/ShadeLayer.h"

static bool isPopupOpen()
{
    return std::ranges::any_of(Stage::get().scene()->children(),
        [](const Node* node) { return dynamic_cast<const ShadeLayer*>(node); });
}

void Refresher::ask()
{
    m_page.stop(m_later);
    m_askAll();
}

void Refresher::askLater()
{
    m_page.stop(m_later);
    m_later = m_page.after(5s, [this] { ask(); });
}

void Refresher::askEachQuarter()
{
    const auto quarter = [this](int late = 0) {
        constexpr int s_quarter = 15 * 60;
        return (int64_t(m_game.get<GameModel>().getServerTimeInSec()) - late) / s_quarter;
    };
    m_page.every(1s, [this, quarter, asked = quarter()]() mutable {
        constexpr int s_clocksDiffer = 2;
        // Nothing changes below a box that asks how many.
        if (quarter(s_clocksDiffer) <= asked || !m_page.seen() || isPopupOpen())
            return;
        asked = quarter();
        ask();
    });
}
