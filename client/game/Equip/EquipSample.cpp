/*
 * Opens the equipment, quenching and baptizing screens for a made-up player. owner() fills the
 * role at the server with worn pieces, loose ones, fragments, silver and stones; open() then puts
 * up an empty scene and switches to the wanted state, with a message saying which tab or place to
 * show. Baptizing is opened directly on a piece of its own.
 */
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Equip/Equip.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "rules/BaptizeRules.h"
#include "rules/QuenchRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

// Somebody who has come some way: the leading hero wears four pieces, others lie in the bag.
Game& owner()
{
    Game& game = SampleGame::get([](Role& role) {
        constexpr std::array worn{1506, 1503, 1504, 1505};
        assemble(role);
        role.get<Profile>().level = 42;
        role.get<Purse>() = {.gold = 2000, .silver = 5'000'000};
        give(role, {ITEM_TYPE::daoju, QuenchRules::stone, 1280});
        for (const int item : {1301, 1304, 1305, 1206, 1104, 1207})
            give(role, {ITEM_TYPE::zhuangbei, item, 1});
        // The first entry spells out std::pair and so fixes the type for the bare braces after it;
        // it has to stay in front.
        for (const auto& [id, count] : {std::pair(2301, 18), {2302, 10}, {2303, 7}, {2304, 1}, {2305, 2}})
            give(role, {ITEM_TYPE::zhuangbei_suipian, id, count});
        Team::Place& place = role.get<Team>().at(1);
        for (const int item : worn) {
            // The item table says where each piece belongs, so the order of worn does not matter.
            // The place also sets the level: 24 at place 1, up to 36 at place 4.
            const int subpos = table<data_item_item>()[item].pos.value_or(1);
            place.worn[subpos] = add<Equipments>(role, {.item = item, .level = 20 + 4 * subpos});
        }
        // Counted from 0, while places count from 1: place 1 has class 3, and place 3 has class
        // 10, which is why the last-class sample opens QuenchPlace{1, 3}.
        place.quench = {3, 0, 10, 1};
        place.quenchExp = {1080, 0, 0, 460};  // The armour is a click from its next class.
    });
    return game;
}

void open(GAME_STATE state, std::any message = {})
{
    Game& game = owner();
    // The base scene goes up first, so that setState has a scene to start from.
    Stage::get().replace(
        std::make_unique<BaseScene>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"}));
    setState(game, state, std::move(message));
}

const Sample equipment("Equipment", [](Scene&) { open(GAME_STATE::STATE_EQUIPMENT); });
const Sample quenching("Quench", [](Scene&) { open(GAME_STATE::STATE_CULIAN_MAIN, QuenchPlace{1, 1}); });
const Sample quenched("Quench, last class", [](Scene&) {
    open(GAME_STATE::STATE_CULIAN_MAIN, QuenchPlace{1, 3});
});
// Message 2 makes the equipment screen open on its second tab.
const Sample fragments("Equipment, fragments", [](Scene&) { open(GAME_STATE::STATE_EQUIPMENT, 2); });

const Sample baptizing("Baptize", [](Scene&) {
    owner();
    ObjectId piece = 0;
    Game& game = SampleGame::get([&piece](Role& role) {
        give(role, {ITEM_TYPE::daoju, BaptizeRules::stone, 1280});
        // The two sets differ on purpose of display: 21 rises by 12, 22 falls by 4, 23 is baptized
        // but not rolled, and 24 is rolled but not yet baptized.
        piece = add<Equipments>(role,
            {.item = 1506,
                .level = 42,
                .baptized = {{21, 135}, {22, 21}, {23, 9}},
                .rolled = {{21, 12}, {22, -4}, {24, 8}}});
    });
    SampleGame::stand(game);
    openBaptize(game, piece);
});

}
