/*
 * Carries the server's last report of stage and season forward by the server's clock: hear() sets
 * the starting point, and stage() catches up each time it is asked.
 */
#include "game/kuafu/WarModel.h"

#include "game/Game.h"
#include "game/GameModel.h"
#include "rules/WarCalendar.h"

WarModel::WarModel(Game& game)
    : m_game(game)
{
}

void WarModel::hear(const cross::checkOpen::Reply& told)
{
    if (told.season != m_told.season)
        hasSignedUp.reset();
    m_told = told;
    m_end = WarCalendar::endOf(told.stage, now());
}

WarStage WarModel::stage()
{
    WarStage& stage = m_told.stage;
    while (stage != WarStage::Closed && m_end <= now()) {
        if (stage == WarStage::Show) {
            stage = WarStage::Selection;
            m_told.season++;
            hasSignedUp.reset();
        } else {
            stage = WarStage(int(stage) + 1);
        }
        // Counted from the old end and not from now(), so that stages which passed while nobody
        // asked are stepped through one after the other.
        m_end = WarCalendar::endOf(stage, m_end);
    }
    return stage;
}

bool WarModel::isStill(WarStage expected)
{
    const WarStage now = stage();
    if (now != expected)
        wentOn.emit(now);
    return now == expected;
}

int64_t WarModel::now() const
{
    return int64_t(m_game.get<GameModel>().getServerTimeInSec());
}
