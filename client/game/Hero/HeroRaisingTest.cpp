/*
 * Plays the raising of a hero from both ends: the client is tapped and read through the player,
 * and the outcome is compared with the role that the server keeps. The fixture gives one hero to
 * raise, three to feed him, and enough silver, stones and souls. Tests then lose, refuse or stop
 * answers to see that the client ends up agreeing with the server. Most steps wait for an answer
 * before the next tap, since a tap during a request would not test what is meant.
 */
#include "data/data_card_card.h"
#include "data/data_talent_talent.h"
#include "game/GameStateManager.h"
#include "game/Hero/Hero.h"
#include "game/PlayerTest.h"
#include "game/form/form.h"
#include "game/owned/HeroModel.h"
#include "game/owned/SoulModel.h"
#include "network/messages/card.h"
#include "rules/TalentRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "utility/Things.h"

namespace {

constexpr int s_student = 103, s_guard = 801, s_trained = 101, s_stones = 4012;

// A hero of level 20, and others who may teach him.
struct HeroRaisingTest : PlayerTest {
    HeroRaisingTest()
    {
        become([this](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.gold = 100, .silver = 100'000};
            student = add<Heroes>(role, {.card = s_student, .level = 20});
            for (int i = 0; i < 3; i++)
                food.push_back(add<Heroes>(role, {.card = s_guard, .level = 10}));
            // These two are not put in food, so a test that compares with food.size() also checks
            // that they were left alone.
            add<Heroes>(role, {.card = s_guard, .locked = true});
            add<Heroes>(role, {.card = s_trained, .cls = 1});
            give(role, {{.id = s_stones, .num = 500}, {.id = Money::heroSoul, .num = 100'000}});
        });
    }
    // Opening the screen sends a first getCardQianghuaRes, and "0/" is seen only once that is
    // answered. A test that goes on from here has therefore received one, and @AutoAdd brings the
    // second.
    void enhance()
    {
        openHeroEnhance(game, student);
        ASSERT_TRUE(player.waitFor("@AutoAdd"));
        ASSERT_TRUE(player.waitFor("0/"));
    }
    // Reads the server's hero, not the client's record, and returns a copy, which does not follow
    // later changes. The free function needs its :: because this method hides it.
    OwnHero own(ObjectId id)
    {
        OwnHero hero;
        server.change(visitor, [&](Role& role) { hero = ::own<Heroes>(role, id); });
        return hero;
    }
    size_t heroes()
    {
        size_t count = 0;
        server.change(visitor, [&](Role& role) { count = role.get<Heroes>().all.size(); });
        return count;
    }

    ObjectId student = 0;
    std::vector<ObjectId> food;
};

}

TEST_F(HeroRaisingTest, WhatThePreviewPromisesTheFeedingKeeps)
{
    enhance();
    std::vector<HeroFed> replies;
    // Listening starts after enhance, so the answer to opening is not counted: replies[0] is the
    // preview made by @AutoAdd, and replies[1] is the feeding itself.
    game.server.onReply<HeroFed>(scene(), [&](const HeroFed& reply) { replies.push_back(reply); });
    tap("@AutoAdd");
    ASSERT_TRUE(comes([&] { return replies.size() == 1; }));
    const HeroFed::Hero promised = replies[0].hero;
    // The list of ids holds the student as well as those he eats: 1 + 3 = 4.
    EXPECT_EQ(parted(server.last<getCardQianghuaRes>()->cids).size(), 1 + food.size());
    EXPECT_TRUE(player.sees(std::to_string(promised.cost)));

    player.pass(500ms);
    player.tapNamed("feedBtn");
    ASSERT_TRUE(comes([&] { return replies.size() == 2; }));
    const HeroFed::Hero& now = replies[1].hero;
    EXPECT_EQ(now.lv, promised.lv);
    EXPECT_EQ(now.exp, promised.exp);
    // The preview tells old values and gains apart, so their sum must be the new base.
    for (size_t i = 0; i < now.base.size(); i++)
        EXPECT_EQ(now.base[i], promised.base[i] + promised.add[i]);
    EXPECT_EQ(game.player.m_silver, 100'000 - promised.cost);
    // The level is checked in the client's model here and on the server below, since either could
    // be right without the other.
    EXPECT_EQ(game.get<HeroModel>().find(student)->level, promised.lv);
    for (const ObjectId eaten : food)
        EXPECT_FALSE(game.get<HeroModel>().find(eaten));
    EXPECT_EQ(own(student).level, promised.lv);
    tap("@AutoAdd");
    EXPECT_TRUE(player.sees("侠客数量不足"));  // Neither the locked one nor the one with a class.
}

TEST_F(HeroRaisingTest, WhoeverIsAsFarAsThePlayerIsNotFedAndHearsWhy)
{
    enhance();
    tap("@AutoAdd");
    // The second answer is the preview of those just chosen. Waiting for it matters, as the count
    // is compared again at the end.
    ASSERT_TRUE(comes([&] { return server.received<getCardQianghuaRes>() == 2 && waiting == 0; }, 16ms));
    // Lowers the player to the student's own level, 20, after the preview was made. The button
    // must now refuse by itself, which the unchanged count of two answers shows.
    become([](Role& role) { role.get<Profile>().level = 20; });
    player.pass(500ms);
    player.tapNamed("feedBtn");
    EXPECT_TRUE(player.sees("等级不能超过主角"));
    EXPECT_EQ(server.received<getCardQianghuaRes>(), 2);
}

TEST_F(HeroRaisingTest, FiveAreChosenByHandAndStayChosen)
{
    // Three more guards join the three of the fixture, so that six may be chosen and the sixth can
    // be refused.
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::xiake, s_guard, 3}); });
    enhance();
    player.pass(500ms);
    player.tapNamed("btn_1");
    ASSERT_TRUE(player.waitFor("@SelectHero1"));
    player.pass(1s);
    for (const float y : {810.f, 660.f, 510.f, 350.f, 200.f})
        player.tap({300, y});
    // The drag moves the list so that a row not yet chosen lies under the last point; tapping it
    // is the sixth choice.
    player.drag({300, 200}, {0, 300});
    player.pass(1s);
    player.tap({300, 200});
    EXPECT_TRUE(player.sees("一次最多选择五个"));
    player.tapNamed("confirmBtn");
    // Six ids are the student and the five chosen, so the refused one was not sent.
    EXPECT_TRUE(comes([&] { return parted(server.last<getCardQianghuaRes>()->cids).size() == 6; }));
}

