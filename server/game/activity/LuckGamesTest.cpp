/*
 * Tests three games of chance, the limited heroes, the lucky pool and the treasure hunt, by
 * sending a player's requests to a running server. For the odds, the prizes that the games' own
 * functions list go to expectOdds together with a request and a way to read its reply. The other
 * tests follow gold, points and luck step by step. The fixture opens the events in the server
 * settings before the player enters, and moving the clock past midnight ends a run, after which
 * unclaimed rewards wait in the reward centre.
 */
#include "network/messages/activity/limitedHero.h"
#include "network/messages/activity/luckyPool.h"
#include "network/messages/activity/treasureHunt.h"
#include "network/messages/gift.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/LuckTest.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/LimitedHero.h"
#include "server/game/activity/LuckyPool.h"
#include "server/game/activity/Scores.h"
#include "server/game/activity/TreasureHunt.h"

using namespace std::chrono_literals;

namespace {

struct LuckGamesTest : ServerTest {
    LuckGamesTest()
    {
        open(true);  // Days of waiting for them would be days of everybody's life.
        player = server->enter("捞月人", [](Role& role) {
            role.get<Profile>().level = 60;
            role.get<Purse>().gold = 100'000;
        });
    }
    void open(bool isOpen)  // From midnight to midnight.
    {
        server->change([isOpen](ServerSettings& settings) {
            for (const char* event : {"limitedHero", "luckyPool", "treasureHunt"})
                settings.open[event] = isOpen;
        });
    }
    int64_t gold()
    {
        int64_t gold = 0;
        server->change(player, [&](Role& role) { gold = role.get<Purse>().gold; });
        return gold;
    }
    int64_t waiting(Owed kind)
    {
        // Asks the server afresh at each call, so a test can see whether another day has added a
        // record of the same kind.
        return std::ranges::count(
            ask(rewardCenter::getInfo()).records, int(kind), &rewardCenter::Waiting::Record::kind);
    }
};

}

TEST_F(LuckGamesTest, DrawsBringWhatTheirOddsSay)
{
    expectOdds(
        *server, player, limitedPrizes(Days::today()), drawLimitHero(), [](const LimitedHeroDrawn& drawn) {
            // The reply tells the hero's id, from which the triple is rebuilt in the form that the
            // prizes have.
            return std::vector{RewardTriple{ITEM_TYPE::xiake, drawn.hero.id}};
        });
}

TEST_F(LuckGamesTest, HuntsBringWhatTheirOddsSay)
{
    // The two ends of the range of wishes.
    for (const int wish : {1, 4}) {
        const auto prizes = huntPrizes(wish);
        // The copy into plain prizes drops the place on the wheel, which is no part of the odds.
        expectOdds(*server, player, std::vector<Prize>(prizes.begin(), prizes.end()),
            tanbaoSystem::startFind{10, wish}, [](const tanbaoSystem::Found& found) { return found.things; });
    }
}

TEST_F(LuckGamesTest, RingsBringWhatTheirOddsSay)
{
    server->change(player, [](Role& role) {  // One of them counts.
        gatherLuck(role, Recruiting::Great, 10);
        gatherLuckOfPets(role, 10);
    });
    for (const int ring : {LuckyPool::Common, LuckyPool::Super})
        expectOdds(*server, player, luckyPrizes(ring), luckGetItem{ring},
            [](const LuckyPrize& prize) { return prize.things; });
}

