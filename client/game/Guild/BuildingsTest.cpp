/*
 * Plays the guild's hall, shop, workshop, welfare and events against the local server. Some steps
 * tap through the real screens, others put a question straight to the server with ask() or
 * refusal(), and the results are read from the server's own records. Many tests lose, hold back or
 * refuse an answer on purpose, to show that work is paid for and rewarded once whatever the game
 * hears of it. The expected sums count from the purse, funds and levels that the fixture sets.
 */
#include "network/messages/union/buildings.h"
#include "engine/Clock.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildSample.h"
#include "game/Guild/GuildScene.h"
#include "game/PlayerTest.h"
#include "network/messages/union/welfare.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Buildings.h"
#include "server/game/union/Gathering.h"

namespace {

using enum GUILD_JOB_TYPE;
using enum GUILD_BUILD_TYPE;

struct GuildBuildingsTest : PlayerTest {
    GuildBuildingsTest()
    {
        // Goes through become() so that the game knows the new state before a test opens its first
        // screen.
        become([](Role& role) {
            putIntoGuild(role, leader);
            role.get<Purse>() = {.gold = 1000, .silver = 50'000};
            GuildRecord& guild = *findGuild(role);
            // Replaces the levels as a whole, so what a building had before is gone. The hall at 2
            // and the shop at 0 leave room to raise the shop twice before the hall stops it.
            guild.levels = {{dadian, 2}, {zuofang, 1}, {shop, 0}};
            guild.funds = 40'000;
        });
    }
    // Works on the server behind the game's back: an open screen keeps its old figures until it
    // next hears an answer. Tests use this to play another officer.
    void change(const std::function<void(Role&)>& work) { server.change(visitor, work); }
    int64_t funds()
    {
        return look([](Role& role) { return findGuild(role)->funds; });
    }
    int64_t has(int money)
    {
        return look([money](Role& role) { return held(role, money); });
    }
    int guild()
    {
        return look([](Role& role) { return findGuild(role)->id; });
    }
    // A failed ASSERT in here ends this helper, not the test that called it; the test then goes on
    // and fails at its next steps.
    void enter(GAME_STATE state, std::string_view text)
    {
        ChangeState(game, state);
        ASSERT_TRUE(player.waitFor(text));
    }
};

}

TEST_F(GuildBuildingsTest, WhoGivesDoesSoOnceADayWhateverBecomesOfTheAnswer)
{
    enter(GAME_STATE::STATE_GUILD_DADIAN, "@TodayTRTime");
    const int64_t before = has(Money::guildContribution);
    // The server takes the gift, but the game doesn't hear so and has to find out by itself.
    server.lose<Guild::unionDonate>();
    tapBeside("消耗20000", "contribute_btn");
    // 50'000 less 20'000 leaves 30'000 silver. The bound is loose because a mission's reward may
    // come on top.
    EXPECT_TRUE(
        comes([this] { return waiting == 0 && game.player.m_silver < 40'000; }));  // A mission pays some.
    // The second tap must not send anything: the count of received gifts stays at 1 below.
    tapBeside("消耗20000", "contribute_btn");
    player.pass(500ms);
    EXPECT_EQ(server.received<Guild::unionDonate>(), 1);
    EXPECT_EQ(funds(), 40'200);
    EXPECT_EQ(has(Money::guildContribution), before + 200);
    EXPECT_TRUE(player.sees("1/"));
    // From here on answers arrive again, which the direct questions below need.
    server.lose<Guild::unionDonate>(false);
    // A gift of another kind is refused too, so the limit is one a day for all kinds together.
    EXPECT_EQ(refusal(Guild::unionDonate{guild(), 2}), 2900024);
    live(24h);
    // Gift 2 is paid in gold: 1000 - 50 = 950.
    EXPECT_EQ(ask(Guild::unionDonate{guild(), 2}).gold, 950);
}

TEST_F(GuildBuildingsTest, AHigherShopOpensGoodsAndNeedsAHigherHall)
{
    enter(GAME_STATE::STATE_GUILD_SHOP, "@GuildTRTotal");
    tap("@daoju");
    ASSERT_TRUE(player.waitFor("商店1级开启"));
    tapNamed("levelup_btn");
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor("建筑升级成功"));
    EXPECT_TRUE(comes([this] { return !player.sees("商店1级开启"); }, 16ms));
    // The first level of the shop cost 1'500 of the 40'000.
    EXPECT_EQ(funds(), 38'500);

    const auto raise = [this](GUILD_BUILD_TYPE building) {
        int level = 0;
        // Asks for the level after the one on the server at this moment, so that a refusal comes
        // from the rules and not from an outdated level.
        change([&](Role& role) { level = findGuild(role)->level(building) + 1; });
        return refusal(Guild::unionLevelUp{guild(), building, level});
    };
    // The order matters, as each step builds on the last. Shop and hall stand at 1 and 2: the shop
    // gets to 2, is refused 3, the hall gets to 3, and then the shop may follow to 3.
    EXPECT_EQ(raise(shop), 0);  // Its second level needs the hall's.
    EXPECT_EQ(raise(shop), 2900026);
    EXPECT_EQ(raise(dadian), 0);
    EXPECT_EQ(raise(shop), 0);
    EXPECT_EQ(raise(dadian), 2900025);
    EXPECT_NE(raise(houshandidong), 0);
    // The same request as before, but from an elder: now his job is the reason for the refusal.
    change([](Role& role) { putIntoGuild(role, elder), findGuild(role)->find(role.id)->job = elder; });
    EXPECT_EQ(raise(shop), GuildError::NoOffice);
}

TEST_F(GuildBuildingsTest, WhatTwoOfficersReadIsRaisedOnce)
{
    enter(GAME_STATE::STATE_GUILD_SHOP, "@GuildTRTotal");
    // What the game believes when the question opens; the request sent by the confirmation is for
    // the level after this.
    const int level = game.get<GuildMgr>().level(shop);
    tapNamed("levelup_btn");
    change([](Role& role) { raise(role, shop); });  // While the question stands there.
    // Read after the other officer has paid, so that any difference later would be a second
    // payment.
    const int64_t left = funds();
    tapNamed("confirmBtn");
    ASSERT_TRUE(comes([this] { return server.received<Guild::unionLevelUp>() == 1 && !waiting; }, 16ms));
    EXPECT_EQ(funds(), left);
    // One level up and not two, although both officers asked. The game also learns of the level it
    // didn't raise itself.
    EXPECT_TRUE(comes([&] { return game.get<GuildMgr>().level(shop) == level + 1; }, 16ms));
}

TEST_F(GuildBuildingsTest, OthersGiveSoThatTheGuildGrows)
{
    const int64_t before = funds();
    live(24h * 3);
    // The visitor gives nothing here, so the growth comes from the other members' gifts over three
    // days.
    EXPECT_GT(funds(), before + 1000);
    enter(GAME_STATE::STATE_GUILD_DYNAMIC, "@GuildEvents");
    EXPECT_TRUE(player.waitFor("捐献银币"));
}

TEST_F(GuildBuildingsTest, AThingIsMadeInItsTimeAndComesOnce)
{
    enter(GAME_STATE::STATE_GUILD, "@GuildNotice");
    const int64_t before = has(Money::heroSoul);
    // The workshop opens as a window over the guild's land, which therefore has to be entered
    // first.
    openWorkshop(game);
    ASSERT_TRUE(player.waitFor("@GuildFreeRuns"));
    tapNamed("normal_build_btn");
    ASSERT_TRUE(player.waitFor("04:00:00"));
    tapNamed("tag_close");
    // The window is closed while the clock jumps, so its remaining time has to come from the
    // server when it opens again: 4h - 3h, less the moments since the start, shows as 00:59.
    Clock::pass(3h);
    openWorkshop(game);
    ASSERT_TRUE(player.waitFor("00:59:"));
    EXPECT_EQ(has(Money::heroSoul), before);

    server.lose<Guild::checkWorkShopTime>();  // The first answer; the next question brings another.
    // An hour and a second, in steps of a second, so that the countdown surely runs out with the
    // window open and the game asks by itself.
    player.pass(3601s, 1s);
    EXPECT_TRUE(comes([&] { return has(Money::heroSoul) > before; }, 100ms));
    // Kept as the full yield of the run, 10'400. The same difference must still hold after the
    // repeated question, or the run was paid twice.
    const int64_t made = has(Money::heroSoul) - before;
    EXPECT_EQ(made, 200 * 42 + 2000);
    server.lose<Guild::checkWorkShopTime>(false);
    EXPECT_TRUE(comes([this] { return !player.sees("@GuildFinish"); }, 100ms));
    EXPECT_EQ(has(Money::heroSoul), before + made);
}

TEST_F(GuildBuildingsTest, WhatTwoQuestionsTakeAtTheSameMomentIsPaidAndToldOnce)
{
    enter(GAME_STATE::STATE_GUILD, "@GuildNotice");
    openWorkshop(game);
    tapNamed("normal_build_btn");
    ASSERT_TRUE(player.waitFor("04:00:00"));
    const int64_t before = has(Money::heroSoul);
    // The server goes on working and paying, but its answers to this question wait until they are
    // let go further down.
    server.hold<Guild::checkWorkShopTime>();
    player.pass(4h, 1min);
    ASSERT_TRUE(comes([&] { return has(Money::heroSoul) > before; }, 100ms));
    const int64_t after = has(Money::heroSoul);
    ASSERT_TRUE(comes([this] { return !player.sees("@GuildFinish"); }, 100ms));
    // The next run starts while the answer about the first is still held back. That late answer
    // must neither announce the goods again nor end the new run.
    tapNamed("normal_build_btn");
    ASSERT_TRUE(player.waitFor("@GuildFinish"));
    server.hold<Guild::checkWorkShopTime>(false);
    // The first notice is closed here; a second one would show in the check after it.
    tap("@OK");
    rest();
    EXPECT_FALSE(player.sees("@OK"));
    EXPECT_TRUE(player.sees("@GuildFinish")) << "the next run goes on";

    tapNamed("tag_close");
    // Twice the run's four hours, so it is surely done, and no window was open to collect it.
    Clock::pass(8h);
    const auto products = ask(Guild::enterWorkShop()).rewards;
    ASSERT_EQ(products.size(), 1u);
    // Both answers name the product, but the soul count below rises by its amount once. The
    // question after this finds nothing left to collect.
    EXPECT_EQ(ask(Guild::unionWorkShopGetReward{guild()}).rewards.size(), 1u);
    EXPECT_NE(refusal(Guild::unionWorkShopGetReward{guild()}), 0);
    EXPECT_EQ(has(Money::heroSoul), after + products.at(0).num);
}

TEST_F(GuildBuildingsTest, WorkIsPaidForAndDoneOneByOne)
{
    const int id = guild();
    const auto start = [&](WorkshopPace pace, int line = 1) {
        return Guild::unionWorkShopProduct{id, pace, line};
    };
    // With the workshop at its first level, the second line is still closed.
    EXPECT_EQ(refusal(start(WorkshopPace::Normal, 2)), 2900029);
    // The fast run costs 20 gold: 1000 - 20 = 980.
    EXPECT_EQ(ask(start(WorkshopPace::Fast)).gold, 980);
    // A line that is busy takes no second run, whatever its pace.
    EXPECT_EQ(refusal(start(WorkshopPace::Normal)), 2900028);
    // Collecting before the time is up costs another 20 gold and empties the line.
    EXPECT_EQ(ask(Guild::unionWorkShopGetReward{id}).gold, 960);
    EXPECT_NE(refusal(Guild::unionWorkShopGetReward{id}), 0);
    for (int run = 0; run < 4; run++) {  // One is free.
        ask(start(WorkshopPace::Normal));
        ask(Guild::unionWorkShopGetReward{id});
    }
    // Four early collections and three paid starts, each 20 gold: 960 - 80 - 60 = 820.
    EXPECT_EQ(has(Money::gold), 960 - 4 * 20 - 3 * 20);
    // The line is idle again, and the number differs from that of a busy one: after five runs
    // there are none left today.
    EXPECT_EQ(refusal(start(WorkshopPace::Normal)), 2900027);
}

TEST_F(GuildBuildingsTest, TheFeastIsOpenedOnceADayAndEverybodyEatsOnce)
{
    const auto stamina = [this] { return look([](Role& role) { return role.get<Stamina>().now(); }); };
    enter(GAME_STATE::STATE_GUILD, "@GuildNotice");
    openWelfare(game);
    tap("@GuildWelfareOpen");
    ASSERT_TRUE(player.waitFor("120:00"));
    // Opening costs the guild 500: 40'000 - 500.
    EXPECT_EQ(funds(), 39'500);
    const int before = stamina();
    // Until the game knows the same stamina as the server, the sum checked on its side further
    // down would prove nothing.
    ASSERT_TRUE(comes([&] { return game.player.m_strength == before; }));  // The scene has asked.
    tapBeside("烧烤大会", "reward_btn");
    ASSERT_TRUE(player.waitFor("@GuildFeastGot"));
    EXPECT_EQ(stamina(), before + 30);
    EXPECT_EQ(game.player.m_strength, before + 30);
    EXPECT_EQ(refusal(Guild::getReward{GuildWelfare::Feast}), 2900090);
    // Opening a running feast is no error: the answer gives the time left, and the funds below
    // show that it isn't paid for again.
    EXPECT_GT(
        ask(Guild::openActivities{GuildWelfare::Feast}).seconds, 0);  // Another officer, who hasn't seen it.
    EXPECT_EQ(funds(), 39'500);
    // The feast lasts 120 minutes, so now it is over: it can't be opened again today, nor eaten
    // from.
    Clock::pass(2h);
    EXPECT_EQ(refusal(Guild::openActivities{GuildWelfare::Feast}), 2900017);
    EXPECT_EQ(refusal(Guild::getReward{GuildWelfare::Feast}), 2900037);
}

TEST_F(GuildBuildingsTest, TheFeastBeginsByItselfAtItsHourForTheUsualFunds)
{
    // Minutes since midnight, two hours ahead and wrapped at the end of the day: 23:30 is 1410,
    // and 1530 % 1440 gives 90, which is 01:30.
    const int now = Days::second() / 60, later = (now + 120) % (24 * 60);
    // The day's minutes run from 0 to 1439, so 1440 is the first one to be refused.
    EXPECT_NE(refusal(Guild::setTimeState{AutoStart::Feast, 24 * 60}), 0);
    EXPECT_EQ(ask(Guild::setTimeState{AutoStart::Feast, later}).time, later);
    // Asks anew at each call; the feast is the second entry of the welfare list.
    const auto feast = [this] { return ask(Guild::enterWelfare()).list[1]; };
    EXPECT_EQ(feast().state, GuildWelfare::State::Waits);
    // The gifts of other members would blur the funds. Their profiles are cleared before the list
    // is cut, as the loop still needs the list to find them.
    change([](Role& role) {  // Nobody else gives anything.
        auto& members = findGuild(role)->members;
        for (const auto& member : members)
            if (member.role != role.id)
                role.world.find(member.role)->get<Profile>().guild = 0;
        std::erase_if(members, [&](const auto& member) { return member.role != role.id; });
    });
    Clock::pass(2h + 10min);
    EXPECT_EQ(feast().state, GuildWelfare::State::Open);
    // The feast began ten minutes ago, at the set hour and not when somebody asked: 120 - 10 = 110
    // minutes are left.
    EXPECT_EQ(feast().seconds, 110 * 60);
    EXPECT_EQ(funds(), 39'500);
    live(24h * 3);
    EXPECT_EQ(feast().seconds, 110 * 60);
    // Three more days bring three more feasts at 500 each: 39'500 - 1'500.
    EXPECT_EQ(funds(), 38'000);
    ask(Guild::cancelAutoState{AutoStart::Feast});
    live(24h);
    EXPECT_EQ(feast().state, GuildWelfare::State::Waits);
}

TEST_F(GuildBuildingsTest, TheGiftOfTheWeekIsForThoseWhoStay)
{
    const Guild::getReward gift{GuildWelfare::Weekly};
    // A newcomer gets no weekly gift yet; after five days he does.
    EXPECT_EQ(refusal(gift), 2900016);
    live(24h * 5);
    // Read just before the gift, since the days in between may have changed it.
    const int64_t contribution = has(Money::guildContribution);
    EXPECT_EQ(ask(gift).contribution, contribution - 500);
    EXPECT_EQ(refusal(gift), 2900090);
    live(24h * 7);
    change([](Role& role) {
        role.get<Profile>().level = 90;
        findGuild(role)->level(dadian) = 15;
    });
    const int64_t silver = has(Money::silver);
    // refusal() gives 0 when the server agrees, so this line also takes the gift.
    EXPECT_EQ(refusal(gift), 0);
    EXPECT_GT(has(Money::silver), silver);
    EXPECT_LT(has(Money::silver), silver + 50'000);  // So much given as silver brings what it costs.
}

TEST_F(GuildBuildingsTest, ATreasureIsBoughtOnceUntilOthersCome)
{
    // Plenty of contribution, so that the refusals below can't come from a lack of it.
    change([](Role& role) { give(role, {.id = Money::guildContribution, .num = 100'000}); });
    const auto shop = ask(Guild::unionShopList{});
    const GuildGoods first = shop.treasures->at(0);
    const GuildPurchase bought = ask(Guild::exchangeGoods{first.id});
    EXPECT_EQ(bought.contribution, shop.contribution - first.cost);
    // Two counts fall: what he himself may still buy, here to 0, and what is left for everybody,
    // by one.
    EXPECT_EQ(bought.treasures->at(0).mayBuy, 0);
    EXPECT_EQ(bought.treasures->at(0).left, first.left - 1);
    EXPECT_EQ(refusal(Guild::exchangeGoods{first.id}), 2900034);
    // Two pieces at once are refused as well, even of a treasure he hasn't bought yet.
    EXPECT_NE(refusal(Guild::exchangeGoods{shop.treasures->at(1).id, 2}), 0);
    // The shelf of goods depends on the shop's level, which is still 0 here, while the treasures
    // could be bought.
    EXPECT_EQ(refusal(Guild::exchangeGoods{101, 1, GuildShelf::Goods}), 2900031);
    Clock::pass(std::chrono::seconds(shop.seconds));
    const auto next = ask(Guild::checkUnionShopTime());
    // Once the remaining time has run out, a full six hours begin and each treasure may be bought
    // again.
    EXPECT_EQ(next.seconds, 6 * 60 * 60);
    for (const GuildGoods& treasure : next.treasures)
        EXPECT_EQ(treasure.mayBuy, 1);
}

TEST_F(GuildBuildingsTest, AFullBagBuysNothingAndTheButtonStaysAlive)
{
    static constexpr int s_bun = 4007, s_other = 4088;
    change([](Role& role) {
        // Buns already in the bag would let new ones join their stack. So they are taken out, and
        // another thing fills the place that this frees.
        fill(role, BAG_TYPE::daoju);
        role.get<Bag>().counts.erase(s_bun);
        give(role, {.id = s_other, .num = 1});
        give(role, {.id = Money::guildContribution, .num = 100'000});
        findGuild(role)->level(GUILD_BUILD_TYPE::shop) = 1;
    });
    const int64_t before = has(Money::guildContribution);
    enter(GAME_STATE::STATE_GUILD_SHOP, "@GuildTRTotal");
    tap("@daoju");
    // The second round shows that a refusal leaves the button working: each press has to reach the
    // server.
    for (int press = 1; press <= 2; press++) {
        tapBeside("热包子", "buy_btn");
        tap("@Confirm");
        ASSERT_TRUE(player.waitFor("去整理"));
        EXPECT_EQ(server.received<Guild::exchangeGoods>(), press);
        rest();
        stage.key(Key::Back);
    }
    EXPECT_EQ(has(Money::guildContribution), before);
    EXPECT_EQ(has(s_bun), 0);
}

TEST_F(GuildBuildingsTest, AShelfThatABusyServerDidntShowIsAskedForAgain)
{
    ChangeState(game, GAME_STATE::STATE_GUILD_SHOP, GuildShelf::Treasures);
    ASSERT_TRUE(player.waitFor("@GuildTRTotal"));
    // Set after the first shelf has arrived, so that just the question for the other shelf is
    // refused.
    server.refuse<Guild::unionShopList>(1310);
    tap("@daoju");
    ASSERT_TRUE(comes([this] { return server.received<Guild::unionShopList>() == 2 && waiting == 0; }, 16ms));
    server.answerReally<Guild::unionShopList>();
    // Nothing is tapped in these seconds: the screen has to repeat its question by itself.
    player.pass(8s);  // Long before others may have bought something.
    EXPECT_TRUE(player.sees("热包子"));
}

TEST_F(GuildBuildingsTest, HomeShowsARunningFeastToWhoeverHasNotEaten)
{
    change([](Role& role) { Gathering::all().at(AutoStart::Feast)->begin(role); });
    const auto isShown = [this] {
        // Looks into a copy, so that indexing can't alter the player's own state.
        auto shown = game.player.m_quickAccessState;
        return shown[QuickAccess::GUILD_BBQ] == 1;
    };
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    EXPECT_TRUE(comes(isShown));
    ask(Guild::getReward{GuildWelfare::Feast});
    // Home is left and entered again because the reward was taken by a direct question, behind the
    // screens.
    ChangeState(game, GAME_STATE::STATE_GUILD);
    ASSERT_TRUE(player.waitFor("@GuildNotice"));
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    EXPECT_TRUE(comes([&] { return !isShown(); }));
}

TEST_F(GuildBuildingsTest, WhatWasPickedStaysWhenTheOtherFeastGetsItsTime)
{
    enter(GAME_STATE::STATE_GUILD, "@GuildNotice");
    openStartTimes(game);
    // Picks hour 10 for both feasts without sending either yet.
    for (const char* feast : {"烧烤大会", "青龙堂"}) {
        tapBeside(feast, "hour_btn");
        tapNamed("add10_btn");
        tapNamed("confirmBtn");
        rest();
    }
    // The answer to this one brings new times to the window; the unsent pick of the other row must
    // survive that.
    tapBeside("青龙堂", "set_btn");
    tap("@Confirm");
    ASSERT_TRUE(comes([this] { return server.received<Guild::setTimeState>() == 1 && waiting == 0; }, 16ms));
    tapBeside("烧烤大会", "set_btn");
    tap("@Confirm");
    ASSERT_TRUE(comes([this] { return server.received<Guild::setTimeState>() == 2; }, 16ms));
    // Times are sent in minutes: hour 10 is 600. A lost pick would have sent another value.
    EXPECT_EQ(server.last<Guild::setTimeState>()->time, 10 * 60);
}
