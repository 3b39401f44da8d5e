/*
 * Gives tests a role on a test server and checks what the Game keeps in step with it. login()
 * makes the role and copies its identity into the player, enter() sends the login message, and
 * become() changes the role on the server and waits until the game has asked for it anew. The
 * constructor has already called login(), so a test begins with a role but has to call enter()
 * itself if it needs the reply. pass() and Clock move the time, while comes() waits for something
 * to become true.
 */
#include "game/GameTest.h"

#include "game/GameModel.h"
#include "game/GameStateManager.h"
#include "server/game/Player.h"
#include "utility/Func.h"

namespace {

// A store of no use to the game, to see that get() keeps any type for a role and drops it with the
// role.
struct Things {
    int count = 0;
};

}

GameTest::GameTest()
{
    login("摆渡人");
}

// Called again with another name, it puts a second player in the same Game. What the first one
// left is still there until enter().
void GameTest::login(const std::string& name)
{
    visitor = server.enter(name);
    Player& player = game.Game::player;
    player.m_uid = visitor.account;
    player.m_serverKey = visitor.serverKey;
    player.SERVER_URL = server.address() + "/";
    player.setAppOpenData(ServerSettings().open);
}

void GameTest::enter()
{
    bool entered = false;
    game.server.send(
        ::game::loginGame{.SessionId = visitor.secret, .uac = visitor.account}, scene(),
        [&](const EnterReply&) { entered = true; },
        [](const Failure& failure) { ADD_FAILURE() << failure.text; });
    ASSERT_TRUE(comes([&] { return entered; }));
}

void GameTest::become(const std::function<void(Role&)>& change)
{
    server.change(visitor, change);
    // Set even if the numbers are lost, since updateBaseData goes on in any case; a test then
    // fails on the numbers it expects.
    bool isKnown = false;  // Older answers that are still on their way are then ignored.
    game.updateBaseData(stage.overlay(), [&isKnown] { isKnown = true; });
    ASSERT_TRUE(comes([&isKnown] { return isKnown; }));
    game.Game::player.updateLevelUpData({});  // As if he had been told of his level long ago.
}

// At the logo 200 seconds bring no heart. The first second in the main menu brings one, the next
// 299 none, and the one after that the second heart; another 300 seconds make three.
TEST_F(GameTest, EachHeartBringsWhatHasGrownOnTheServer)
{
    pass(200, 1s);
    EXPECT_EQ(server.received<Broadcast::updateList>(), 0);
    game.currentState = GAME_STATE::STATE_MAIN_MENU;
    pass(1, 1s);  // One as he comes in.
    ASSERT_TRUE(comes([this] { return game.player.m_strength == 150; }));
    pass(299, 1s);
    EXPECT_EQ(server.received<Broadcast::updateList>(), 1);
    std::string heard;
    for (const char* notice : {"MainMenuScene_Update", "CommonUpdate_Label_Naili", "CommonUpdate_Label_Tili",
             "CommonUpdate_Label_Gold"})
        scene().observe(notice, [&heard, notice] { heard += std::string(notice) + " "; });
    server.change(visitor, [](Role& role) { role.get<Stamina>().add(7); });
    pass(1, 1s);
    ASSERT_TRUE(comes([this] { return game.player.m_strength == 157; }));
    pass(1);
    // Stamina grew from 150 to 157 and nothing else changed, so the gold and the other label stay
    // unheard.
    EXPECT_EQ(heard, "MainMenuScene_Update CommonUpdate_Label_Tili ");
    pass(300, 1s);
    EXPECT_TRUE(comes([this] { return server.received<Broadcast::updateList>() == 3; }));
    stage.foreground.emit();  // Who comes back hears at once what waited for him.
    pass(1, 1s);
    EXPECT_TRUE(comes([this] { return server.received<Broadcast::updateList>() == 4; }));
}

