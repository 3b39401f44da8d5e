// The campaign's map and a field: from the press to the first picture, for the first time and again. They are
// set beside the time that a player doesn't notice.
#include "Bench.h"
#include "Show.h"

#include "data/Shelf.h"
#include "data/data_field_field.h"
#include "engine/Visitor.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/Maps/Maps.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/battle/Campaign.h"

namespace {

const Bench maps("maps", [] {
    Show show;
    const int level = table<data_field_field>()[1305].level;
    Game& game = SampleGame::get([level](Role& role) {
        role.get<Profile>().level = level;
        role.get<Campaign>().furthest = 130508;
    });
    Tables::loadAll();  // As the client has done since its start.
    setState(game, GAME_STATE::STATE_MAIN_MENU);
    Visitor player(show.stage);
    show.rest(2s);  // He looks around at home.
    const auto openMap = [&] {
        return show.wait(
            [&] { ChangeState(game, GAME_STATE::STATE_FUBEN); }, [&] { return player.sees("旧案库"); });
    };
    const auto enterField = [&] {
        return show.wait([&] { openField(game, 1305); }, [&] { return player.sees("@ArrangeTeam"); });
    };
    printRow("the campaign's map opens", 200, openMap(), "ms", 1);
    enterField();
    printRow("    again, from a field", 100, openMap(), "ms", 1);
    printRow("    the field again", 100, enterField(), "ms", 1);
});

}
