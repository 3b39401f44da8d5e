/*
 * Opens the game's own challenge screens and popups for a prepared player. Every sample first
 * calls get(), which fills a role, puts the game in place and returns it; then it changes the
 * state or opens a popup directly. Where a popup or dungeon needs data from the server, the sample
 * sends the request and opens it in the reply.
 */
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/challenge/DungeonLayer.h"
#include "game/challenge/DungeonModel.h"
#include "game/challenge/EliteBox.h"
#include "game/challenge/Robbing.h"
#include "game/challenge/Tries.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

namespace {

// A player of level 62 who is six steps up the ladder.
Game& get(int triesUsed = 0)
{
    Game& game = SampleGame::get([triesUsed](Role& role) {
        role.get<Profile>().level = 62;
        role.get<Campaign>().furthest = 140501;
        auto& dungeons = role.get<Dungeons>();
        dungeons.climbed = 6;
        // Elites and activity 6 get the same number of used tries, so one argument serves the
        // samples of both.
        dungeons.today->elites.used = dungeons.today->activities[6].used = triesUsed;
        role.get<Bag>().counts[4035] = 3;  // Tickets.
        assemble(role);
        auto& places = role.get<Team>().places;
        for (const int card : {151, 153, 154, 155, 160})
            places.push_back({.hero = add<Heroes>(role, {.card = card, .level = 62, .cls = 6}),
                .board = int(places.size()) + 1});
        // The map goes from slot to item. add() is called for every place and slot, so no two
        // heroes share a piece.
        for (Team::Place& place : places)
            for (const auto& [subpos, item] : std::map{std::pair(1, 1414), {2, 1415}, {3, 1416}, {4, 1413}})
                place.worn[subpos] = add<Equipments>(role, {.item = item, .level = 120});
    });
    SampleGame::stand(game);
    return game;
}

void open(Game& game, CHALLENGE_TYPE kind)
{
    ChangeState(game, GAME_STATE::STATE_TIAOZHAN, kind);
}

const Sample elites("Elites", [](Scene&) { open(get(), CHALLENGE_TYPE::JINGYING_VIEW); });
const Sample activities("Activities", [](Scene&) { open(get(), CHALLENGE_TYPE::HUODONG_VIEW); });
const Sample trueBodies("True bodies", [](Scene&) { open(get(), CHALLENGE_TYPE::ZHENSHEN_VIEW); });
const Sample elite("Elite", [](Scene&) { openElite(get(), 5); });
const Sample rules("Robbing: its rules", [](Scene&) { openRobbingRules(get()); });
// The popup needs nothing but the two amounts; get() is called for the game it puts in place, and
// its result is dropped.
const Sample robbed("Robbing: what it brought", [](Scene&) {
    get();
    showRobbed(1286400, 342500);
});
const Sample drops("Dungeon: its drops", [](Scene&) { openDrops(get(), 3); });
const Sample dungeon("Dungeon", [](Scene&) {
    Game& game = get(2);
    game.get<DungeonModel>();
    // Asks for the list and for the detail of activity 6 together. The replies come in the order
    // of the questions; the list's isn't used here, and the dungeon stays shut if the detail is
    // missing.
    game.server.sendAll(
        game,
        [&game](const auto&, const std::optional<ActivityDetailReply>& detail) {
            if (detail)
                openDungeon(game, 6, *detail);
        },
        [](const Failure&) {}, HuoDongFuBenList(), challengeFuben::actDetail{6, 6});
});
// All three tries are used. The question about another one waits for the ladder's reply and is
// asked on whichever scene stands by then.
const Sample tries("Dungeon: another try", [](Scene&) {
    Game& game = get(3);
    game.get<DungeonModel>();
    game.server.send(
        JingyingFuBenList(), game, [&game](const EliteLadder&) { buyEliteTry(game, *Stage::get().scene()); },
        [](const Failure&) {});
});

}
