/*
 * Shows the equipment window in three states: a baptized sword in a quenched place, a plain club,
 * and a piece from another's line-up. The first two are put on a sample role and opened by id; the
 * third needs no role, as its line-up is made here.
 */
#include "engine/Sample.h"
#include "game/Equip/Equip.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_sword = 1415, s_club = 1207;

// A piece that is worn, opened from a screen.
void open(const OwnEquipment& piece, int cls)
{
    ObjectId id = 0;
    Game& game = SampleGame::get([&](Role& role) {
        role.get<Profile>().level = 42;
        id = add<Equipments>(role, piece);
        Team::Place& place = role.get<Team>().at(1);
        // worn is counted by subpos from 1 and quench from 0, so both lines mean subpos 2.
        place.worn[2] = id;
        place.quench[1] = cls;
    });
    SampleGame::stand(game);
    // An empty change still counts as set, which brings out the line-up's buttons.
    openEquipInfo(game, {.id = id, .change = [] {}});
}

const Sample full("EquipInfo", [](Scene&) {
    open({.item = s_sword, .level = 36, .baptized = {{21, 860}, {22, 132}, {23, 54}, {24, 61}}}, 3);
});
const Sample plain("EquipInfo plain", [](Scene&) { open({.item = s_club}, 0); });
const Sample others("EquipInfo of others", [](Scene&) {
    Game& game = SampleGame::get();
    SampleGame::stand(game);
    auto lineUp = std::make_shared<Formation>();
    lineUp->heroes = {{.resId = 1, .level = 30}};
    lineUp->items = {{{.subpos = 2, .resId = s_sword, .pos = 1, .level = 12, .props = {{22, 40}}}}};
    lineUp->quenched = {{{.pos = 2, .cls = 4}}};
    openEquipInfo(game, {.lineUp = lineUp, .pos = 1, .subpos = 2});
});

}