TEST_F(HeroRaisingTest, AFeedingWhoseAnswerWasLostShowsWhatHasBecomeOfHim)
{
    enhance();
    tap("@AutoAdd");
    const size_t before = heroes();
    // From here the answers are lost, though the request still arrives. That the server has three
    // heroes fewer shows that the feeding took place while the client could not know.
    server.lose<getCardQianghuaRes>();
    player.pass(500ms);
    player.tapNamed("feedBtn");
    ASSERT_TRUE(comes([&] { return heroes() == before - food.size(); }));
    // With answers let through again, the client must find out by itself that the food is gone and
    // show the level that the server holds.
    server.lose<getCardQianghuaRes>(false);
    EXPECT_TRUE(comes([&] { return !game.get<HeroModel>().find(food[0]) && waiting == 0; }, 16ms));
    EXPECT_TRUE(player.waitFor(std::to_string(own(student).level)));
    // Changing the page shows that the screen can still be used after the loss.
    tap("@SoulTab");
    EXPECT_TRUE(player.waitFor("@SoulOnce"));
}

TEST_F(HeroRaisingTest, WhatABusyServerDidntTellIsAskedForAgain)
{
    server.refuse<getCardQianghuaRes>(1310);
    openHeroEnhance(game, student);
    // Waits until the player has been told of the refusal and nothing is under way, so that the
    // "0/" below can only come from a new request.
    ASSERT_TRUE(comes([&] { return !told.empty() && waiting == 0; }, 16ms));
    server.answerReally<getCardQianghuaRes>();
    EXPECT_TRUE(player.waitFor("0/"));
}

TEST_F(HeroRaisingTest, SoulsRaiseHimByOneOrFiveLevels)
{
    enhance();
    tap("@SoulTab");
    ASSERT_TRUE(player.waitFor("侠魂"));
    ASSERT_TRUE(comes([&] { return server.received<getXiaHunQianghuaRes>() == 1 && waiting == 0; }));
    tap("@SoulOnce");
    // One level makes 21 of 20, and five more make 26.
    EXPECT_TRUE(comes([&] { return own(student).level == 21; }));
    tap("@SoulFiveTimes");
    EXPECT_TRUE(comes([&] { return own(student).level == 26; }));

    // The player now stands at 26 like the hero, so the next tap must be refused before anything
    // is sent; the count taken here has to stay as it is.
    become([](Role& role) { role.get<Profile>().level = 26; });
    const int sent = server.received<getXiaHunQianghuaRes>();
    tap("@SoulOnce");
    EXPECT_TRUE(player.sees("等级不能超过主角"));
    EXPECT_EQ(server.received<getXiaHunQianghuaRes>(), sent);
}

