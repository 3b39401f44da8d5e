/*
 * Presses, holds and drags the button of the quench screen and checks that client and server agree
 * on class, experience, stones and silver. Each test calls open() first, which equips one hero,
 * sets the first piece's class and experience on the server and enters the screen. Afterwards
 * place() and left() read the server's side, while game.player and the labels give the client's.
 * The last test skips the button and sends its own requests, to see which counts the server
 * accepts.
 */
#include "network/messages/quench.h"
#include "engine/Visitor.h"
#include "game/Equip/Equip.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "rules/QuenchRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

using namespace zhuangbeiculian;

namespace {

constexpr int s_helmet = 1506, s_stones = 500;
constexpr int64_t s_silver = 10'000'000;

struct QuenchTest : GameTest {
    void open(int cls, int exp, int stones = s_stones)
    {
        become([&](Role& role) {
            assemble(role);
            role.get<Profile>().level = 40;
            role.get<Purse>().silver = s_silver;
            role.get<Bag>().counts = {{QuenchRules::stone, stones}};
            Team::Place& place = role.get<Team>().at(1);
            // The screen has a tab for each of four pieces, so all four places are filled, though
            // the tests quench the first.
            for (const auto& [subpos, item] : {std::pair(1, s_helmet), {2, 1503}, {3, 1504}, {4, 1505}})
                place.worn[subpos] = add<Equipments>(role, {.item = item});
            place.quench = {cls};
            place.quenchExp = {exp};
        });
        ChangeState(game, GAME_STATE::STATE_CULIAN_MAIN, QuenchPlace());
        ASSERT_TRUE(player.waitFor("@RefinementGive"));
        player.pass(500ms);
    }
    Vec2 button() { return player.find("@Refinement")->screenBounds().middle(); }
    Team::Place place()
    {
        Team::Place place;
        server.change(visitor, [&](Role& role) { place = role.get<Team>().at(1); });
        return place;
    }
    std::pair<int64_t, int64_t> left()  // Stones and silver.
    {
        std::pair<int64_t, int64_t> left;
        server.change(visitor, [&](Role& role) {
            left = {held(role, QuenchRules::stone), role.get<Purse>().silver};
        });
        return left;
    }
    // The count is needed too: before the request goes out nothing is being waited for either. It
    // holds for the first request, so later ones are awaited by their number.
    bool settled()
    {
        return comes([this] { return server.received<startCulian>() > 0 && waiting == 0; });
    }

    Visitor player{stage};
};

}

TEST_F(QuenchTest, HeldUntilTheClassRisesItCostsWhatWasShown)
{
    open(0, 0);
    stage.press(button());
    ASSERT_TRUE(player.waitFor("@TouchToGoOn", 10s));
    stage.release(button());
    // The whole hold arrives as a single message. Its experience is 10 for each click, and each
    // costs one stone and 5,000 silver.
    EXPECT_EQ(server.received<startCulian>(), 1);
    const auto asked = *server.last<startCulian>();
    const int clicks = asked.qnum + asked.cnum;
    EXPECT_EQ(asked.minExp, clicks * 10);
    EXPECT_EQ(place().quench[0], 1);
    EXPECT_EQ(left(), std::pair(int64_t(s_stones - clicks), s_silver - clicks * 5000));
    EXPECT_EQ(game.player.m_silver, left().second);
    EXPECT_TRUE(comes([&] { return game.get<FormationModel>().lineUp().quenchClass(1, 1) == 1; }));

    player.pass(1s);
    player.tap({320, 100});
    EXPECT_FALSE(player.sees("@TouchToGoOn"));
    EXPECT_TRUE(player.sees("0/480"));
    EXPECT_TRUE(player.sees(std::to_string(s_stones - clicks)));
}

TEST_F(QuenchTest, ATapIsOneClickAndLettingGoFarAwayEndsAHold)
{
    open(9, 0);  // Nothing is lucky here for long.
    player.tap("@Refinement");
    ASSERT_TRUE(settled());
    EXPECT_EQ(place().quenchExp[0], 100);

    // The press is too short to repeat and ends 300 away from the button, so no click is made and
    // the count stays at 1.
    player.drag(button(), {0, 300});  // Short, and released elsewhere.
    EXPECT_EQ(server.received<startCulian>(), 1);
    // This one outlasts the first second, so clicks are repeated, and letting go elsewhere still
    // sends them.
    player.drag(button(), {0, 300}, 1600ms);
    ASSERT_TRUE(comes([&] { return server.received<startCulian>() == 2 && waiting == 0; }));
    const int clicks = server.last<startCulian>()->qnum;
    EXPECT_GE(clicks, 4);
    // Another second without a new request shows that the repeating has stopped.
    player.pass(1s);
    EXPECT_EQ(server.received<startCulian>(), 2);
    // The earlier tap gave the first 100; five clicks in the hold would make it 600.
    EXPECT_EQ(place().quenchExp[0], 100 + 100 * clicks);
    EXPECT_EQ(game.player.m_silver, left().second);
}

