/*
 * Tests the messages about orbs against a running test server: gathering, calling a master,
 * conversion, exchange and feeding. Each test starts with a player of level 60 who has 120 gold
 * and 1'000'000 silver. change() works on his role directly to set up a case, while ask() and
 * refusal() send messages as a player would. Where dice decide, the tests repeat the draw and
 * check what must hold for every outcome, or set the dice with roll().
 */
#include "server/game/yuan/TrueQi.h"
#include "data/data_item_item.h"
#include "rules/GatheringRules.h"
#include "rules/OrbRules.h"
#include "rules/Strength.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_pill = 56;
constexpr int s_white = 6004, s_green = 6104, s_purple = 6304, s_feeds = 6003;  // White feeds only.

struct TrueQiTest : ServerTest {
    TrueQiTest()
    {
        player = server->enter("聚气人", [](Role& role) {
            role.get<Profile>().level = 60;
            role.get<Purse>() = {.gold = 120, .silver = 1'000'000};
        });
    }
    void change(const std::function<void(Role&)>& how) { server->change(player, how); }
    // Fills the bag until just so many places are free: if it has room for 50 and holds none,
    // leaveRoom(9) gives 41 orbs. More places than are free now can't be asked for, as the number
    // to give would be negative.
    void leaveRoom(int places)
    {
        change([places](Role& role) {
            const auto bag = look(role, BAG_TYPE::zhenqi);
            give(role, {ITEM_TYPE::zhenqi, s_feeds, bag.room - bag.held - places});
        });
    }
    // What these messages can take or give, in one value, so that a single comparison shows
    // whether a refusal left everything as it was.
    struct State {
        int64_t silver, gold;
        size_t orbs;
        int exp;
        bool operator==(const State&) const = default;
    };
    State state()
    {
        State state{};
        change([&state](Role& role) {
            state = {role.get<Purse>().silver, role.get<Purse>().gold, role.get<Orbs>().all.size(),
                role.get<TrueQi>().convertExp};
        });
        return state;
    }
};

}

