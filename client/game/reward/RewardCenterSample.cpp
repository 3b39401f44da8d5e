/*
 * Opens the reward centre for a role that is owed four rewards. They differ in what the row must
 * cope with: two to five things, and none to two values for the text.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/RewardLayerMgr.h"
#include "server/game/Owed.h"

namespace {

void oweMuch(Role& role)
{
    const RewardTriple gold{.type = ITEM_TYPE::daoju, .id = 1, .num = 200},
        silver{.type = ITEM_TYPE::daoju, .id = 2, .num = 50000},
        pills{.type = ITEM_TYPE::cailiao, .id = 4012, .num = 10};
    owe(role, Owed::WarSupreme, {gold, pills}, {"8"});
    // The last list holds the values for the gaps in the text, in their order: here the date, then
    // the rank.
    owe(role, Owed::TournamentRank, {gold, {ITEM_TYPE::daoju, 13, 1200}}, {"3月2日", "8"});
    owe(role, Owed::Compensation,
        {gold, silver, {ITEM_TYPE::daoju, 4007, 5}, pills, {ITEM_TYPE::daoju, 4016, 1}});
    owe(role, Owed::ArenaRank, {silver, {ITEM_TYPE::daoju, 5, 300}}, {"3月2日", "128"});
}

const Sample centre("RewardCenter", [](Scene&) {
    Game& game = SampleGame::get(oweMuch);
    SampleGame::stand(game);
    RewardLayerMgr::createLayerByType(game, RewardLayerMgrType::rewardCenter, *Stage::get().scene());
});

}
