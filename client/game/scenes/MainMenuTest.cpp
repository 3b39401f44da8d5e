/*
 * Plays visits to home against a test server, through what a player sees and taps. The fixture
 * holds the clock at noon and brings a visitor home as after a login; the tests then change the
 * server's data, let time pass and look at the screen or at the requests received. Where a test is
 * about the first answer being late or lost, it makes the steps of goHome() itself, because
 * goHome() waits for that answer.
 */
#include "engine/Sound.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/MapModel.h"
#include "game/scenes/MainMenuLayer.h"
#include "network/messages/activity.h"
#include "network/messages/chat.h"
#include "network/messages/gift.h"
#include "network/messages/mail.h"
#include "network/messages/usr.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"
#include "utility/GameAudio.h"
#include "utility/TestMusic.h"

namespace {

struct MainMenuTest : PlayerTest {
    MainMenuTest()
    {
        // Where the server stands.
        std::tm noon{.tm_hour = 12, .tm_mday = 2, .tm_mon = 0, .tm_year = 126, .tm_isdst = -1};
        // Noon in local time, with mktime left to find out about daylight saving. Tests count on
        // it: the board reads 12:00, and seven hours later it is night.
        Clock::hold(std::chrono::system_clock::from_time_t(std::mktime(&noon)));
    }
    // A visit as after the login.
    void goHome(int level = 1)
    {
        // The level is set at the server before the visitor enters, so that the client learns it
        // from there.
        server.change(visitor, [level](Role& role) { role.get<Profile>().level = level; });
        enter();
        game.currentState = GAME_STATE::STATE_LOGIN;
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
        const Hearing<getBaseInfo> numbers(game);  // What home asks for as he comes.
        const Hearing<chat::getUnRead> news(game);
        // Waits until both answers have been heard, so that a test doesn't act on a home that
        // still lacks its numbers. A failed ASSERT leaves only this helper; the test itself goes
        // on.
        ASSERT_TRUE(comes([&] { return numbers.times && news.times && player.sees("@HomeMail"); }));
    }
    void run(const std::string& event, bool runs = true)
    {
        // Changes the server's settings alone. Home learns of it from the answer to a later
        // question.
        server.change([&](ServerSettings& settings) { settings.open[event] = runs; });
    }
    int64_t gold()
    {
        // What the server has booked, to be held against game.player.m_gold, which is what the
        // client believes.
        return look([](Role& role) { return role.get<Purse>().gold; });
    }
    // The icon must be in the scene, shown or hidden: the node found is used without asking.
    float placeOf(std::string_view icon) { return stage.scene()->find(icon)->position().x; }
};

}

// Gold and silver are changed at the server without a word to the client. The window coming back
// to the foreground must be enough to have them fetched.
TEST_F(MainMenuTest, ABoardOfRealNumbersThatAreFreshWhenTheWindowComesBack)
{
    goHome(12);
    for (const char* number : {"摆渡人", "12", "150/150", "50/50"})
        EXPECT_TRUE(player.sees(number)) << number;
    server.change(visitor, [](Role& role) { role.get<Purse>() = {.gold = 4711, .silver = 8899}; });
    stage.foreground.emit();
    EXPECT_TRUE(player.waitFor("4711"));
    EXPECT_TRUE(player.waitFor("8899"));
}

// After a refused request nothing may be left waiting, and home must go on: buttons answer, the
// clock moves and the events are asked for.
TEST_F(MainMenuTest, WhoIsRefusedSomewhereStaysAtALivingHome)
{
    goHome();
    server.refuse<Mail::getMailList>();
    EXPECT_TRUE(player.tap("@HomeMail"));
    EXPECT_TRUE(comes([&] { return !told.empty() && waiting == 0; }));
    EXPECT_TRUE(player.tap("@HomeSignIn"));
    EXPECT_TRUE(player.sees("需8级开启"));
    const int asked = server.received<chat::getUnRead>();
    EXPECT_TRUE(player.sees("12:00"));
    // A minute in steps of a second brings the board to 12:01 and lets the timer from onEnter()
    // ask exactly once.
    pass(60, 1s);
    EXPECT_TRUE(player.sees("12:01"));
    EXPECT_TRUE(comes([&] { return server.received<chat::getUnRead>() == asked + 1; }));
    EXPECT_EQ(waiting, 0);
}

