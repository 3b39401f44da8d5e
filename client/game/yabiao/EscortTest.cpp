/*
 * Plays the escort against a test server and compares both sides: what the player sees and what
 * the role holds there. The main fixture trains a role, gives it gold, makes the others and opens
 * the road. Its tests then move times on the server, or hold, lose and refuse answers, and check
 * that a load is paid and told once. A smaller fixture has a road without a server, for the words
 * of the carts, and the last test needs the lanes alone.
 */
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/yabiao/EscortRoad.h"
#include "rules/EscortRules.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/detainDart/Carts.h"

#include <set>

using namespace yaBiaoSystem;

namespace {

struct EscortTest : PlayerTest {
    EscortTest()
    {
        enter();
        server.roll(3);
        become([](Role& role) {
            train(role, 60, 1.2);
            give(role, {.id = Money::gold, .num = 500});
            people(role);  // Makes the others, which takes a busy machine longer than clients wait.
        });
        open();
    }
    // Also used to come back while the road is already shown, hence the state is set back first.
    // The questions are counted before the change, so that an earlier one can't pass for the new.
    void open()
    {
        game.currentState = GAME_STATE::STATE_HUODONG;
        const int before = server.received<yaBiaoSystem::getBaseInfo>();
        ChangeState(game, GAME_STATE::STATE_YABIAO_SCENE);
        EXPECT_TRUE(comes([&] {
            return server.received<yaBiaoSystem::getBaseInfo>() > before && waiting == 0
                && scene().find("mapView");
        }));
    }
    void sendCart()
    {
        tapNamed("yabiaoBtn");
        tap("@EscortStart");
        EXPECT_TRUE(player.waitFor("@EscortHurry"));
        rest();
    }
    int64_t has(int money)
    {
        return look([money](Role& role) { return held(role, money); });
    }
    // Only the server's time of arrival moves. The client keeps counting by its own clock until it
    // gets the road's state again, hence the open() that follows in several tests.
    void goOn(std::chrono::seconds time)  // The cart alone: others needn't live through it.
    {
        server.change(
            visitor, [&](Role& role) { Carts::of(role.world, role.id)->arrives.number -= time.count(); });
    }
    bool isUnderway()
    {
        return look([](Role& role) { return Carts::of(role.world, role.id) != nullptr; });
    }
    // One whose cart is in sight, and nothing over it.
    Vec2 anotherCart()
    {
        const Rect view = scene().find("mapView")->screenBounds();
        for (const Node* cart : scene().find("carts")->children().at(0)->children()) {
            const Vec2 middle = cart->find("carBtn")->screenBounds().middle();
            // Keeps 200 from the view's foot and 150 from its top, and takes the first cart
            // between them.
            if (middle.y > view.y + 200 && middle.y < view.top() - 150)
                return middle;
        }
        ADD_FAILURE() << "nobody is on the road";
        return {};
    }
};

struct EscortRoadTest : StageTest {
    Visitor player{stage};
    // Stands before the road, which keeps a reference to it.
    Lanes lanes;
    EscortRoad& road{
        scene().add<EscortRoad>(Size{640, 1600}, lanes, EscortRoad::Calls{[](auto&) {}, [](auto) {}, [] {}})};
};

}

TEST_F(EscortTest, WhatTheDaysMissionPaysForACartIsShown)
{
    const int64_t before = has(Money::silver);
    sendCart();
    EXPECT_GT(has(Money::silver), before);
    // The client's own figure catches up through the question that the scene asks after sending.
    EXPECT_TRUE(comes([this] { return game.player.m_silver == has(Money::silver); }, 16ms));
}

TEST_F(EscortTest, ACartGoesOnWhileThePlayerIsAwayAndPaysOnce)
{
    sendCart();
    // After 10 minutes it is still on its way, and 20 more make up the 30 it takes.
    goOn(10min);
    open();
    EXPECT_TRUE(player.waitFor("@EscortHurry"));
    const int64_t before = has(Money::silver);
    goOn(20min);
    open();
    EXPECT_TRUE(player.waitFor("@OK"));
    const int64_t after = has(Money::silver);
    EXPECT_GT(after, before);
    tap("@OK");
    EXPECT_TRUE(player.waitFor("@yabiao"));
    open();
    rest();
    EXPECT_FALSE(player.sees("@OK"));
    EXPECT_EQ(has(Money::silver), after);
}

TEST_F(EscortTest, ACartThatArrivesBeforeThePlayersEyesIsUnloadedOnce)
{
    sendCart();
    goOn(30min - 10s);
    open();
    tap("@EscortHurry");
    ASSERT_TRUE(player.waitFor("@lijiwcyb"));
    // Nothing is tapped here. The last 10 seconds run out, the scene claims the load by itself,
    // and the question about the price closes because its condition no longer holds.
    EXPECT_TRUE(comes([this] { return server.received<getRewords>() == 1 && waiting == 0; }, 100ms));
    rest();
    EXPECT_FALSE(player.sees("@lijiwcyb")) << "nothing is left to hurry";
    EXPECT_TRUE(player.sees("@OK"));
    EXPECT_EQ(server.received<getRewords>(), 1);
    EXPECT_FALSE(isUnderway());
}

