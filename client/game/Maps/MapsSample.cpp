/*
 * Opens the real map, field and purchase of tries on a sample game. reach writes level and won
 * stages into the role, and each sample then goes on as the game would.
 */
#include "data/data_field_field.h"
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/Maps/Maps.h"
#include "game/SampleGame.h"
#include "game/owned/MapModel.h"
#include "rules/CampaignRules.h"
#include "server/game/Player.h"
#include "server/game/battle/Campaign.h"

namespace {

// All stages up to this one are won, each a little worse than the one before.
Game& reach(int furthest)
{
    // The stage id without its last two digits is the field: 130508 gives 1305. Its level is used
    // if above 42.
    const int level = std::max(42, table<data_field_field>()[furthest / 100].level);
    Game& game = SampleGame::get([furthest, level](Role& role) {
        role.get<Profile>().level = level;
        auto& campaign = role.get<Campaign>();
        campaign.furthest = furthest;
        int left = 0;
        // furthest must lie on the chain from firstStage, or the loop would not end there. It gets
        // no grade itself.
        for (int stage = CampaignRules::firstStage; stage != furthest; stage = CampaignRules::after(stage))
            campaign.grades[stage] = ++left % 5 ? 2 : 1;
    });
    SampleGame::stand(game);
    return game;
}

const Sample map("Map", [](Scene&) { ChangeState(reach(130508), GAME_STATE::STATE_FUBEN); });
const Sample firstMap(
    "Map, a new player", [](Scene&) { ChangeState(reach(110101), GAME_STATE::STATE_FUBEN); });
const Sample newWorld("Map, a new world", [](Scene&) {
    Game& game = reach(130101);
    // Set before the state changes, as the scene reads it while being built.
    game.get<MapModel>().newWorld = 13;  // As after a fight.
    ChangeState(game, GAME_STATE::STATE_FUBEN);
});
const Sample field("Field", [](Scene&) { openField(reach(130508), 1305); });
const Sample tries("Tries", [](Scene&) {
    Game& game = reach(110104);
    buyTries(game, 110101, *Stage::get().scene(), [] {});
});
}