// The tap beside the panel must do two things: fold it and still reach the icon below. The message
// about level 8 shows that the icon was pressed, the missing "@HomeFold" that the panel is folded.
TEST_F(MainMenuTest, AnIconBesideTheOpenPanelIsPressedAtOnce)
{
    goHome();
    tap("@HomeFunctions");
    ASSERT_TRUE(player.waitFor("@HomeFold"));
    tap("@HomeSignIn");
    EXPECT_TRUE(player.waitFor("需8级开启"));
    EXPECT_FALSE(player.sees("@HomeFold"));
}

// Silver and a worn sword give the visitor something to strengthen. The mark must not show until
// he is stuck, and must go when he has won.
TEST_F(MainMenuTest, WhoIsStuckIsLedToWhatSilverWouldStrengthen)
{
    constexpr int s_sword = 1415, s_weapon = 2, s_stage = 110101;
    server.change(visitor, [&](Role& role) {
        assemble(role);
        role.get<Purse>().silver = 100'000;
        role.get<Team>().at(1).worn[s_weapon] = add<Equipments>(role, {.item = s_sword});
    });
    goHome(20);
    const auto isMarked = [this] { return scene().find("equip_notice")->visible(); };
    EXPECT_FALSE(isMarked());
    // Three defeats at the same stage make him count as stuck; the single victory below undoes
    // that.
    for (int i = 0; i < 3; i++)
        game.get<MapModel>().lost(s_stage);
    EXPECT_TRUE(comes(isMarked, 16ms));
    game.get<MapModel>().won(s_stage, 1);
    EXPECT_TRUE(comes([&] { return !isMarked(); }, 16ms));
}

TEST_F(MainMenuTest, TheOnlineRewardRunsOut)
{
    goHome();
    // The reward's time isn't part of what goHome() waits for, so it is asked for here.
    ask(onlineReward::getRewardList());  // As on the way into the game.
    pass(2, 1s);
    // A beginning of the time is enough: it fits whatever lies between 50 and 59 seconds, so the
    // test doesn't hang on the exact second.
    EXPECT_TRUE(player.sees("00:00:5"));
    pass(60, 1s);
    EXPECT_TRUE(player.sees("@HomeCanTake"));
    // At the end the words take the place of the countdown, and no run of zeros may stay beside
    // them.
    EXPECT_FALSE(player.sees("00:00:0"));
}

// Two gifts stand in the first and second place. When the first goes, the second must stay where
// it is, and a gift that comes later takes the free first place.
TEST_F(MainMenuTest, IconsCloseUpForWhoComesAndMoveForNobodyWhoIsThere)
{
    PlayerInfo info;
    info.dots.levelGift = info.dots.openingGift = {1, 3};
    server.answer<getBaseInfo>(info);
    goHome();
    auto& events = *stage.scene()->find("tag_kaifu_node");
    pass(2);
    const float first = placeOf("tag_kaifu_node"), second = placeOf("tag_dengji_node");
    EXPECT_LT(first, second);
    info.dots.openingGift = {};
    server.answer<getBaseInfo>(info);
    ask(getBaseInfo());
    pass(2);
    EXPECT_FALSE(events.visible());
    // The place in front is empty now, yet nothing moves up while the player is looking.
    EXPECT_EQ(placeOf("tag_dengji_node"), second);
    ask(onlineReward::getRewardList());
    pass(2);
    EXPECT_EQ(placeOf("tag_zaixian_node"), first);
}

// Without an opening gift its icon is hidden, and the level gift must not stand behind a gap: it
// gets the place at which the online reward's icon stands.
TEST_F(MainMenuTest, NoGapIsLeftWhereWhoComesHasNoGifts)
{
    PlayerInfo info;
    info.player.level = 12;
    info.dots.levelGift = {1, 3};
    server.answer<getBaseInfo>(info);
    goHome(12);
    pass(2, 50ms);
    EXPECT_FALSE(stage.scene()->find("tag_kaifu_node")->visible());
    EXPECT_EQ(placeOf("tag_dengji_node"), placeOf("tag_zaixian_node"));
}

TEST_F(MainMenuTest, ShortcutsComeAndGoWithTheirEvents)
{
    run("worldBoss", false);
    goHome(40);
    auto& events = game.player.m_quickAccessState;
    // The children are counted after the first news has come, or the other events' shortcuts would
    // be missing from the number compared with below.
    ASSERT_TRUE(comes([&] { return !events.empty(); }));
    Node& bar = *stage.scene()->find("quickAccessNode_1");
    const size_t others = bar.children().size();
    run("worldBoss");
    // A minute lets home's timer ask again, and the boss adds one button to the others.
    pass(60, 1s);
    EXPECT_TRUE(comes([&] { return bar.children().size() == others + 1; }));
    run("worldBoss", false);
    // Here the window coming back brings the news, without waiting for the next minute.
    stage.foreground.emit();
    pass(2, 1s);
    EXPECT_TRUE(comes([&] { return bar.children().size() == others; }));
}

