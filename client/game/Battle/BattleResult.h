// The end of a fight in the campaign or in a dungeon: what it has brought, or where the player can grow.
// Others open it by showResult (game/Battle/Battle.h).
#pragma once

#include "game/Battle/Battle.h"
#include "utility/ShadeLayer.h"

class Growth;

void showVictory(Node& place);  // The title hangs from its top.
void offerGrowth(Game&, Growth&);

class BattleResult final : public ShadeLayer {
public:
    BattleResult(Game&, FightResult);

private:
    void showWin();
    void showLoss();
    void head(auto& layout) const;
    void back() override { m_result.leave(); }

    Game& m_game;
    const FightResult m_result;
};
