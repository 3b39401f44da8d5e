/*
 * Registers a sample that opens STATE_LIANHUALU for a role of level 60 with 5000 gold, seven
 * cards, five pieces of equipment and two chongwu.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

const Sample furnace("Furnace", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        using enum ITEM_TYPE;
        role.get<Profile>().level = 60;
        role.get<Purse>().gold = 5000;
        for (const int card : {801, 804, 702, 703, 709, 601})
            add<Heroes>(role, {.card = card, .level = 12});
        // Unlike the six cards above, this one has exp and cls set as well.
        add<Heroes>(role, {.card = 103, .level = 21, .exp = 460, .cls = 2});
        for (const int item : {1301, 1302, 1303, 1304, 1207})
            add<Equipments>(role, {.item = item, .level = 12});
        give(role, {{chongwu, 10037}, {chongwu, 10040}});
    });
    SampleGame::stand(game);
    setState(game, GAME_STATE::STATE_LIANHUALU);
});

}