// A tap while the countdown runs gets a message and no packet. After a minute the packet can be
// opened, and a second tap must not open it again.
TEST_F(MainMenuTest, ARedPacketIsOpenedOnce)
{
    run("redPackets");
    goHome();
    ASSERT_TRUE(player.waitFor("00:01:00"));
    player.tap("@HomeRedPacket");
    EXPECT_TRUE(player.sees("红包已经过期"));

    pass(60, 1s);
    ASSERT_TRUE(comes([this] { return game.player.hb_livetime > 0; }));
    const int64_t before = gold();
    player.tap("@HomeRedPacket");
    ASSERT_TRUE(player.waitFor("@OK"));
    // The server has booked the gold, and the next line checks that the client's record has
    // followed it.
    EXPECT_GT(gold(), before);
    EXPECT_EQ(game.player.m_gold, gold());
    player.pass(1s);
    player.tap("@OK");
    player.pass(1s);
    EXPECT_FALSE(player.sees("@OK"));
    player.tap("@HomeRedPacket");
    EXPECT_TRUE(player.sees("红包已经领过了"));
    // The early tap and the one after the packet was taken were answered without asking the
    // server, so one request is all it has seen.
    EXPECT_EQ(server.received<redPackets>(), 1);
}

TEST_F(MainMenuTest, BeforeTheFirstRedPacketHeIsToldToWait)
{
    run("redPackets");
    // A fixed answer: 60 seconds to go and no time left for an earlier packet. The tap then gets
    // the text about the first packet and sends no request.
    server.answer<redPacketView>({.endTime = 60, .residueRewardTime = 0});
    goHome();
    ASSERT_TRUE(comes([this] { return game.player.hb_lasttime == 60; }));
    player.tap("@HomeRedPacket");
    EXPECT_TRUE(player.sees("@FirstRedPacket"));
    EXPECT_EQ(server.received<redPackets>(), 0);
}

TEST_F(MainMenuTest, TheMusicTurnsToNightWithThePicture)
{
    // The files must be there before GameAudio starts.
    writeMusic(folder);
    GameAudio::init();
    goHome();
    const std::string day = Sound::music();
    // From noon to seven in the evening. The test asks only that other music plays than before,
    // not which.
    live(7h);
    EXPECT_TRUE(comes([&] { return Sound::music() != day; }, 1s));
}

// While the numbers are held back, the client can't know whether he has bought gold, and must not
// offer the first recharge on a guess. The offer may come once the answer says that he hasn't.
TEST_F(MainMenuTest, TheFirstRechargeIsOfferedOnlyToWhoIsKnownToLackIt)
{
    server.hold<getBaseInfo>();
    server.change(visitor, [](Role& role) { role.get<Profile>().hasBoughtGold = true; });
    enter();
    game.currentState = GAME_STATE::STATE_LOGIN;
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    const auto isOffered = [this] { return stage.scene()->find("tag_shouchong_node")->visible(); };
    pass(3);
    EXPECT_FALSE(isOffered());
    server.hold<getBaseInfo>(false);
    become([](Role& role) { role.get<Profile>().hasBoughtGold = false; });
    EXPECT_TRUE(comes(isOffered, 100ms));
}

TEST_F(MainMenuTest, TheRowOfGiftsAppearsWholeOnceHisNumbersAreKnownOrCantBeHad)
{
    // Counts how many of four gift icons are visible, a bool adding 0 or 1.
    const auto row = [this] {
        int shown = 0;
        for (const char* icon :
            {"tag_kaifu_node", "tag_dengji_node", "tag_chengzhangzhilu_node", "tag_jingcai_node"})
            shown += stage.scene()->find(icon)->visible();
        return shown;
    };
    for (const bool fails : {false, true}) {
        server.hold<getBaseInfo>();
        // A different player each time, so that the second round doesn't start with numbers the
        // first has brought.
        login(fails ? "阿苇" : "阿舟");
        enter();
        game.currentState = GAME_STATE::STATE_LOGIN;
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
        pass(3);
        EXPECT_EQ(row(), 0);
        if (fails)
            server.refuse<getBaseInfo>();
        server.hold<getBaseInfo>(false);
        // Looks again every 16 ms and stops as soon as one icon is there. The next line then
        // demands all four, so icons that came one after another would fail the test.
        EXPECT_TRUE(comes([&] { return row() > 0; }, 16ms));
        EXPECT_EQ(row(), 4);
    }
}

