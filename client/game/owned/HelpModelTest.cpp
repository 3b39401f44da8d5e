/*
 * Checks which help HelpModel names and where the pointer to it appears, with a test server behind
 * the game. beStuck() first shapes the role on the server and then reports defeats to MapModel,
 * which makes the rules for a stuck player apply. After that a test either compares next() or
 * opens screens and looks for the pointer. Answers come over the server connection, so the checks
 * wait for a condition instead of reading it once.
 */
#include "game/owned/HelpModel.h"

#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "game/owned/SoulModel.h"
#include "network/messages/card.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_level = 30, s_stage = 110101, s_hero = 501, s_other = 502, s_sister = 10, s_blade = 1003,
              s_weapon = 2, s_pills = 4012, s_most = 100'000;

struct HelpModelTest : PlayerTest {
    // A player who has lost to a stage three times. His one companion wears a blade.
    void beStuck(const std::function<void(Role&)>& change = {})
    {
        become([&](Role& role) {
            assemble(role);
            role.get<Profile>().level = s_level;
            // Purse and equipment start empty, so that silver and spare pieces are there only if a
            // test gives them.
            role.get<Purse>() = {};
            role.get<Equipments>().all.clear();
            auto& places = role.get<Team>().places;
            // The tests below reach this companion as place 2 of the team.
            places.push_back({.hero = add<Heroes>(role, {.card = s_hero, .level = s_level}), .board = 2});
            places.back().worn = {{s_weapon, add<Equipments>(role, {.item = s_blade})}};
            // Runs last, so a test can overrule all that was set up above.
            if (change)
                change(role);
        });
        // Two defeats aren't enough to be stuck; the third is.
        for (int i = 0; i < 3; i++)
            game.get<MapModel>().lost(s_stage);
    }
    bool helps(Helps what)
    {
        return comes([&] { return game.get<HelpModel>().next().what == what; }, 16ms);
    }
    bool isLit(std::string_view button)
    {
        return comes(
            [&] {
                // The button may not be on the screen yet, so a missing node counts as not lit and
                // is looked for again.
                const Node* found = scene().find(button);
                return found && found->find("pointer");
            },
            16ms);
    }
    void open(GAME_STATE state, std::string_view text)
    {
        ChangeState(game, state);
        // A failed ASSERT leaves only this function; the test that called open() goes on.
        ASSERT_TRUE(player.waitFor(text)) << text;
    }
};

}

TEST_F(HelpModelTest, OneAfterAnotherHelpsTheBestFirst)
{
    // Gives a reason for each kind of help at once: a hero without a place, souls for a companion
    // one level behind, his blade taken off but still owned, 25 pills, and silver.
    beStuck([](Role& role) {
        add<Heroes>(role, {.card = s_other, .level = s_level});
        role.get<Team>().places.push_back({.hero = add<Heroes>(role, {.card = s_sister}), .board = 3});
        role.get<Team>().at(2).worn.clear();
        own<Heroes>(role, role.get<Team>().at(2).hero).level = s_level - 1;
        give(role,
            {{.id = Money::silver, .num = s_most}, {.id = Money::heroSoul, .num = s_most},
                {.id = s_pills, .num = 25}});
    });
    struct Step {
        Helps what;
        void (*take)(Role&);
    };
    // Each step names the help expected now, and then takes away its cause so that the next in
    // order shows. Paying one pill leaves 24 of 25, which is enough to end NextClass and bring up
    // Silver.
    for (const Step& step : {Step{Helps::FreePlace,
                                 [](Role& role) {
                                     auto& all = role.get<Heroes>().all;
                                     std::erase_if(
                                         all, [](const auto& one) { return one.second.card == s_other; });
                                 }},
             {Helps::Souls,
                 [](Role& role) { own<Heroes>(role, role.get<Team>().at(2).hero).level = s_level; }},
             {Helps::Equipment,
                 [](Role& role) {
                     role.get<Team>().at(2).worn = {{s_weapon, role.get<Equipments>().all.begin()->first}};
                 }},
             {Helps::NextClass, [](Role& role) { pay(role, {.id = s_pills, .num = 1}); }},
             {Helps::Silver, [](Role& role) { role.get<Purse>().silver = 0; }},
             {Helps::Nothing, [](Role&) {}}}) {
        bool isLoaded = false;
        loadAnew<FormationModel>(game, scene(), [&] { isLoaded = true; });
        // Without this wait the check could still judge the line-up of the step before.
        ASSERT_TRUE(comes([&] { return isLoaded; }));
        EXPECT_TRUE(helps(step.what)) << int(step.what) << " " << int(game.get<HelpModel>().next().what);
        become(step.take);
    }
}

TEST_F(HelpModelTest, WhileSoulsAreUntoldNobodyKnowsThatNothingHelps)
{
    const auto& help = game.get<HelpModel>();
    const auto& souls = game.get<SoulModel>();
    server.lose<getPlayerInfo>();
    beStuck([](Role& role) { own<Heroes>(role, role.get<Team>().at(2).hero).level = s_level - 1; });
    // Waits until the question has reached the server and is no longer pending. So Unknown below
    // comes from souls that were never told, not from an answer still on its way.
    ASSERT_TRUE(comes([&] { return server.received<getPlayerInfo>() > 0 && !souls.isAsking(); }, 100ms));
    EXPECT_EQ(help.next().what, Helps::Unknown);
    server.lose<getPlayerInfo>(false);
    // A further defeat makes MapModel signal again, now that the server answers.
    game.get<MapModel>().lost(s_stage);
    EXPECT_TRUE(helps(Helps::Nothing));
}

TEST_F(HelpModelTest, WhatHelpsComesBeforeTheFightWhereverHeIs)
{
    beStuck([](Role& role) { give(role, {ITEM_TYPE::zhuangbei, s_blade}); });
    for (const auto& [state, text] : {std::pair(GAME_STATE::STATE_XIAKE, "@Sell"),
             {GAME_STATE::STATE_FUBEN, "青蓑渡"}, {GAME_STATE::STATE_MAIN_MENU, "@HomeMail"}}) {
        open(state, text);
        // Waiting for the right pointer first matters: only then does its absence on the fight
        // button mean more than that it hasn't been drawn yet.
        EXPECT_TRUE(isLit("formSettingBtn")) << text;
        EXPECT_FALSE(scene().find("battleBtn")->find("pointer")) << text;
    }
}

TEST_F(HelpModelTest, SilverLeadsHomeAndFromThereToTheEquipment)
{
    beStuck([](Role& role) {
        role.get<Purse>().silver = 100 * s_most;
        // Places 1 to 4 get levels 6, 4, 2 and 0 on both heroes, which makes eight pieces.
        for (const int place : {1, 2, 3, 4})  // A long list. The last one is the cheapest.
            for (const int pos : {1, 2})
                role.get<Team>().at(pos).worn[place]
                    = add<Equipments>(role, {.item = s_blade, .level = 8 - 2 * place});
    });
    open(GAME_STATE::STATE_FUBEN, "青蓑渡");
    ASSERT_TRUE(isLit("mainSceneBtn"));
    // Each text shows that one tap on the pointer led a step further; the next tap needs a pointer
    // there too.
    for (const char* next : {"@HomeMail", "@HomeFold", "@Sell", "@AutoIntensify"}) {
        rest();
        player.tapNamed("pointer");
        ASSERT_TRUE(player.waitFor(next)) << next;
    }
}
