/*
 * Checks the favour register by sending presents to one hero and looking at what they change:
 * levels, charm, endurance and his strength in the line-up. The fixture gives the player that hero
 * and puts him in the second place, where life() reads him. hold() replaces the whole bag, so each
 * test knows exactly which presents there are.
 */
#include "network/messages/card.h"
#include "network/messages/road.h"
#include "rules/FavourRules.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_hero = 101, s_knot = 4902;  // Worth 50.
constexpr int s_life = 21;

struct FavourTest : ServerTest {
    FavourTest()
    {
        player = server->enter("摆渡人", [](Role& role) {
            role.get<Profile>().level = 60;
            give(role, {ITEM_TYPE::xiake, s_hero});
            auto& team = role.get<Team>();
            // Takes the hero with the highest key to be the one just given.
            team.places.push_back({.hero = role.get<Heroes>().all.rbegin()->first, .board = 2});
        });
    }
    void hold(int presents)
    {
        server->change(player, [&](Role& role) { role.get<Bag>().counts = {{s_knot, presents}}; });
    }
    int64_t life()
    {
        int64_t life = 0;
        server->change(
            player, [&](Role& role) { life = amountOf(lineUp(role).places.at(1).others, s_life); });
        return life;
    }
};

}

TEST_F(FavourTest, PresentsWinAHeroOverWhoFightsBetterAndSoDoesEndurance)
{
    hold(4);
    const jianghu::Register before = ask(jianghu::list());
    EXPECT_EQ(before.first, s_hero);
    EXPECT_EQ(before.presents.at(0).count, 4);
    int64_t added = 0;
    // Three of the four are given one at a time, which leaves one for the check of the count.
    for (int i = 0; i < 3; i++)
        added += ask(jianghu::send{s_hero, s_knot}).hero.added;
    const jianghu::Register after = ask(jianghu::list());
    EXPECT_GE(added, 150);  // Lucky ones count double.
    EXPECT_GE(after.sum, 1);
    EXPECT_EQ(after.presents.at(0).count, 1);
    // Only this hero has any favour, so the sum of all levels is his level.
    EXPECT_EQ(life(), amountOf(FavourRules::gains(s_hero, 0, after.sum), s_life));
    EXPECT_EQ(ask(getPlayerInfo()).role.resisValLimit, Endurance::most + 2);
    server->change(player, [&](Role& role) { EXPECT_EQ(held(role, Money::charm), 10 * after.sum); });

    // With the hero gone from both the team and the heroes, the sum must stay, as favour belongs
    // to the card.
    server->change(player, [](Role& role) {
        auto& team = role.get<Team>();
        role.get<Heroes>().all.erase(team.places.at(1).hero);
        team.places.pop_back();
    });
    EXPECT_EQ(ask(jianghu::list()).sum, after.sum);
}

TEST_F(FavourTest, FiftyAtMostAreGivenAtOnceAndNoneBeyondTheLastLevel)
{
    hold(60);
    const jianghu::Given given = ask(jianghu::send{s_hero, {}, jianghu::send::All});
    EXPECT_EQ(given.hits[1], 50);
    EXPECT_EQ(given.presents.at(0).count, 10);
    hold(20'000);
    // Each request gives fifty at most, so it takes several to get to the last level.
    while (ask(jianghu::send{s_hero, {}, jianghu::send::All}).hero.level < FavourRules::highest()) { }
    EXPECT_EQ(refusal(jianghu::send{s_hero, s_knot}), Error::BadMessage);
}

TEST_F(FavourTest, NobodyGetsWhatIsNotThere)
{
    EXPECT_EQ(refusal(jianghu::send{s_hero, {}, jianghu::send::All}), 2100003);
    hold(1);
    // In turn: two cards he hasn't met, an item he doesn't hold, no item at all, and another that
    // isn't in the bag.
    for (const jianghu::send& message :
        {jianghu::send{102, s_knot}, {1, s_knot}, {s_hero, 4901}, {s_hero, {}}, {s_hero, 4011}})
        EXPECT_EQ(refusal(message), Error::BadMessage);
}