// An empty string or list in place of a part leaves that part out. The line with a "?" for its id
// is dropped while its neighbour stays, the number 7 is read as the text "7", the text "2" as a
// number, and a colour that is no list is missing without harm to its value.
TEST_F(GameTest, AnOddPartOfAHeartCostsNoneButItself)
{
    Message::Fault fault;
    const auto heart = Message::result<HeartReply>(*Json::parse(R"({"0":"","3":[],"2":"","4":{"battle":"2"},
        "1":[{"id":1,"data":[{"value":7,"color":[1,2,3]},{"value":"阿苇","color":7}]},{"id":"?"}]})"),
        fault);
    ASSERT_TRUE(heart) << fault.text();
    EXPECT_FALSE(heart->powers);
    EXPECT_FALSE(heart->urgent);
    EXPECT_EQ(heart->mails->battle, 2);
    ASSERT_EQ(heart->lines->size(), 1u);
    const auto& values = heart->lines->at(0).data;
    EXPECT_EQ(values.at(0).value, "7");
    EXPECT_EQ(values.at(0).color->at(2), 3);
    EXPECT_FALSE(values.at(1).color);
}

TEST_F(GameTest, WithoutAServerThereIsNoHeart)
{
    std::string& address = game.Game::player.SERVER_URL;
    address.clear();
    pass(700, 1s);
    EXPECT_TRUE(told.empty());
    // The reference reaches into the player, so this gives the game its server back, and the next
    // second brings the heart.
    address = server.address();
    pass(1, 1s);
    EXPECT_TRUE(comes([this] { return server.received<Broadcast::updateList>() == 1; }));
}

// Entering twice as the same player keeps the record and the stores; entering as another resets
// both.
TEST_F(GameTest, NothingOfOnePlayerIsLeftToTheNext)
{
    enter();
    game.Game::player.m_cur_normal_fuben_ID = 1203;
    game.Game::player.m_kuangHuanNum = 4;
    game.get<Things>().count = 3;
    enter();
    EXPECT_EQ(game.player.m_cur_normal_fuben_ID, 1203);  // The same player finds things where he left them.
    EXPECT_EQ(game.get<Things>().count, 3);

    server.change(visitor, [](Role& role) { role.get<Purse>().gold = 77; });
    server.hold<getBaseInfo>();
    // The answer is held until the next player is in. Then neither the callback may run nor the 77
    // gold reach his purse.
    game.updateBaseData(scene(), [] { FAIL(); });
    ASSERT_TRUE(comes([this] { return server.received<getBaseInfo>() == 1; }));
    login("聂无舟");
    enter();
    EXPECT_EQ(game.player.m_name, "聂无舟");
    EXPECT_EQ(game.player.m_cur_normal_fuben_ID, 1101);
    EXPECT_EQ(game.player.m_kuangHuanNum, 0);
    EXPECT_EQ(game.get<Things>().count, 0);
    server.hold<getBaseInfo>(false);
    enter();  // By now the old answer would be here.
    EXPECT_EQ(game.player.m_gold, 0);
}

// The lost answer still calls the callback, and the game means to ask again later. Leaving for the
// version check must end that.
TEST_F(GameTest, LostNumbersAreAskedForNoMoreOnceHeHasLeft)
{
    bool isLost = false;
    server.lose<getBaseInfo>();
    game.updateBaseData(scene(), [&isLost] { isLost = true; });
    ASSERT_TRUE(comes([&isLost] { return isLost; }));
    // A repeated question would now stay unanswered, and so be seen in underWay.
    server.hold<getBaseInfo>();
    ChangeState(game, GAME_STATE::STATE_VERSIONCHECK);
    pass(20, 1s);
    EXPECT_EQ(Http::underWay, 0);  // Refused after his next login, it would end that.
}

