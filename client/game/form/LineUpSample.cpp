// The line-up of somebody who owns a lot, the board to arrange it, and what others see of it.
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/form/form.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

// Every sample that goes through richGame() gets this level.
constexpr int s_level = 42;

// Prepares one role for several samples. The level is set each time, but the gifts, the team and
// the orbs only while no more than one hero stands, so opening one sample after another does not
// pile them up.
Game& richGame()
{
    Game& game = SampleGame::get([](Role& role) {
        using enum ITEM_TYPE;
        role.get<Profile>().level = s_level;
        if (role.get<Team>().heroes() > 1)
            return;  // What was done in an earlier sample stays.
        for (const int id : {101, 112, 105, 102, 151, 501, 153, 168, 163, 201, 216, 401, 455})
            give(role, {xiake, id, 1});
        for (const int id : {1414, 1415, 1303, 1420, 1301, 1411, 1207, 1203, 1307, 1404, 1405, 1406, 1003})
            give(role, {zhuangbei, id, 1});
        for (const int id : {5018, 5109, 5025, 5163, 5012, 5004})
            give(role, {wuxue, id, 1});
        for (const int id : {6404, 6305, 6306, 6207, 6208, 6309, 6412, 6203})
            give(role, {zhenqi, id, 1});
        for (const int id : {10001, 10003, 10018})
            give(role, {chongwu, id, 1});

        // Fills the team up to five. The hero of place 1 is skipped, as he would stand twice. The
        // board number is worked out before the push, so the first one added beside a lone leader
        // gets 2 and the last one 5.
        auto& team = role.get<Team>();
        for (const auto& [id, hero] : role.get<Heroes>().all)
            if (team.heroes() < 5 && id != team.at(1).hero)
                team.places.push_back({.hero = id, .board = team.heroes() + 1});
        // At most six orbs go to the leading hero, in the order of their ids and on consecutive
        // places from FirstOrb; the rest stay unworn.
        int subpos = Team::FirstOrb;
        for (const auto& [id, orb] : role.get<Orbs>().all)
            if (subpos < Team::FirstOrb + 6)
                team.at(1).worn[subpos++] = id;
    });
    Stage::get().replace(
        std::make_unique<BaseScene>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"}));
    return game;
}

const Sample lineUp("LineUp", [](Scene&) { setState(richGame(), GAME_STATE::STATE_ZHENRONG); });
const Sample help("LineUp: who is stuck is led to his companions", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        constexpr int s_young = 20, s_blade = 1003;
        role.get<Profile>().level = s_young;
        auto& team = role.get<Team>();
        // The comparison counts as 0 or 1, so three companions have level 20 and card 501 has 20 -
        // 5 = 15.
        for (const int card : {101, 105, 151, 501})
            team.places.push_back(
                {.hero = add<Heroes>(role, {.card = card, .level = s_young - (card == 501) * 5}),
                    .worn = {{2, add<Equipments>(role, {.item = s_blade})}}});
        // The companions were added without a board number, so all places are numbered anew, the
        // leading hero's as 1.
        for (size_t i = 0; i < team.places.size(); i++)
            team.places[i].board = int(i) + 1;
        for (const int card : {112, 153})
            give(role, {ITEM_TYPE::xiake, card});
        give(role, {{ITEM_TYPE::zhuangbei, s_blade}, {.id = Money::heroSoul, .num = 1'000'000}});
    });
    SampleGame::stand(game);
    load<FormationModel>(game, *Stage::get().scene(), [&game] {
        // The three defeats are noted before the state is set, so the screen finds them when it
        // opens.
        for (int i = 0; i < 3; i++)
            game.get<MapModel>().lost(110101);
        setState(game, GAME_STATE::STATE_ZHENRONG);
    });
});
const Sample board("LineUpBoard", [](Scene&) { openBoard(richGame()); });
const Sample others("OthersLineUp", [](Scene&) {
    // The player's own uid is asked for, so he sees his line-up as another would.
    Game& game = richGame();
    openLineUp(game, game.player.m_uid);
});

}
