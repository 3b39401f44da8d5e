// The heroes of a player at level 42, and one of them seen closely.
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/Hero/Hero.h"
#include "game/Hero/SellBoard.h"
#include "game/SampleGame.h"
#include "game/popups/CollectLayer.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/cross/Season.h"
#include "server/game/owned/Team.h"

namespace {

// Set by the callback in open(), so a sample must call open() before it reads this. It is a static
// because the samples' lambdas capture nothing.
ObjectId s_seen = 0;

// Prepares the role and puts a plain scene on the stage, then returns the game for a sample to
// open its own screen with.
Game& open()
{
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 42;
        role.get<Purse>() = {.gold = 12860, .silver = 986400};
        leader(role).cls = 6;
        s_seen
            = add<Heroes>(role, {.card = 103, .level = 42, .cls = 6, .locked = true, .talents = {3, 2, 0}});
        // Card 403 is there twice with different levels and classes, so the list has two heroes
        // who share a card but not a record.
        const OwnHero others[]{{.card = 102, .level = 38, .cls = 2}, {.card = 403, .level = 25, .cls = 1},
            {.card = 403, .level = 12}, {.card = 405}, {.card = 601, .level = 8}, {.card = 702, .level = 3}};
        // One hero defends in the war and, below, another stands in the team, so the list also
        // holds heroes who are in use.
        War::defendBy(role, {{add<Heroes>(role, {.card = 112, .level = 31, .cls = 9}), 1}});
        for (const OwnHero& hero : others)
            add<Heroes>(role, hero);
        give(role, {{ITEM_TYPE::zhuangbei, 1003}, {ITEM_TYPE::zhuangbei, 1415}});
        role.get<Team>().places.push_back({.hero = s_seen, .board = 2});
        for (const auto& [soul, count] : std::map<int, int>{{104, 30}, {152, 46}, {108, 12}, {204, 7}})
            give(role, {ITEM_TYPE::canhun, soul, count});
    });
    // The popups and sell boards open over whatever scene is on the stage, so there has to be one
    // before any of them is called.
    Stage::get().replace(
        std::make_unique<BaseScene>(game, BaseLayer::Params{.bgImage = "ui_common/common_bg.png"}));
    return game;
}

const Sample list("HeroList", [](Scene&) { setState(open(), GAME_STATE::STATE_XIAKE); });
const Sample souls("HeroList souls", [](Scene&) { setState(open(), GAME_STATE::STATE_XIAKE, 2); });
const Sample info("HeroInfo", [](Scene&) {
    // Open is called in its own statement because the order in which arguments are evaluated is
    // not fixed, and s_seen could be read too early.
    Game& game = open();
    openHeroInfo(game, {.resId = 103, .objId = s_seen});
});
const Sample inForm("HeroInfo in form", [](Scene&) {
    Game& game = open();
    // A callback that does nothing is still a callback that is set, which is what tells this view
    // from the one above.
    openHeroInfo(game, {.resId = 103, .objId = s_seen, .change = [] {}});
});
const Sample board("HeroSellBoard", [](Scene&) { openHeroSellBoard(open()); });
const Sample equipment("EquipSellBoard", [](Scene&) { openEquipSellBoard(open()); });
// The role was given 7 of this soul, and 30 of the one in the last sample.
const Sample found(
    "HeroCollect", [](Scene&) { openCollect(open(), {.type = ITEM_TYPE::canhun, .id = 204}); });
const Sample elsewhere("HeroCollect in dungeons",
    [](Scene&) { openCollect(open(), {.type = ITEM_TYPE::zhuangbei_suipian, .id = 2409}); });
const Sample nowhere(
    "HeroCollect nowhere", [](Scene&) { openCollect(open(), {.type = ITEM_TYPE::canhun, .id = 104}); });

}