TEST_F(EscortTest, ALoadThatALookAtTheRoadTakesAtTheSameMomentIsPaidAndToldOnce)
{
    sendCart();
    goOn(30min - 10s);
    open();
    goOn(10s);  // On the server it is home a little earlier.
    const int64_t before = has(Money::silver);
    const int looks = server.received<yaBiaoSystem::getBaseInfo>();
    // The answer is held back, but the server has already dealt with the question, as the risen
    // silver shows. Meanwhile the client's cart runs out its last 10 seconds and the load is told.
    // The held answer, let go afterwards, must not tell it again.
    server.hold<yaBiaoSystem::getBaseInfo>();
    stage.foreground.emit();
    ASSERT_TRUE(comes([&] { return server.received<yaBiaoSystem::getBaseInfo>() > looks; }, 100ms));
    const int64_t after = has(Money::silver);
    EXPECT_GT(after, before);
    EXPECT_TRUE(comes([this] { return player.sees("@OK"); }, 100ms));
    server.hold<yaBiaoSystem::getBaseInfo>(false);
    tap("@OK");
    rest();
    EXPECT_TRUE(player.sees("@yabiao"));
    EXPECT_FALSE(player.sees("@OK"));
    EXPECT_EQ(told, std::vector<std::string>());
    EXPECT_EQ(has(Money::silver), after);
}

TEST_F(EscortTest, TheLoadOfOneCartIsNotToldForTheNext)
{
    const auto send = [this] { ask(carSelectState()), ask(beginRun()); };
    send();
    goOn(30min);
    EXPECT_FALSE(ask(yaBiaoSystem::getBaseInfo()).rewards.empty());
    send();
    EXPECT_FALSE(ask(beginRunWithSpeedUp()).empty());
    // The first load was told by the look at the road, the second by the hurry, so nothing is left
    // to fetch. The number is the one that EscortScene shows for a cart that has arrived.
    EXPECT_EQ(refusal(getRewords()), 3400007);
}

TEST_F(EscortTest, TheWindowAboutACartGoesWhenItHasArrived)
{
    sendCart();
    goOn(30min - 10s);
    open();
    // Opens the window about the own cart, the one that the scene ties to its arrival.
    tapBeside(game.player.m_name, "carBtn");
    ASSERT_TRUE(player.waitFor("@guanbi"));
    // Allows for more than the 10 seconds that the cart still needs.
    ASSERT_TRUE(player.waitFor("@OK", 20s));
    EXPECT_FALSE(player.sees("@guanbi"));
}

TEST_F(EscortTest, WhatWasLostIsShownAsTheServerHasIt)
{
    tapNamed("yabiaoBtn");
    server.lose<beginRun>();
    tap("@EscortStart");
    EXPECT_TRUE(player.waitFor("@EscortHurry"));
    rest();
    EXPECT_FALSE(player.sees("@EscortStart"));

    const int64_t gold = has(Money::gold);
    // The server acts on the message although the client misses the outcome at first. One message
    // and one price show that the hurry wasn't simply sent again.
    server.lose<beginRunWithSpeedUp>();
    tap("@EscortHurry");
    tap("@OK");
    EXPECT_TRUE(comes([this] { return !player.sees("@EscortHurry"); }, 16ms));
    EXPECT_EQ(server.received<beginRunWithSpeedUp>(), 1);
    EXPECT_EQ(has(Money::gold), gold - EscortRules::value(EscortRules::HurryPrice));
    EXPECT_FALSE(isUnderway());
}

TEST_F(EscortTest, TheFirstRollIsFreeAndANewDayBeginsTheChoiceAnew)
{
    const int64_t gold = has(Money::gold);
    tapNamed("yabiaoBtn");
    tap("@EscortFree");
    EXPECT_TRUE(player.waitFor("@EscortRoll"));
    EXPECT_EQ(has(Money::gold), gold);
    player.pass(3s);
    tap("@EscortRoll");
    EXPECT_EQ(has(Money::gold), gold - EscortRules::value(EscortRules::RollPrice));
    player.pass(3s);
    // Sets the day of the choice back by one, so that it counts as yesterday's. Starting then
    // brings a new choice instead of sending the cart, and when that choice is refused the window
    // closes.
    const auto beginDay
        = [this] { server.change(visitor, [](Role& role) { role.get<Escorts>().choseOn.number--; }); };
    const int choices = server.received<carSelectState>();
    beginDay();
    tap("@EscortStart");
    EXPECT_TRUE(comes([&] { return server.received<carSelectState>() > choices && waiting == 0; }));
    EXPECT_TRUE(player.sees("@EscortStart"));
    EXPECT_FALSE(isUnderway());
    server.refuse<carSelectState>(1310);
    beginDay();
    tap("@EscortStart");
    EXPECT_TRUE(comes([this] { return !player.sees("@EscortStart"); }, 16ms));
}

