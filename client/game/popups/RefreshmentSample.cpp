/*
 * Registers two samples that open the stamina and endurance popups for a player with 500 gold, 50
 * endurance taken away and three of item 4008 in his bag.
 */
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/popups/Refreshment.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

Game& tired()
{
    Game& game = SampleGame::get([](Role& role) {
        role.get<Purse>().gold = 500;
        role.get<Endurance>().add(-50);
        give(role, {ITEM_TYPE::daoju, 4008, 3});
    });
    SampleGame::stand(game);
    return game;
}

const Sample stamina("Stamina", [](Scene&) { openStamina(tired()); });
const Sample endurance("Endurance", [](Scene&) { openEndurance(tired()); });

}
