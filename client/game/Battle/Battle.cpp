#include "game/Battle/Battle.h"

#include "game/Battle/BattleLayer.h"

void openBattle(Game& game, BattleParams<BattleWave> battle)
{
    auto scene = std::make_unique<Scene>();
    scene->add<BattleLayer>(game, std::move(battle));
    Stage::get().push(std::move(scene));
}

void leaveBattle()
{
    Stage::get().pop();
}