TEST_F(LuckGamesTest, FullLuckBringsTheFeaturedHero)
{
    const int featured = ask(getLimitInitData()).offer.heroes[0];
    // The first draw is free and leaves nine to go. With the eight and the last one below that
    // makes ten: at 10 points each they give 100, and nine at 280 gold cost 2,520, which leaves
    // 97,480.
    EXPECT_EQ(ask(drawLimitHero{1}).untilSure, 9);
    EXPECT_EQ(refusal(drawLimitHero{1}), 2800002) << "one is free";
    for (int i = 0; i < 8; i++)
        ask(drawLimitHero());
    const auto last = ask(drawLimitHero());
    EXPECT_EQ(last.luck, last.mostLuck);
    EXPECT_EQ(last.points, 100);
    EXPECT_EQ(gold(), 100'000 - 9 * 280);

    // Even the sure hero needs a free place. The refused draw must leave gold and luck alone, or
    // the draw after extend wouldn't be sure any more.
    server->change(player, [](Role& role) {
        while (fullBags(role, {BAG_TYPE::xiake}).empty())
            give(role, {ITEM_TYPE::xiake, 401});
    });
    EXPECT_NE(refusal(drawLimitHero()), 0);
    EXPECT_EQ(gold(), 100'000 - 9 * 280) << "nothing was drawn";
    server->change(player, [](Role& role) { extend(role, BAG_TYPE::xiake); });
    // The ten draws have filled the luck, so this one brings the featured hero whatever the odds,
    // and the luck starts again at 0.
    const auto sure = ask(drawLimitHero());
    EXPECT_EQ(sure.hero.id, featured);
    EXPECT_EQ(sure.luck, 0);
}

TEST_F(LuckGamesTest, WhatWasWonByTheEndWaitsOnceInTheRewardCentre)
{
    // Enough for the first rank and for each chest, which the count of waiting chests below relies
    // on.
    server->change(player, [](Role& role) { score(role, "limitedHero", 5000); });
    const auto before = ask(getLimitInitData());
    EXPECT_EQ(before.rank, 1);
    EXPECT_EQ(before.best.at(0).name, "捞月人");
    ask(formation::openBoxReq{0});
    EXPECT_EQ(refusal(formation::openBoxReq{0}), 2800002);
    EXPECT_EQ(refusal(formation::openBoxReq{-1}), Error::BadMessage);

    // Each midnight ends a run. The first sends the rank's reward and the chests to the reward
    // centre, except the chest opened above. The second finds the player without points and must
    // add nothing, so both rounds expect the same counts.
    for (int day = 0; day < 2; day++) {
        Clock::pass(24h);
        EXPECT_EQ(ask(getLimitInitData()).points, 0);
        EXPECT_EQ(waiting(Owed::LimitedHeroRank), 1);
        EXPECT_EQ(waiting(Owed::LimitedHeroPoints), int64_t(before.offer.chests.size()) - 1);
    }
    open(false);
    EXPECT_EQ(refusal(getLimitInitData()), 2800006);
}

TEST_F(LuckGamesTest, OthersDrawTooAndThePoolRewardsWhoGatheredMost)
{
    // The others need some hours of the run to gather in; the ranking of more than twenty below
    // depends on it.
    while (Days::hour() < 13)
        Clock::pass(1h);
    auto pool = ask(luckInfo());
    // Which source this run wants is asked of the server, and both branches end at 1,000 points:
    // 100 summonings at 10 each, or ten hirings by request for 100 and ninety gathered directly
    // for 900. While pets count, hiring has to return 0.
    if (pool.source == LuckyPool::Pets) {
        server->change(player, [](Role& role) {
            EXPECT_EQ(gatherLuck(role, Recruiting::Great, 10), 0);
            EXPECT_EQ(gatherLuckOfPets(role, 100), 1000);
        });
    } else {
        EXPECT_EQ(ask(recrute{Recruiting::Great, 10}).points, 100);
        server->change(player, [](Role& role) { gatherLuck(role, Recruiting::Great, 90); });
    }
    const auto ranks = ask(luckRank());
    EXPECT_EQ(ranks.rank, 1);
    EXPECT_GT(ranks.best.size(), 20u) << "the others gather as well";

    const LuckyPrize won = ask(luckGetItem{LuckyPool::Super});
    // A draw from the super ring takes 100 of the 1,000. The prizes list the common ring first and
    // places count from 1, so place 1 of the super ring stands at index ringSize.
    EXPECT_EQ(won.points, 900);
    EXPECT_EQ(won.things.at(0).id, ask(luckInfo()).prizes[LuckyPool::ringSize + size_t(won.place) - 1].id);
    EXPECT_EQ(refusal(luckGetItem{3}), Error::BadMessage);

    Clock::pass(24h);
    EXPECT_EQ(waiting(Owed::LuckyPoolRank), 1);
}

TEST_F(LuckGamesTest, AHuntTakesFreeTriesFirstAndItsPointsBuyGoodsWhileThereAreSome)
{
    const auto wheel = ask(tanbaoSystem::getBaseInfo());
    ASSERT_EQ(wheel.state.free, 2);
    const auto found = ask(tanbaoSystem::startFind{10, 1});
    // Two of the ten tries are free, so eight are paid; all ten bring their 10 points.
    EXPECT_EQ(gold(), 100'000 - 8 * wheel.event.price);
    EXPECT_EQ(found.points, 100);
    // A negative number of tries, then the wishes just outside 1 to 4.
    for (const tanbaoSystem::startFind& odd :
        {tanbaoSystem::startFind{-10, 1}, tanbaoSystem::startFind{10, 0}, tanbaoSystem::startFind{1, 5}})
        EXPECT_EQ(refusal(odd), Error::BadMessage);

    // The request counts wishes from 1, so the index is raised by one.
    const int trueQi = int(std::ranges::find(wheel.event.wishes, 6409) - wheel.event.wishes.begin()) + 1;
    server->change(player, [](Role& role) {
        fill(role, BAG_TYPE::zhenqi);
        extend(role, BAG_TYPE::zhenqi);  // Room for some.
    });
    // All ten finds could be the wished thing, so there has to be room for ten before the hunt
    // begins. A single one fits into what extend has added.
    EXPECT_FALSE(ask(tanbaoSystem::startFind{10, trueQi}).fullBags.empty()) << "ten may come";
    EXPECT_TRUE(ask(tanbaoSystem::startFind{1, trueQi}).fullBags.empty());

    server->change(player, [](Role& role) { give(role, {.id = Money::treasurePoints, .num = 5000}); });
    const BlackMarket market = ask(blackShopEnter());
    const BlackMarket::Good& good = market.goods.at(0);
    EXPECT_NE(refusal(buyBlackShopGoods{good.id, good.most + 1}), 0);
    EXPECT_NE(refusal(buyBlackShopGoods{good.id, -1}), 0);
    const auto bought = ask(buyBlackShopGoods{good.id, 2});
    // 5,110 is 100 from the first hunt, 10 from the single try and the 5,000 given. The hunt that
    // met a full bag brought no points.
    EXPECT_EQ(bought.points, 5110 - 2 * good.price);
    EXPECT_EQ(bought.left, good.left - 2);
    EXPECT_EQ(bought.bought, 2);
    // Places count from 1 here too. Entering again shows that the purchase was kept and not just
    // told in the reply.
    EXPECT_EQ(ask(blackShopEnter()).goods.at(size_t(bought.place - 1)).bought, 2);
}