TEST_F(HeroRaisingTest, WhatSoulsCostIsAskedForUntilItIsTold)
{
    enhance();
    server.lose<getXiaHunQianghuaRes>();
    tap("@SoulTab");
    ASSERT_TRUE(comes([&] { return !told.empty(); }, 16ms));
    // Made after the failure was told but before answers are let through, so it counts just the
    // one that the repeated request brings.
    const Hearing<getXiaHunQianghuaRes> hearing(game);
    server.lose<getXiaHunQianghuaRes>(false);
    EXPECT_TRUE(comes([&] { return hearing.times == 1; }, 16ms));
}

TEST_F(HeroRaisingTest, WhatHeWasFedBeyondALevelBySoulStaysHis)
{
    // Far more experience than his level asks for, set before the screen opens so that the client
    // loads it too.
    server.change(visitor, [this](Role& role) { ::own<Heroes>(role, student).exp = 200'000; });
    enhance();
    tap("@SoulTab");
    tap("@SoulFiveTimes");
    ASSERT_TRUE(comes([&] { return own(student).level == 25 && waiting == 0; }));
    // Five levels by soul make 25 of 20. What is left over is read from the server, and both the
    // client's record and the label must show the same number.
    const int64_t left = own(student).exp;
    EXPECT_GT(left, 0);
    EXPECT_EQ(game.get<HeroModel>().get(student).curExp, left);
    EXPECT_TRUE(player.waitFor(std::to_string(left) + "/"));
}

TEST_F(HeroRaisingTest, AnAdvanceEndsInAShowAndLostInAScreenThatCanBeLeft)
{
    bool left = false;
    openHeroAdvance(game, student, [&] { left = true; });
    ASSERT_TRUE(player.waitFor("@ClassAdvance"));
    player.pass(500ms);
    player.tapNamed("jinjieBtn");
    ASSERT_TRUE(player.waitFor("@TouchToGoOn"));
    EXPECT_EQ(own(student).cls, 1);
    player.pass(1s);
    // The tap ends the show, which covers the screen, so that the button beneath can be pressed
    // again.
    player.tap({320, 700});
    EXPECT_FALSE(player.sees("@TouchToGoOn"));

    server.stop();  // Nothing is sent, so nothing has changed.
    player.pass(500ms);
    player.tapNamed("jinjieBtn");
    ASSERT_TRUE(comes([&] { return !told.empty() && waiting == 0; }, 16ms));
    player.pass(500ms);
    player.tapNamed("backBtn");
    // The callback given to openHeroAdvance runs when the screen is left, so this shows that the
    // failed request did not lock it.
    EXPECT_TRUE(left);
}

TEST_F(HeroRaisingTest, AnAdvanceDuringABreakLeavesNoOldPriceToPress)
{
    bool left = false;
    openHeroAdvance(game, student, [&] { left = true; });
    ASSERT_TRUE(player.waitFor("@ClassAdvance"));
    // The server advances him but the answer is lost. The screen then has to close by itself, as
    // its price belongs to the class he had before.
    server.lose<getJinJieRes>();
    tapNamed("jinjieBtn");
    EXPECT_TRUE(comes([&] { return left && waiting == 0; }, 16ms));
    EXPECT_EQ(own(student).cls, 1);
    // The client has learned the new class although the answer that told it never came.
    EXPECT_EQ(game.get<HeroModel>().get(student).cls, 1);
}

TEST_F(HeroRaisingTest, ARefusedAdvanceChangesNothing)
{
    openHeroAdvance(game, student);
    ASSERT_TRUE(player.waitFor("@ClassAdvance"));
    server.refuse<getJinJieRes>(1310);
    player.pass(500ms);
    player.tapNamed("jinjieBtn");
    // The whole list is compared, so a second message would fail the test as well.
    EXPECT_TRUE(comes([&] { return told == std::vector<std::string>{"服务器忙，请重试"}; }));
    EXPECT_TRUE(player.sees("@ClassAdvance"));
    EXPECT_EQ(own(student).cls, 0);
    // All the silver of the fixture is still there, so the refusal cost nothing on the client's
    // side.
    EXPECT_EQ(game.player.m_silver, 100'000);
}

// The hero in the first place of the team is the leader, whose class is also kept in game.player.
// The client's battle points must therefore rise past the old value and then equal what the server
// works out.
TEST_F(HeroRaisingTest, TheLeadersClassMakesTheLineUpStronger)
{
    ObjectId lead = 0;
    int power = 0;
    server.change(visitor, [&](Role& role) {
        lead = role.get<Team>().at(1).hero;
        power = battlePoint(role);
    });
    openHeroAdvance(game, lead);
    ASSERT_TRUE(player.waitFor("@ClassAdvance"));
    player.pass(500ms);
    player.tapNamed("jinjieBtn");
    ASSERT_TRUE(player.waitFor("@TouchToGoOn"));
    EXPECT_EQ(game.player.m_class, 1);
    EXPECT_TRUE(comes([&] { return game.player.m_battlepoint > power; }));
    server.change(visitor, [&](Role& role) { EXPECT_EQ(game.player.m_battlepoint, battlePoint(role)); });
}

TEST_F(HeroRaisingTest, RedDotsLeadToWhoWaitsForSoulsUntilHeKeepsUp)
{
    become([this](Role& role) {
        role.get<Profile>().level = 12;
        assemble(role);
        ::own<Heroes>(role, student).level = 6;
        role.get<Team>().places.push_back({.hero = student, .board = 2});
    });
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    // Looks the dot up anew at each try, since the screens change in between and a node may not be
    // there yet.
    const auto shows = [this](const char* dot) {
        return comes([&] { return scene().find(dot) && scene().find(dot)->seen(); }, 16ms);
    };
    EXPECT_TRUE(shows("zhenrong_notice"));
    EXPECT_TRUE(scene().find("hero_notice")->visible());  // In the panel that he unfolds.
    setState(game, GAME_STATE::STATE_ZHENRONG, LineUpView{.pos = 2});
    EXPECT_TRUE(shows("nameDot"));
    player.pass(600ms);
    player.tap(scene().find("slideNode")->screenBounds().middle());
    EXPECT_TRUE(shows("soulDot"));
    tapNamed("qianghuaBtn");
    EXPECT_TRUE(shows("otherDot"));
    tap("@SoulTab");
    tap("@SoulFiveTimes");
    ASSERT_TRUE(comes([this] { return own(student).level == 11 && waiting == 0; }, 16ms));
    EXPECT_TRUE(comes([this] { return !scene().find("otherDot")->seen(); }, 16ms));
    EXPECT_TRUE(comes([this] { return game.get<SoulModel>().waiting() == 0; }, 16ms));
}

TEST_F(HeroRaisingTest, AnAdvanceTellsNewTalentsFromThoseThatCanBeRaised)
{
    ObjectId lead = 0;
    // At class 2 the tap leads to class 3. For this leader that step teaches the talent at index 2
    // and lets the one at index 0 be raised, so each row must hold exactly one name.
    become([&](Role& role) {
        lead = role.get<Team>().at(1).hero;
        ::own<Heroes>(role, lead).cls = 2;
        ::own<Heroes>(role, lead).level = 40;
    });
    openHeroAdvance(game, lead);
    tapNamed("jinjieBtn");
    ASSERT_TRUE(player.waitFor("@TouchToGoOn"));
    // Joins the readable children of a row, each followed by a space. nameOf adds the same space,
    // so the strings compare equal only if the row holds that name and no other.
    const auto names = [this](std::string_view row) {
        std::string names;
        scene().find(row)->eachChild([&](const Node& child) {
            if (const std::string name = child.readable();
                !name.empty())  // Guidance marks the row by a child.
                names += name + " ";
        });
        return names;
    };
    const auto& talents = ResMgr::getCardData(1).talent;
    const auto nameOf
        = [](int talent) { return table<data_talent_talent>().get(TalentRules::row(talent, 1)).name + " "; };
    EXPECT_EQ(names("learnedNames"), nameOf(talents[2]));
    EXPECT_EQ(names("raisableNames"), nameOf(talents[0]));
}
