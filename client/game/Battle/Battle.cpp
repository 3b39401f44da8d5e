/*
 * Puts a fight on the stage as a scene of its own and takes it off again. Pushing keeps the scene
 * below, to which the pop returns.
 */
#include "game/Battle/Battle.h"

#include "game/Battle/BattleLayer.h"
#include "game/Game.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/ItemModel.h"
#include "network/messages/usr.h"

namespace {

// Adds nothing to Scene; its type is how isFighting() knows a fight.
class FightScene final : public Scene { };

}

void openBattle(Game& game, BattleParams<BattleWave> battle)
{
    auto scene = std::make_unique<FightScene>();
    scene->add<BattleLayer>(game, std::move(battle));
    Stage::get().push(std::move(scene));
}

void leaveBattle()
{
    Stage::get().pop();
}

bool isFighting()
{
    // Null, and so false, when the topmost scene is of another type or there is none.
    return dynamic_cast<const FightScene*>(Stage::get().scene());
}

void askAfterFight(Game& game)
{
    game.get<ItemModel>().outdate();
    game.get<EquipModel>().outdate();
    auto& formation = game.get<FormationModel>();
    const LineupHeroEntry* lead = formation.lineUp().hero(1);
    // A lead of level 30 is loaded anew once the player has 31; at equal levels both lists stay.
    if (lead && lead->level < game.player.m_level) {  // He grows with the player.
        formation.outdate();
        game.get<HeroModel>().outdate();
    }
    game.server.poll(
        getBaseInfo(), game, [](const PlayerInfo&) {}, [](const Failure&) {});
}