TEST_F(QuenchTest, ClicksThatWereLostOrRefusedArePaidOnceOrNotAtAll)
{
    open(9, 0);
    server.refuse<startCulian>(1310);
    player.tap("@Refinement");
    ASSERT_TRUE(settled());
    // The refused click must vanish from the bar and its silver return.
    EXPECT_TRUE(player.sees("0/32000"));
    EXPECT_EQ(game.player.m_silver, s_silver);

    server.answerReally<startCulian>();
    // The server does the work but its reply is lost, so the bar must reach 100 all the same.
    server.lose<startCulian>();
    player.pass(500ms);
    player.tap("@Refinement");
    ASSERT_TRUE(comes([&] { return server.received<startCulian>() == 2 && waiting == 0; }));
    EXPECT_TRUE(player.waitFor("100/32000"));
    server.lose<startCulian>(false);
    player.pass(500ms);
    player.tap("@Refinement");
    ASSERT_TRUE(player.waitFor("200/32000"));
    EXPECT_TRUE(comes([&] { return waiting == 0; }));
    // Two clicks are paid in the end, at 10 stones and 50,000 silver each. The refused one cost
    // nothing and neither loss was charged twice.
    EXPECT_EQ(left(), std::pair(int64_t(s_stones - 20), s_silver - 100'000));
    EXPECT_EQ(game.player.m_silver, left().second);
}

TEST_F(QuenchTest, WhoLeavesWhileHoldingPaysNothing)
{
    // A click costs 10 stones here, so the second one fails and sends the first while the button
    // is still down. That leaves 5.
    open(9, 0, 15);
    stage.press(button());
    player.pass(1250ms);
    EXPECT_LT(game.player.m_silver, s_silver);  // The stones are only enough for one click.
    ASSERT_TRUE(settled());
    EXPECT_EQ(left().first, 5);
    stage.release(button());

    const int64_t silver = left().second;
    // With plenty of stones the next hold doesn't end by itself, so there are unsent clicks when
    // the scene is left.
    server.change(visitor, [](Role& role) { role.get<Bag>().counts[QuenchRules::stone] = 500; });
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(comes([&] { return !player.sees("@RefinementGive"); }, 16ms));
    ChangeState(game, GAME_STATE::STATE_CULIAN_MAIN, QuenchPlace());
    ASSERT_TRUE(player.waitFor("@RefinementGive"));
    stage.press(button());
    player.pass(1500ms);
    EXPECT_LT(game.player.m_silver, silver);
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(comes([&] { return !player.sees("@RefinementGive"); }, 16ms));
    // The silver taken on the client comes back, and the server, which never heard of the clicks,
    // has the same amount.
    EXPECT_TRUE(comes([&] { return game.player.m_silver == silver; }, 16ms));
    EXPECT_EQ(left().second, silver);
}

TEST_F(QuenchTest, TheServerCountsLuckWhereThereIsAny)
{
    open(0, 0);
    // Sends raw counts and waits until either callback has run, which also keeps the captured
    // locals alive long enough.
    const auto quench = [&](int plain, int lucky, int exp) {
        bool answered = false, refused = false;
        game.server.send(
            startCulian{1, 1, plain, lucky, exp}, *stage.scene(),
            [&](const QuenchResult&) { answered = true; }, [&](const Failure&) { refused = true; });
        EXPECT_TRUE(comes([&] { return answered || refused; }));
        return answered;
    };
    // One click brings the experience to 10, and the class stays at 0. The next requests build on
    // this 10.
    EXPECT_TRUE(quench(0, 1, 10));
    EXPECT_EQ(place().quench[0], 0);
    // The sum is right, 10 + 2 * 10 = 30, yet two lucky clicks are refused this early.
    EXPECT_FALSE(quench(0, 2, 30));
    EXPECT_FALSE(quench(-1, 1, 10));
    EXPECT_FALSE(quench(20, 0, 210));  // Beyond the bar.
    EXPECT_FALSE(quench(3, 1, 40));  // What it has isn't what was seen.
    // Four clicks on top of 10 make 50, so this matches where 40 didn't, and the lucky one lifts
    // the class.
    EXPECT_TRUE(quench(3, 1, 50));
    EXPECT_EQ(place().quench[0], 1);
    // The accepted requests had one and four clicks at a stone each; the refused ones took none.
    EXPECT_EQ(left().first, s_stones - 5);
}
