/*
 * Tests the exchange from two sides: the first two cases send messages and read the answers, the
 * last calls trade() itself with a bargain of its own. Each case goes on from what it has bought
 * before, so later numbers follow from earlier purchases.
 */
#include "server/game/Exchange.h"

#include "network/messages/arena.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

using namespace std::chrono_literals;

namespace {

constexpr int s_pills = 9, s_hero = 8, s_book = 1;  // Rows of the arena's goods: ten a day, one a day, one.

struct ExchangeTest : ServerTest {
    ExchangeTest() { player = server->enter("摆渡人"); }

    void have(int level, int prestige)
    {
        server->change(player, [&](Role& role) {
            role.get<Profile>().level = level;
            give(role, {.id = Money::prestige, .num = prestige});
        });
    }
    // Empty when the goods aren't in the list at all, which is something else than being listed
    // with 0 left.
    std::optional<exchange::Left> offered(int goods, std::optional<PrestigeShop> shop = {})
    {
        for (const exchange::Left& left : ask(exchange::getData{shop}).goods)
            if (left.id == goods)
                return left;
        return {};
    }
};

}

TEST_F(ExchangeTest, SellsUpToTheLimitOfItsDayAndNothingThatCannotBePaid)
{
    have(20, 1100);
    EXPECT_EQ(ask(exchange::getData()).goods.at(0).id, s_pills) << "the first that he may have";
    const int before = int(offered(s_pills)->had);
    const exchange::Exchanged sold = ask(exchange::exchange{.id = s_pills, .num = 3});
    // Three of the ten are gone. Each exchange gives 10 pills for 100, hence 30 more of them and
    // 1100 - 300 = 800 in money.
    EXPECT_EQ(sold.goods.left, 7);
    EXPECT_EQ(sold.goods.had, before + 30);
    EXPECT_EQ(sold.money, 800);
    struct Case {
        exchange::exchange message;
        int code;
    };
    // One wrong thing at a time: 8 where 7 are left, numbers below 1, goods that aren't there, a
    // wrong shop, and a hero for whom level 20 is too low.
    for (const Case& c : std::initializer_list<Case>{{{.id = s_pills, .num = 8}, 1603},
             {{.id = s_pills, .num = 0}, Error::BadMessage}, {{.id = s_pills, .num = -1}, Error::BadMessage},
             {{.id = 999}, Error::BadMessage},
             {{.id = s_pills, .shopType = PrestigeShop::Tower}, Error::BadMessage},
             {{.id = s_pills, .shopType = PrestigeShop(7)}, Error::BadMessage}, {{.id = s_hero}, 1600},
             {{.id = 10, .num = 2}, 1601}})
        EXPECT_EQ(refusal(c.message), c.code) << Message::request(c.message).write();
    // None of the refusals has cost anything.
    EXPECT_EQ(ask(exchange::getData()).money, 800);
    // Exactly the 7 that are left, so the limit itself may be reached; they cost 700 of the 800.
    ask(exchange::exchange{.id = s_pills, .num = 7});
    EXPECT_EQ(offered(s_pills)->left, 0);
    // A whole day later it is another date, and the daily count starts from 0.
    Clock::pass(24h);
    EXPECT_EQ(offered(s_pills)->left, 10);
}

TEST_F(ExchangeTest, WhatIsSoldOnceIsGoneAndAFullBagCostsNothing)
{
    have(60, 100'000);
    server->change(
        player, [](Role& role) { give(role, {.id = Money::gold, .num = 100}), fill(role, BAG_TYPE::wuxue); });
    // The answer is no refusal: it names the full bag, and both the money and the limit stay as
    // they were.
    const exchange::Exchanged full = ask(exchange::exchange{.id = s_book});
    EXPECT_EQ(full.fullBags.at(0).type, BAG_TYPE::wuxue);
    EXPECT_EQ(full.money, 100'000);
    EXPECT_EQ(full.goods.left, 1);

    // A full bag of books doesn't hinder buying a hero.
    const int64_t had = offered(s_hero)->had;
    EXPECT_EQ(ask(exchange::exchange{.id = s_hero}).goods.had, had + 1);
    ask(extendBag{int(BAG_TYPE::wuxue)});
    EXPECT_EQ(ask(exchange::exchange{.id = s_book}).goods.left, 0);
    // What had its one sale for good leaves the list, while the pills with 0 left for the day
    // stayed in it.
    EXPECT_FALSE(offered(s_book));
}

TEST_F(ExchangeTest, PartsAreNeitherWornNorLockedAndTheLeastTrainedGoesFirst)
{
    constexpr int blade = 1303, hero = 601;
    // No price is set, so the parts are all that it costs.
    const Bargain bargain{.shop = "smith",
        .thing = {.id = Money::silver, .num = 5},
        .parts = {{ITEM_TYPE::xiake, hero, 1}, {ITEM_TYPE::zhuangbei, blade, 1}}};
    server->change(player, [&](Role& role) {
        // The one with a baptized entry must outlast the one of level 2, since training weighs
        // more than level.
        const auto worn = add<Equipments>(role, {.item = blade}),
                   dear = add<Equipments>(role, {.item = blade, .baptized = {{22, 7}}}),
                   low = add<Equipments>(role, {.item = blade, .level = 2});
        const auto locked = add<Heroes>(role, {.card = hero, .locked = true}),
                   free = add<Heroes>(role, {.card = hero, .level = 5});
        role.get<Team>().at(1).worn[Team::FirstEquipment + 1] = worn;
        // Three blades less the worn one; of the two heroes only the unlocked one remains.
        EXPECT_EQ(spare(role, bargain.parts[1]), 2);
        EXPECT_EQ(spare(role, bargain.parts[0]), 1);
        // Two exchanges need two heroes and one is spare. Heroes come first among the parts, so it
        // fails before anything is removed.
        EXPECT_ANY_THROW(trade(role, bargain, 2));
        EXPECT_TRUE(owns<Heroes>(role, free));

        const int64_t silver = held(role, Money::silver);
        trade(role, bargain, 1);
        EXPECT_EQ(held(role, Money::silver), silver + 5);
        EXPECT_FALSE(owns<Equipments>(role, low));
        EXPECT_FALSE(owns<Heroes>(role, free));
        EXPECT_TRUE(
            owns<Equipments>(role, dear) && owns<Equipments>(role, worn) && owns<Heroes>(role, locked));
    });
}
