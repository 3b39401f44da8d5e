/*
 * Drives the board through a simulated player and checks what comes of it. The tests of the own
 * line-up seed a role on the server, drag cards and then read back where the fighters stand there,
 * while the last one hands in its own team and looks at what the closing callback returns. Server
 * answers take time, so those results are polled with comes() before the board is closed.
 */
#include "engine/Visitor.h"
#include "game/GameTest.h"
#include "game/form/form.h"
#include "network/messages/fmt.h"
#include "rules/Strength.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

struct BoardTest : GameTest {
    void drag(int from, int to)
    {
        const auto place = [this](int cell) {
            return scene().find("card_" + std::to_string(cell))->screenBounds().middle();
        };
        // The place is read after this pause, so the drag starts where the card stands by then.
        player.pass(500ms);
        player.drag(place(from), place(to) - place(from));
        player.pass(200ms);
    }
    void openOwn()  // Two heroes, at 1 and 2.
    {
        server.change(visitor, [](Role& role) {
            role.get<Profile>().level = 20;
            auto& team = role.get<Team>();
            team.places.push_back({.hero = add<Heroes>(role, {.card = 501}), .board = 2});
        });
        openBoard(game, [this](bool changed) { closed = changed; });
        ASSERT_TRUE(player.waitFor("@SettingsFormation"));
    }
    std::vector<int> placesInFights()
    {
        std::vector<int> places;
        server.change(visitor, [&](Role& role) {
            // The order is that of the fighters, not of the cells: once 1 and 2 are exchanged, the
            // first fighter stands at 2, which gives {2, 1}.
            for (const Fighter& fighter : fighters(lineUp(role)))
                places.push_back(fighter.place);
        });
        return places;
    }

    Visitor player{stage};
    std::optional<bool> closed;
};

}

TEST_F(BoardTest, HeroesOfTheLineUpFightWhereTheyWerePut)
{
    openOwn();
    drag(1, 2);
    EXPECT_TRUE(comes([this] { return placesInFights() == std::vector{2, 1}; }, 16ms));
    drag(2, 6);  // Nobody stands there.
    EXPECT_TRUE(comes([this] { return placesInFights() == std::vector{6, 1}; }, 16ms));
    EXPECT_TRUE(comes([this] { return waiting == 0; }, 16ms));
    player.tapNamed("closeBtn");
    EXPECT_EQ(closed, true);
}

TEST_F(BoardTest, ARefusedExchangeIsPutBack)
{
    openOwn();
    server.refuse<embattle>(1310);
    drag(1, 6);
    EXPECT_TRUE(comes([this] { return !told.empty() && waiting == 0; }, 16ms));
    drag(6, 5);  // Nobody is there to be dragged.
    // Still the one refused request: a drag from an empty cell sends nothing.
    EXPECT_EQ(server.received<embattle>(), 1);
    drag(1, 1);
    player.tapNamed("closeBtn");
    EXPECT_EQ(closed, false);
}

TEST_F(BoardTest, ATeamForOneFightComesBackAsItWasPut)
{
    std::vector<BoardHero> now;
    openBoard(
        {{.id = 7, .resId = 101, .pos = 1, .name = "甲"}, {.id = 8, .resId = 102, .pos = 4, .name = "乙"}},
        4321, [&](const std::vector<BoardHero>& team, bool changed) { now = team, closed = changed; });
    player.pass(100ms);
    EXPECT_TRUE(player.sees("4321"));
    drag(1, 4);
    player.tapNamed("closeBtn");
    EXPECT_EQ(closed, true);
    ASSERT_EQ(now.size(), 2u);
    EXPECT_EQ(now[0].pos, 4);
    EXPECT_EQ(now[1].pos, 1);
}