TEST_F(TrueQiTest, WhatHasNoRoomOrCantBePaidIsNeitherDrawnNorPaid)
{
    using spirit::start, spirit::converts, spirit::resolves;
    // An orb costs 1000 of this, so it would buy 12. Of the requests below, 10 fails only for want
    // of room, and 13 for want of experience.
    change([](Role& role) { role.get<TrueQi>().convertExp = 12'000; });
    // One place too few for ten at once, and for a conversion, which draws ten as well.
    leaveRoom(9);
    const State before = state();
    EXPECT_EQ(refusal(start{start::TenTimes}), 2300011);
    EXPECT_EQ(refusal(converts{"4,5"}), 2300011);
    EXPECT_EQ(refusal(resolves{10}), 2300010);
    EXPECT_EQ(refusal(resolves{13}), 2300013);
    EXPECT_EQ(refusal(resolves{-1}), Error::BadMessage);
    EXPECT_EQ(refusal(start{2}), Error::BadMessage);
    EXPECT_EQ(refusal(converts{""}), 2300014);
    EXPECT_EQ(refusal(converts{"1,4,5"}), Error::BadMessage);
    EXPECT_EQ(state(), before);

    EXPECT_EQ(ask(resolves{9}).orbs.size(), 9u);
    // The nine bought orbs have filled the bag, so even a single one is refused now.
    EXPECT_EQ(refusal(start{start::Once}), 2300010);
    // With the bag empty again, silver is the only thing left that can be lacking.
    change([](Role& role) {
        role.get<Orbs>().all.clear();
        role.get<Purse>().silver = 3999;
    });
    EXPECT_EQ(refusal(start{start::Once}), 1407);
    EXPECT_EQ(refusal(start{start::TenTimes}), 1407);
    // 9 of the 12 thousand went into the orbs that were bought, and 3000 remain; the refused
    // gatherings took no silver.
    EXPECT_EQ(state(), (State{3999, 120, 0, 3000}));
}

TEST_F(TrueQiTest, EachMasterYieldsHisQualitiesAndMakesWayForTheNextOrTheFirst)
{
    change([](Role& role) { role.get<Purse>().silver = 100'000'000; });
    std::set<int> seen;
    int master = ask(spirit::start()).collector;
    for (int i = 0; i < 80; i++) {
        const spirit::Gathered reply = ask(spirit::start{spirit::start::Once});
        // The two qualities of masters 1 to 5, in order; master 4, for one, yields 3 or 4.
        constexpr std::array<std::pair<int, int>, 5> qualities{{{1, 2}, {2, 3}, {2, 3}, {3, 4}, {4, 5}}};
        // The orb comes from the master told by the reply before this one, so master may change
        // only after the checks.
        const auto [good, better] = qualities.at(size_t(master) - 1);
        EXPECT_TRUE(reply.orbs.at(0).quality == good || reply.orbs.at(0).quality == better);
        EXPECT_TRUE(reply.collector == 1 || reply.collector == master + 1);
        seen.insert(master = reply.collector);
        // Emptied in each round, or the bag could fill up before the 80 draws are done.
        change([](Role& role) { role.get<Orbs>().all.clear(); });
    }
    EXPECT_GE(seen.size(), 3u);
}

TEST_F(TrueQiTest, TheFirstOrbOfAllMakesItsWearerStronger)
{
    for (int i = 0; i < 30; i++)
        change([](Role& role) {
            // The mark is taken back each time, so that every one of the 30 draws counts as a
            // first one.
            role.get<TrueQi>().hasGathered = false;
            const int orb = drawOrb(role, 1);
            EXPECT_GT(powerOf({.attributes = OrbRules::attributes(orb, 0)}), 0) << orb;
        });
}

TEST_F(TrueQiTest, TenAtOnceHaveTheMasterWhosePriceTheyPay)
{
    constexpr int s_third = 3;
    for (int i = 0; i < 40; i++) {
        change([](Role& role) {
            // Just enough for one round of ten, so a higher price would show as a refusal.
            role.get<Purse>().silver = GatheringRules::priceOfTen();
            role.get<TrueQi>().master = 1;
            role.get<Orbs>().all.clear();
        });
        EXPECT_EQ(GatheringRules::priceOfTen(), GatheringRules::tenTimes * GatheringRules::price(s_third));
        // Odd rounds gather and even ones convert, since both draw their ten in the same way.
        const int collector = i % 2 ? ask(spirit::start{spirit::start::TenTimes}).collector
                                    : ask(spirit::converts{"4,5"}).collector;
        // A failed roll on the last draw leaves master 2, and a lucky one leaves somebody higher.
        EXPECT_GE(collector, s_third - 1);
    }
}

TEST_F(TrueQiTest, AGreatMasterComesForAPillThenForGoldAndIsntCalledTwice)
{
    change([](Role& role) { give(role, {ITEM_TYPE::daoju, s_pill, 1}); });
    const spirit::MasterCalled first = ask(spirit::nbstart());
    // The pill pays, so all 120 gold are still there and no pill is.
    EXPECT_EQ(std::tuple(first.collector, first.gold, first.pills), std::tuple(4, 120, 0));
    EXPECT_EQ(refusal(spirit::nbstart()), 2300012);
    // Somebody beyond the called master is refused too, not just the same one.
    change([](Role& role) { role.get<TrueQi>().master = 5; });
    EXPECT_EQ(refusal(spirit::nbstart()), 2300012);
    change([](Role& role) { role.get<TrueQi>().master = 2; });
    // No pill is left, so this call costs 50 of the 120 gold.
    EXPECT_EQ(ask(spirit::nbstart()).gold, 70);
}

TEST_F(TrueQiTest, ConversionKeepsTheChosenQualitiesAndMakesTheRestExperience)
{
    change([](Role& role) { role.get<TrueQi>().master = 5; });
    server->roll(7);
    const spirit::Converted reply = ask(spirit::converts{"4,5"});
    EXPECT_EQ(reply.orbs.kept.size() + reply.orbs.spent.size(), 10u);
    EXPECT_FALSE(reply.orbs.kept.empty());
    int exp = 0;
    for (const auto& spent : reply.orbs.spent) {
        EXPECT_LT(table<data_item_item>()[spent.resId].quality, 4);
        // Each orb that isn't kept has to bring as much experience as its price in the item table.
        exp += table<data_item_item>()[spent.resId].price;
    }
    EXPECT_EQ(reply.exp, exp);
    // Ten draws at 12'000 silver each make 120'000, and only the kept orbs lie in the bag.
    EXPECT_EQ(state(), (State{1'000'000 - 120'000, 120, reply.orbs.kept.size(), exp}));
    EXPECT_EQ(ask(spirit::list()).convertExp, exp);
}

TEST_F(TrueQiTest, AnOrbTakesInOnlyWhatIsFreeAndNoBetterThanItself)
{
    ObjectId eater = 0, white = 0, better = 0, worn = 0, feeds = 0, full = 0, foreign = 0;
    change([&](Role& role) {
        eater = add<Orbs>(role, {.item = s_green, .exp = 20});
        white = add<Orbs>(role, {.item = s_white, .level = 2, .exp = 5});
        better = add<Orbs>(role, {.item = s_purple});
        worn = add<Orbs>(role, {.item = s_white});
        feeds = add<Orbs>(role, {.item = s_feeds});
        full = add<Orbs>(role, {.item = s_green, .level = 40});
        // Worn by the first of the team, which alone makes this white orb unfit as food.
        role.get<Team>().at(1).worn[Team::FirstOrb] = worn;
    });
    server->enter("路人", [&](Role& role) { foreign = add<Orbs>(role, {.item = s_white}); });
    // In order: no food, the eater itself, one orb named twice, a better one, a worn one, one of
    // another player, another player's as the eater, and an eater that can only be food.
    for (const spirit::upgrade& message :
        {spirit::upgrade{eater, {}}, {eater, {eater}}, {eater, {white, white}}, {eater, {better}},
            {eater, {worn}}, {eater, {foreign}}, {foreign, {white}}, {feeds, {white}}})
        EXPECT_EQ(refusal(message), Error::BadMessage);
    EXPECT_EQ(refusal(spirit::upgrade{full, {white}}), 2300016);

    // 20 + (50 + 220 + 5) + 150 = 445: 120 for the first level, 250 for the second.
    const SpiritRecord grown = ask(spirit::upgrade{eater, {white, feeds}}).orb;
    // Two levels take 370 of the 445, and 75 stay as experience towards the third.
    EXPECT_EQ(std::pair(grown.level, grown.curExp), std::pair(2, 75));
    EXPECT_EQ(refusal(spirit::upgrade{eater, {white}}), Error::BadMessage);  // It is gone.
}