// Times are counted from now. The server first says 100, so 60 seconds are left until 160.
TEST_F(GameTest, CountdownsFollowTheServersClock)
{
    auto& model = game.get<GameModel>();
    const double now = model.getLocalTimeInSec();
    model.updateData({.serverTime = int64_t(now + 100) * 1000});
    EXPECT_NEAR(model.getRestTimeInMS((now + 160) * 1000), 60, 1);
    Label& label = scene().add<Label>();
    countDown(label, 90);
    // The server's clock goes from 100 to 160 with hardly any time passed here, a leap of 60. The
    // countdown of 90 follows it to 30, and shows 29 once a little time has gone by.
    model.updateData({.serverTime = int64_t(now + 160) * 1000});  // It has leapt.
    const double asked = Clock::steady();
    pass(10);
    EXPECT_EQ(label.text(), "00:00:29");
    Clock::pass(9s);
    // Asked 9 seconds ago, it allows anything from 160 to 169. The clock already shows about 169
    // and is left alone, so some 10 seconds remain until 180.
    model.updateData({.serverTime = int64_t(now + 160) * 1000}, asked);  // A late answer.
    EXPECT_NEAR(model.getRestTimeInMS((now + 180) * 1000), 10, 1);
    Clock::pass(2h);
    // Under way for two hours, far over the limit of 60 seconds, so its time is ignored and the
    // clock has simply run on.
    model.updateData({.serverTime = int64_t(now + 180 + 7200) * 1000}, asked);  // Asked before a long sleep.
    EXPECT_NEAR(model.getRestTimeInMS((now + 180 + 7200) * 1000), 10, 1);

    const double askedAgain = Clock::steady(), before = model.getServerTimeInSec();
    Clock::pass(9s);
    // The answer allows before + 8 to before + 17, and the clock stands at before + 9.
    model.updateData(
        {.serverTime = int64_t((before + 8) * 1000)}, askedAgain);  // It was the question that took long.
    EXPECT_NEAR(model.getServerTimeInSec(), before + 9, 0.1) << "a clock that may be right stays as it is";

    int told = 0;
    scene().observe("UP_FRIEND_ICON_ACT", [&] { told++; });
    // From 0 to 1 and back to 0 are two changes; the repeated 1 is not told.
    for (const int active : {1, 1, 0})
        model.updateData({.friendActive = active});
    EXPECT_EQ(told, 2);
    // A count below zero ends up as none.
    model.updateData({.applyNum = -3});
    EXPECT_EQ(game.player.m_guildApplyNum, 0);
}

TEST_F(GameTest, TheInnIsOfferedOnceAtNoonAndOnceInTheEvening)
{
    const auto at = [](int day, int hour) {  // As this device counts.
        // Day 0 is the 30th of December, so days 2 and 3 fall in January: mktime carries the
        // surplus days over. The cases thereby cross the end of a year.
        std::tm time{.tm_hour = hour, .tm_mday = 30 + day, .tm_mon = 11, .tm_year = 124, .tm_isdst = -1};
        return std::chrono::system_clock::from_time_t(std::mktime(&time));
    };
    struct Case {
        Clock::Moment last, now;
        int offered;
    };
    const Clock::Moment never;
    Player player;
    // Noon and evening count apart: a visit at 12 rules out 13 but not 18. At 15 nothing is
    // offered even to one who never came, and a last visit that lies ahead of now offers nothing.
    for (const Case& c : {Case{never, at(0, 12), 1}, {never, at(0, 15), 0}, {at(0, 18), at(1, 12), 1},
             {at(1, 18), at(3, 12), 1}, {at(0, 12), at(0, 13), 0}, {at(0, 12), at(0, 18), 1},
             {at(0, 18), at(0, 19), 0}, {at(2, 12), at(0, 12), 0}}) {
        Clock::hold(c.now);
        player.updateQuickAccess({.sleepState = c.last.time_since_epoch() / 1ms, .unionBossState = 2});
        EXPECT_EQ(player.m_quickAccessState[QuickAccess::SLEEP], c.offered);
        EXPECT_EQ(player.m_quickAccessState[QuickAccess::GUILD_BOSS], 1);
    }
}

TEST(PlayerRecord, FastFightsWaitForTheirLevel)
{
    Player player;
    player.m_level = 29;
    EXPECT_FALSE(player.canSetSpeed(3, false));
    player.m_level = 30;
    EXPECT_TRUE(player.canSetSpeed(3));
}
