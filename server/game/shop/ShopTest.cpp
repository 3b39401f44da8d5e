/*
 * Checks the rising price by itself, then the odds of the draws, then purchases, packs and draws
 * as a player's messages reach the server. The tests with a server share a player of level 30 with
 * vip 4 and 1000 gold, so the gold expected below counts down from there.
 */
#include "data/data_card_card.h"
#include "network/messages/iap.h"
#include "rules/RecruitRules.h"
#include "rules/RisingPrice.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"
#include "server/game/shop/Recruits.h"

using namespace std::chrono_literals;

namespace {

constexpr int s_bun = 9;  // Its good: 20 gold, 10 more each time, eight times.

struct ShopServerTest : ServerTest {
    ShopServerTest()
    {
        player = server->enter("摆渡人", [](Role& role) {
            role.get<Profile>().level = 30;
            role.get<Profile>().vip = 4;  // Five buns a day.
            role.get<Purse>().gold = 1000;
        });
    }
    buy order(int count, int64_t coin) { return {s_bun, count, 1, coin}; }
};

}

TEST(RisingPriceTest, SeveralCostWhatTheyWouldCostOneByOne)
{
    const RisingPrice price{.first = 10, .rise = 5, .rises = 3};
    // 10, 15, 20, then 25 twice, as the price stops after three rises: 95. With two bought before,
    // 20 and three times 25 make the same.
    EXPECT_EQ(price.ofNext(5, 0), 95);
    EXPECT_EQ(price.ofNext(4, 2), 95);
    for (int bought = 0; bought < 6; bought++) {
        int64_t sum = 0;
        for (int count = 1; count < 8; count++) {
            sum += price.after(bought + count - 1);
            EXPECT_EQ(price.ofNext(count, bought), sum) << count << " after " << bought;
        }
    }
}

TEST(RecruitsTest, ChanceFallsAsThePreviewTellsAndSomeDrawsAreSure)
{
    Dice dice(7);
    const auto starOf = [&](Recruiting kind, int drawn) {
        return table<data_card_card>()[recruit(kind, drawn, dice)].star[0];
    };
    EXPECT_EQ(starOf(Recruiting::Small, 0), 4);
    // Zero is the first draw; the others end a cycle of ten. Twenty repeats each make it unlikely
    // that five stars come by luck.
    for (const int sure : {0, 9, 19, 109})
        for (int i = 0; i < 20; i++)
            EXPECT_EQ(starOf(Recruiting::Great, sure), 5) << sure;
    EXPECT_EQ(untilSure(1), 8);
    EXPECT_EQ(untilSure(10), 9);

    for (const Recruiting kind : {Recruiting::Token, Recruiting::Small, Recruiting::Great}) {
        constexpr int draws = 10'000;
        std::map<int, int> stars;
        // One earlier draw is neither the first nor the end of a cycle, so the bare chances
        // decide.
        for (int i = 0; i < draws; i++)
            stars[starOf(kind, 1)]++;
        double all = 0;
        for (const auto& [star, chance] : rules<RecruitRules::Chances>().of(kind)) {
            // Over 10,000 draws the standard deviation of a share is at most 0.005, so the margin
            // is three of them or more.
            EXPECT_NEAR(double(stars[star]) / draws, chance, 0.015) << int(kind) << ", " << star << " stars";
            all += chance;
        }
        EXPECT_NEAR(all, 1, 1e-9);
    }
}

TEST_F(ShopServerTest, PricesRiseUntilTheNextDayAndOnlyTheShownOneIsCharged)
{
    // Five are allowed, but they cost 200.
    EXPECT_EQ(refusal(order(5, 100)), 400007);
    EXPECT_EQ(refusal(order(0, 0)), Error::BadMessage);
    EXPECT_EQ(refusal(order(-3, -30)), Error::BadMessage);
    // The sum is right for six, 20 up to 70, so it is the limit of five that refuses.
    EXPECT_EQ(refusal(order(6, 270)), 400008);
    const GoodsBought bought = ask(order(5, 200));  // 20, 30, 40, 50, 60.
    EXPECT_EQ(bought.gold, 800);
    EXPECT_EQ(bought.state.cnt, 0);
    EXPECT_EQ(bought.state.hadCnt, 5);
    EXPECT_EQ(refusal(order(1, 70)), 400008);
    Clock::pass(24h);
    EXPECT_EQ(ask(getShopList()).states[s_bun].hadBuy, 0);
    EXPECT_EQ(ask(order(1, 20)).gold, 780);
}

TEST_F(ShopServerTest, APackIsBoughtOnceAndNoneAboveTheOwnLevel)
{
    EXPECT_EQ(refusal(vipLibao::getReward{5}), 1900003);
    EXPECT_EQ(ask(vipLibao::getReward{4}).gold, 702);
    EXPECT_EQ(refusal(vipLibao::getReward{4}), Error::BadMessage);
    EXPECT_EQ(refusal(vipLibao::getReward{13}), Error::BadMessage);  // Nobody sells it.
    restart();
    EXPECT_EQ(ask(vipLibao::getData()).getLevelGiftAry, std::vector{4});
}

TEST_F(ShopServerTest, TheFirstDrawBringsSomebodyNew)
{
    std::vector<int> others = heroesOf(Recruiting::Small, 4);
    const int newcomer = others.back();
    others.pop_back();
    // With all but one in the album, the newcomer is the sole card left once the met ones are
    // erased.
    server->change(player, [&](Role& role) { role.get<Album>().heroes = others; });
    EXPECT_EQ(ask(recrute{Recruiting::Small}).heroes.at(0).id, newcomer);
}

TEST_F(ShopServerTest, OnlyWhatTheShopOffersIsDrawn)
{
    // Kinds 0 and 4 lie outside the range, kinds 1 and 2 come singly, and kind 3 comes once or ten
    // times.
    for (const auto& [kind, count] : {std::pair{0, 1}, {4, 1}, {1, 10}, {2, 10}, {3, 2}, {3, 0}, {3, -10}})
        EXPECT_EQ(refusal(recrute{Recruiting(kind), count}), Error::BadMessage) << kind << ", " << count;
    EXPECT_EQ(refusal(recrute{Recruiting::Token}), 400006);
    EXPECT_EQ(refusal(recrute{Recruiting::Great, 10}), 100004);
}
