/*
 * Tests meridians through the messages a client sends: opening points, refusals, the reset and the
 * end of a kind. The fixture enters a player with 60 gold and makes his account a developer's,
 * since gmAddStar needs that; attack() reads what the first place in his line-up gains.
 */
#include "server/game/channel/Meridians.h"
#include "rules/MeridianRules.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_attack = 22;

struct MeridiansTest : ServerTest {
    MeridiansTest()
    {
        player = server->enter("star", [](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.gold = 60, .silver = 1'000'000};
        });
        server->change([this](ServerSettings& settings) { settings.developers = {player.account}; });
    }
    int64_t attack()
    {
        int64_t attack = 0;
        server->change(
            player, [&](Role& role) { attack = amountOf(lineUp(role).places[0].others, s_attack); });
        return attack;
    }
};

}

TEST_F(MeridiansTest, OneKindOpensPointByPointAndAResetGivesItsStarsBack)
{
    // The kind is valid, but no stars have been won yet.
    EXPECT_EQ(refusal(channel::upgrade{1}), 2200005);
    EXPECT_EQ(refusal(gmAddStar{"many"}), Error::BadMessage);
    ask(gmAddStar{"30"});
    // While no kind is chosen, it must be named, and 0 and 4 lie outside the range.
    for (const channel::upgrade& message : {channel::upgrade{}, {0}, {4}})
        EXPECT_EQ(refusal(message), Error::BadMessage);

    // The first point costs 3 of the 30 stars and fixes the kind, so naming kind 2 is refused
    // below.
    EXPECT_EQ(ask(channel::upgrade{1}).stars, 27);
    EXPECT_EQ(attack(), 10);
    EXPECT_EQ(refusal(channel::upgrade{2}), Error::BadMessage);
    // Seven more make 8 points, a whole level, for 24 stars: 6 are left and point 1 of level 2 is
    // next.
    for (int i = 1; i < 8; i++)
        ask(channel::upgrade());
    channel::State state = ask(channel::info());
    EXPECT_EQ(
        std::tuple(state.kind, state.level, state.order, state.stars, state.won), std::tuple(1, 2, 1, 6, 30));
    EXPECT_EQ(state.silver, 1'000'000 - 8 * 1000);
    EXPECT_EQ(attack(), 20);  // Two points raise it.

    const channel::Closed closed = ask(channel::reset());
    // The reset took 50 of 60 gold; the 10 left are too few for the second one at the end.
    EXPECT_EQ(std::pair(closed.stars, closed.gold), std::pair(30, int64_t(10)));
    EXPECT_EQ(attack(), 0);
    EXPECT_EQ(refusal(channel::reset()), Error::BadMessage);  // There is nothing to reset.
    ask(channel::upgrade{3});
    EXPECT_EQ(refusal(channel::reset()), 2300007);
}

TEST_F(MeridiansTest, TheLastPointEndsIt)
{
    // One point short of the end, so that a single upgrade finishes the kind.
    server->change(player, [](Role& role) { role.get<Meridians>() = {1, MeridianRules::total(1) - 1, 0}; });
    ask(gmAddStar{"5"});
    const channel::Opened last = ask(channel::upgrade());
    EXPECT_EQ(std::pair(last.level, last.order.number), std::pair(0, 0));
    EXPECT_EQ(refusal(channel::upgrade()), Error::BadMessage);
    EXPECT_EQ(attack(), 2 * MeridianRules::gain(MeridianRules::point(1, 1), 50));
}
