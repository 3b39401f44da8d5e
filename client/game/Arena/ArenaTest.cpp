/*
 * Plays the arena through its screen and compares what the labels show with what the server holds.
 * The fixture trains a role, gives it prestige, makes sure the ladder exists and waits until the
 * arena is seen. A test then prepares the server where it needs to, by scripting or losing an
 * answer or changing the role, and only afterwards taps. Replies come later than taps, so results
 * are awaited before they are compared. rank() reads the server's ladder at the moment of the
 * call, so a rank from before a fight has to be saved first.
 */
#include "network/messages/arena.h"

#include "data/Texts.h"
#include "engine/Scroll.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "server/game/Bags.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/arena/Ladder.h"
#include "utility/Guide.h"

using common::getLanguageString;

namespace {

struct ArenaTest : PlayerTest {
    ArenaTest()
    {
        enter();
        server.roll(3);
        become([](Role& role) {
            train(role, 60, 1.2);
            give(role, {.id = Money::prestige, .num = 1000});
            Ladder::rankOf(role);  // Makes the others, which takes a busy machine longer than clients wait.
        });
        ChangeState(game, GAME_STATE::STATE_ARENA);
        // Whatever the period, one of the two captions is @GiveOut, above the list or in the
        // player's own row. Seeing it means that the first list is shown.
        EXPECT_TRUE(player.waitFor("@GiveOut"));
    }
    void press(std::string_view button)  // The first one that is seen.
    {
        // Lets movement settle first, so that the tap lands where the button was measured.
        rest();
        player.tap(scene().find(button)->screenBounds().middle());
    }
    // Skips the fight and turns the third card.
    void winFight()
    {
        // A failed ASSERT leaves only this helper; the calling test goes on.
        ASSERT_TRUE(skipFight("@PickCard"));
        rest();
        player.tap(scene().find("cards")->children().at(2)->screenBounds().middle());
        player.pass(1500ms);
    }
    int rank() { return look(Ladder::rankOf); }
    void setEndurance(int endurance)
    {
        // add takes a difference: with 30 held and 10 wanted it adds -20.
        become([&](Role& role) { role.get<Endurance>().add(endurance - int(held(role, Money::endurance))); });
    }
};

}

TEST_F(ArenaTest, TheNextOneAboveIsInSightAndGuidanceKnowsHim)
{
    const Node* button = guidedNode("jingjichang_challenge_btn");
    ASSERT_TRUE(button);
    const Rect place = button->screenBounds(), list = scene().find("listView")->screenBounds();
    // Holds because the scene scrolls to the player's own row and the guided button is in the row
    // above.
    EXPECT_TRUE(list.contains(place.middle()));
    EXPECT_TRUE(player.sees(getLanguageString("@Ranking", rank())));
}

TEST_F(ArenaTest, AfterAWinTheLadderShowsBothWhereTheyAreNow)
{
    const int before = rank();
    const std::string foe = shown("nameLabel");
    player.drag({320, 500}, {0, -2000});
    setEndurance(10);
    press("challengeBtn");
    winFight();
    // The client took the fight's 2 endurance off by itself.
    EXPECT_EQ(game.player.m_energy, 8);
    tap("@OK");
    ASSERT_TRUE(player.waitFor("@ArenaRankRisen"));
    EXPECT_LT(rank(), before);
    EXPECT_EQ(shown("newRank"), std::to_string(rank()));
    // The places climbed, not a rank: from 120 to 110 reads "10".
    EXPECT_EQ(shown("upperRank"), std::to_string(before - rank()));
    rest();
    player.tap(Vec2{320, 40});
    rest();
    EXPECT_FALSE(player.sees("@ArenaRankRisen"));
    // The list behind the popup already has the new rank.
    EXPECT_EQ(shown("rankLabel"), std::to_string(rank()));
    EXPECT_EQ(waiting, 0);
}

TEST_F(ArenaTest, WhoeverHasMovedIsFoughtOnlyIfThePlayerWants)
{
    // The scripted answer stands in for a real move, so the ladder itself stays as it is.
    server.answer<sendCheckRankList>({.answer = FoeChecked::Changed});
    const int before = rank();
    press("challengeBtn");
    ASSERT_TRUE(player.waitFor("@ArenaRankMoved"));
    tap("@Back");
    // Going back asks for a new list, in which the rank is unchanged.
    EXPECT_TRUE(comes([&] { return shown("rankLabel") == std::to_string(before); }));
    EXPECT_FALSE(player.sees("@ArenaRankMoved"));
    EXPECT_EQ(server.received<ArenaBattle>(), 0);
}

TEST_F(ArenaTest, AFightWhoseAnswerWasLostIsNotFoughtAgainFromTheOldList)
{
    // The server still fights and only its answer is dropped, which the lower rank below proves.
    server.lose<ArenaBattle>();
    const int before = rank();
    press("challengeBtn");
    ASSERT_TRUE(comes([&] { return server.received<ArenaBattle>() == 1 && waiting == 0; }));
    EXPECT_LT(rank(), before);
    EXPECT_TRUE(comes([&] { return shown("rankLabel") == std::to_string(rank()); }));
}

