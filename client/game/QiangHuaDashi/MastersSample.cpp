/*
 * Opens the masters' window for a role made up for it, of level 60, with four pieces of equipment
 * and two books worn at place 1.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/QiangHuaDashi/QiangHuaDashi.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

namespace {

const Sample masters("Masters", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 60;
        Team::Place& place = role.get<Team>().at(1);
        for (const auto& [subpos, item] : {std::pair{1, 1414}, {2, 1415}, {3, 1420}, {4, 1301}})
            place.worn[subpos] = add<Equipments>(role, {.item = item});
        place.quench = {6, 5, 4, 6};
        // openMasters() opens no window unless places 5 and 6 both hold a book.
        place.worn[5] = add<Books>(role, {.item = 5109, .level = 18, .refined = 9});
        place.worn[6] = add<Books>(role, {.item = 5018, .level = 12, .refined = 4});
    });
    SampleGame::stand(game);
    openMasters(game, 1);
});

}
