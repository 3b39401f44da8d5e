#include "server/game/Exchange.h"

#include "network/messages/arena.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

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
    const int before = int(offered(s_pills)->had);
    const exchange::Exchanged sold = ask(exchange::exchange{.id = s_pills, .num = 3});
    EXPECT_EQ(sold.goods.left, 7);
    EXPECT_EQ(sold.goods.had, before + 30);
    EXPECT_EQ(sold.money, 800);
    struct Case {
        exchange::exchange message;
        int code;
    };
    for (const Case& c : std::initializer_list<Case>{{{.id = s_pills, .num = 8}, 1603},
             {{.id = s_pills, .num = 0}, Error::BadMessage}, {{.id = s_pills, .num = -1}, Error::BadMessage},
             {{.id = 999}, Error::BadMessage},
             {{.id = s_pills, .shopType = PrestigeShop::Tower}, Error::BadMessage},
             {{.id = s_pills, .shopType = PrestigeShop(7)}, Error::BadMessage}, {{.id = s_hero}, 1600},
             {{.id = 10, .num = 2}, 1601}})
        EXPECT_EQ(refusal(c.message), c.code) << Message::request(c.message).write();
    EXPECT_EQ(ask(exchange::getData()).money, 800);
    ask(exchange::exchange{.id = s_pills, .num = 7});
    EXPECT_EQ(offered(s_pills)->left, 0);
    Clock::pass(24h);
    EXPECT_EQ(offered(s_pills)->left, 10);
}

TEST_F(ExchangeTest, WhatIsSoldOnceIsGoneAndAFullBagCostsNothing)
{
    have(60, 100'000);
    server->change(
        player, [](Role& role) { give(role, {.id = Money::gold, .num = 100}), fill(role, BAG_TYPE::wuxue); });
    const exchange::Exchanged full = ask(exchange::exchange{.id = s_book});
    EXPECT_EQ(full.fullBags.at(0).type, BAG_TYPE::wuxue);
    EXPECT_EQ(full.money, 100'000);
    EXPECT_EQ(full.goods.left, 1);

    const int64_t had = offered(s_hero)->had;
    EXPECT_EQ(ask(exchange::exchange{.id = s_hero}).goods.had, had + 1);
    ask(extendBag{int(BAG_TYPE::wuxue)});
    EXPECT_EQ(ask(exchange::exchange{.id = s_book}).goods.left, 0);
    EXPECT_FALSE(offered(s_book));
}