TEST_F(ArenaTest, WhatTheServerRefusesLeavesTheScreenAsItIs)
{
    struct Case {
        ArenaFought::Status status;
        std::string_view told;
        // How many new lists the refusal makes the client ask for.
        int lists;
    };
    for (const Case& c :
        {Case{ArenaFought::PaysNow, "@Grant", 0}, {ArenaFought::RanksChanged, "@RankingChange", 1}}) {
        // Counted anew in each turn, because the server's total keeps growing.
        const int lists = server.received<getArenaData>();
        server.answer<ArenaBattle>({.status = c.status});
        press("challengeBtn");
        EXPECT_TRUE(player.waitFor(c.told));
        EXPECT_TRUE(comes([&] { return waiting == 0; }));
        EXPECT_EQ(server.received<getArenaData>(), lists + c.lists);
    }
    // This role was given neither the drink nor the gold that the next test hands out.
    setEndurance(1);
    press("challengeBtn");
    EXPECT_TRUE(player.waitFor("@ArenaEnduranceShort"));
}

TEST_F(ArenaTest, WhoIsTooTiredDrinksOrBuysAndThenFights)
{
    // The drink is for the first way, the gold for the second.
    server.change(visitor, [](Role& role) {
        give(role, {{ITEM_TYPE::daoju, 4008}, {.id = Money::gold, .num = 100}});
    });
    for (const std::string_view way : {"@Use", "@Buy"}) {
        // Both ways start from 1 and must end at 11, so each adds 10.
        setEndurance(1);
        rest();
        player.tap(guidedNode("jingjichang_challenge_btn")->screenBounds().middle());
        ASSERT_TRUE(player.waitFor("醒神露"));
        tap(way);
        ASSERT_TRUE(comes([&] { return !player.sees("醒神露"); }, 16ms)) << way;
        EXPECT_TRUE(comes([&] { return shown("naili_Label") == "11"; }, 16ms)) << way;
    }
    rest();
    player.tap(guidedNode("jingjichang_challenge_btn")->screenBounds().middle());
    EXPECT_TRUE(comes([&] { return server.received<ArenaBattle>() == 1; }, 16ms));
}

TEST_F(ArenaTest, WhicheverTabIsSeenIsAskedAnewAfterAWhile)
{
    tap("@HomeRanking");
    ASSERT_TRUE(comes([this] { return server.received<getArenaRank>() == 1 && waiting == 0; }));
    // Nothing is tapped after this: the second question comes from the refresher, which holds that
    // of the open tab.
    Clock::pass(15min);
    EXPECT_TRUE(comes([this] { return server.received<getArenaRank>() == 2; }, 16ms));
}

TEST_F(ArenaTest, AfterAFightTheListStandsWhereItStood)
{
    const auto read = [this] {  // How far from the top.
        const auto& list = dynamic_cast<Scroll&>(*scene().find("listView")->children().at(0));
        return list.offset().y - list.leastOffset().y;
    };
    // Moves the list off the place the scene scrolls to by itself, so that a position merely reset
    // to it would show.
    player.drag({320, 400}, {0, -60});
    rest();
    const float before = read();
    player.tap(guidedNode("jingjichang_challenge_btn")->screenBounds().middle());
    winFight();
    tap("@OK");
    ASSERT_TRUE(player.waitFor("@ArenaRankRisen"));
    EXPECT_NEAR(read(), before, 1);
}

TEST_F(ArenaTest, PrestigeBuysUpToTheLimitAndAFullBagLosesNothing)
{
    constexpr std::string_view book = "45000";  // There is one of each.
    server.change(visitor, [](Role& role) {
        // With the fixture's 1000 this makes 51000.
        give(role, {.id = Money::prestige, .num = 50'000});
        give(role, {.id = Money::gold, .num = 100});
        fill(role, BAG_TYPE::wuxue);
    });
    tapNamed("tab_3");
    ASSERT_TRUE(player.waitFor(book));
    const auto buy = [&] {
        press("exchangeBtn");
        tapNamed("confirmBtn");
    };
    buy();
    // The full bag stops the purchase, so all 51000 must still be there.
    ASSERT_TRUE(player.waitFor("@zhenglibb"));
    EXPECT_EQ(shown("shopPrestigeLabel"), "51000");
    server.change(visitor, [](Role& role) { extend(role, BAG_TYPE::wuxue); });
    // Closes the notice about the bag. With room made, the second try pays 45000 and leaves 6000.
    stage.key(Key::Back);
    buy();
    EXPECT_TRUE(comes([&] { return shown("shopPrestigeLabel") == "6000"; }, 16ms));
    server.change(visitor, [](Role& role) { EXPECT_EQ(held(role, Money::prestige), 6000); });
}