// Both players get the same answer, so nothing in the numbers changes from one to the next. The
// dot must show for the second all the same.
TEST_F(MainMenuTest, WhoComesNextIsShownWhatWaitsForHimToo)
{
    PlayerInfo info;
    info.dots.freeDraws = 1;
    server.answer<getBaseInfo>(info);
    for (const char* name : {"阿苇", "阿舟"}) {
        login(name);
        goHome();
        pass(2);
        EXPECT_TRUE(stage.scene()->find("chouka_notice")->visible()) << name;
    }
}

// Two ways in which the first answer can fail: the server refuses with 1310, or the answer is
// lost. Home must ask again by itself in both.
TEST_F(MainMenuTest, WhatTheFirstHomeCouldntHearIsAskedForAgain)
{
    for (const bool isBusy : {true, false}) {
        login(isBusy ? "阿苇" : "阿舟");
        isBusy ? server.refuse<getBaseInfo>(1310) : server.lose<getBaseInfo>();
        enter();
        game.currentState = GAME_STATE::STATE_LOGIN;
        const int before = server.received<getBaseInfo>();
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
        ASSERT_TRUE(comes([&] { return server.received<getBaseInfo>() > before; }, 16ms));
        // Gives the failure time to arrive before the server is set to answer properly, but less
        // than the 5 seconds after which home tries again.
        player.pass(1s);
        server.lose<getBaseInfo>(false);
        server.answerReally<getBaseInfo>();
        const Hearing<getBaseInfo> numbers(game);
        player.pass(10s);
        // Ten seconds hold the retry and would hold a second one too, so exactly one answer means
        // that home stops asking once it has been heard.
        EXPECT_EQ(numbers.times, 1) << isBusy;
    }
}

// The same 2 tries are reported in both rounds. With "appstore" closed, mayChallenge() leaves them
// out and the dot must go.
TEST_F(MainMenuTest, AnExaminersDotGoesWithTheTriesThatHeSees)
{
    PlayerInfo info;
    info.player.level = 30;
    info.dots.activityTries = 2;
    server.answer<getBaseInfo>(info);
    for (const bool isOpen : {true, false}) {
        run("appstore", isOpen);
        goHome(30);
        pass(2);
        EXPECT_EQ(stage.scene()->find("challenge_notice")->visible(), isOpen);
    }
}

TEST_F(MainMenuTest, WhoLeavesWhileAPacketBurstsComesBackToAHomeThatCanBeUsed)
{
    run("redPackets");
    goHome();
    ASSERT_TRUE(comes([this] { return game.player.hb_lasttime == 60; }));
    Clock::pass(60s);
    // Coming home anew makes it ask at once, so the packet is there without waiting for the timer.
    setState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(comes([this] { return game.player.hb_livetime > 0; }));
    pass(3);
    player.tap("@HomeRedPacket");
    // A negative time marks the packet as taken. The state is changed a few steps later, while the
    // burst is still to be seen.
    ASSERT_TRUE(comes([this] { return game.player.hb_livetime < 0; }));
    pass(3);
    setState(game, GAME_STATE::STATE_MAIN_MENU);
    pass(30);
    // Would get no answer if something left from the burst still lay over home and caught the
    // touches.
    player.tap("@HomeSignIn");
    EXPECT_TRUE(player.sees("需8级开启"));
}

TEST_F(MainMenuTest, ARedPacketWhoseAnswerWasLostIsSeenInThePurse)
{
    run("redPackets");
    goHome();
    ASSERT_TRUE(comes([this] { return game.player.hb_lasttime == 60; }));
    Clock::pass(60s);
    setState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(comes([this] { return game.player.hb_livetime > 0; }));
    // The server books the gold, but the client never hears of it.
    server.lose<redPackets>();
    player.tap("@HomeRedPacket");
    EXPECT_TRUE(comes([this] { return game.player.hb_livetime < 0 && waiting == 0; }));
    EXPECT_GT(gold(), 0);
    // The client must have fetched the true sum on its own. The tap below checks that it also
    // knows the packet as taken.
    EXPECT_EQ(game.player.m_gold, gold());
    pass(2);
    player.tap("@HomeRedPacket");
    EXPECT_TRUE(player.sees("红包已经领过了"));
}
