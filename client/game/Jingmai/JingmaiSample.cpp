/*
 * Registers four views of the meridian screen that differ only in the meridians: none opened, five
 * openings, many, and 400. Each gives a fresh role level, purse and grades before the game enters
 * the screen's state.
 */
#include "data/data_battle_battle.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/battle/Campaign.h"
#include "server/game/channel/Meridians.h"

namespace {

void open(const Meridians& meridians)
{
    Game& game = SampleGame::get([&meridians](Role& role) {
        role.get<Profile>().level = 40;
        role.get<Purse>() = {.gold = 2000, .silver = 5'000'000};
        role.get<Meridians>() = meridians;
        // The stages are taken by their place in the table, not by id.
        for (int stage = 0; stage < 60; stage++)
            role.get<Campaign>().grades[table<data_battle_battle>().begin()[stage].id] = 3;
    });
    SampleGame::stand(game);
    setState(game, GAME_STATE::STATE_JINGMAI);
}

const Sample none("Meridians", [](Scene&) { open({}); });
const Sample begun("Meridians begun", [](Scene&) { open({.kind = 1, .opened = 5}); });
// 267 openings: 33 whole rounds of eight points and three points more.
const Sample far("Meridians far", [](Scene&) { open({.kind = 2, .opened = 33 * 8 + 3}); });
const Sample done("Meridians done", [](Scene&) { open({.kind = 3, .opened = 400}); });

}