TEST_F(EscortTest, TheGoldenCartThatMidnightTakesIsSpokenOf)
{
    tapNamed("yabiaoBtn");
    tap("50");
    tap("@Confirm");
    ASSERT_TRUE(comes([this] { return server.received<callNBCar>() == 1 && waiting == 0; }));
    rest();
    // A whole day passes midnight once, whatever the hour at which the test begins.
    live(24h);
    EXPECT_TRUE(player.waitFor("新的一天"));
    EXPECT_TRUE(player.sees("@EscortStart"));
}

TEST_F(EscortTest, ARobberyBringsSilverAndHonourAndTakesEndurance)
{
    server.change(visitor, [](Role& role) { train(role, 60, 3); });
    const int64_t silver = has(Money::silver), honour = has(Money::honour), endurance = has(Money::endurance);
    player.tap(anotherCart());
    tap("@EscortRob");
    EXPECT_TRUE(skipFight("@OK"));
    EXPECT_GT(has(Money::silver), silver);
    EXPECT_GT(has(Money::honour), honour);
    EXPECT_EQ(has(Money::endurance), endurance - 2);
    tap("@OK");
    EXPECT_TRUE(comes([this] { return scene().find("mapView") && waiting == 0; }, 16ms));
}

TEST_F(EscortTest, ACartThatOthersHaveRobbedBringsLess)
{
    server.change(visitor, [](Role& role) {
        const Cart& cart = Carts::send(role.world, role.id, 60, 4);
        const int full = cart.load().at(0).num;
        // Robs until the cart can't be robbed any more, so the count must end at the limit. The
        // half that is left is rounded down: of 101 it would be 50.
        for (const Person& thief : people(role.world))  // The strongest come first.
            if (thief.madeUp && cart.canBeRobbed())
                Carts::rob(otherOf(role, thief.id), role);
        EXPECT_EQ(cart.robbed, EscortRules::value(EscortRules::RobbedAtMost));
        EXPECT_EQ(Carts::unload(role).at(0).num, full / 2);
    });
}

TEST_F(EscortTest, EachCartHasRoomForItsWordsAlsoBesideTheOwn)
{
    constexpr size_t s_fewest = 12;
    // From no own cart (-1) through one just sent to one with 50 of its 1800 seconds left. Each
    // round has lanes of its own, so no places are left over from the round before.
    for (const int gone : {-1, 0, 200, 700, 1200, 1750}) {
        server.change(visitor, [gone](Role& role) {
            role.get<Escorts>().met.clear();
            if (gone >= 0)
                Carts::send(role.world, role.id, 60, 4, gone);
        });
        const RoadState state = ask(yaBiaoSystem::getBaseInfo());
        EXPECT_GE(state.others.size(), s_fewest);
        Lanes lanes;
        auto& road = scene().add<EscortRoad>(
            Size{640, 1600}, lanes, EscortRoad::Calls{[](auto&) {}, [](auto) {}, [] {}});
        road.show(state);
        size_t silent = 0;
        // A cart counts as silent if either its words or its time is hidden.
        for (const Node* cart : road.children())
            silent += !cart->find("words")->visible() || !cart->find("timePlate")->visible();
        EXPECT_EQ(silent, 0u) << "of " << state.others.size() << ", the own on its way for " << gone;
        road.remove();
    }
}

TEST_F(EscortRoadTest, WordsThatWouldBeCoveredComeWhenThereIsRoom)
{
    // Roles 4 to 7 start from lanes 0 to 3 and find them empty. Role 8 starts from lane 0 and
    // stays, as the gap of 40 seconds there is the widest. That is 1300 * 40 / 1800, about 29
    // points, too little for the words of both, and the lower cart, 戊, is served first.
    road.putOthers({{1, "甲", 30, 4, 1000}, {1, "乙", 30, 5, 1010}, {1, "丙", 30, 6, 1020},
        {1, "丁", 30, 7, 1030}, {1, "戊", 30, 8, 1040}});
    EXPECT_TRUE(player.sees("戊"));  // Nearer than the first, on the same lane.
    EXPECT_FALSE(player.sees("甲"));
    road.finish(8);
    player.pass(3s);
    EXPECT_TRUE(player.sees("甲"));
    road.putOwn({1, "自己", 30, 9, 1010});
    EXPECT_TRUE(player.sees("自己"));
}

TEST(Lanes, CartsSideBySideHaveLanesOfTheirOwnAndKeepThem)
{
    Lanes lanes;
    std::set<int> taken;
    // These roles are multiples of 4, so each starts from lane 0. Only the choice by the widest
    // gap spreads them over 0, 1, 2 and 3.
    for (int64_t role = 4; role <= 16; role += 4)
        taken.insert(lanes.of(role, 1000 + double(role)));
    EXPECT_EQ(taken.size(), size_t(Lanes::count));
    const int lane = lanes.of(8, 5000);
    EXPECT_EQ(lanes.of(8, 900), lane);
    EXPECT_EQ(lanes.of(20, -5), lanes.of(20, 99'999));  // Whatever the time.
}
