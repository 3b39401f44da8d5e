/*
 * Plays through the hall of events against a server inside the test, from tapping icons and
 * buttons to what the role owns afterwards. The fixture sends the game's requests and purchases to
 * that server and enters the hall from an empty scene. Tests set up the role or the server's
 * settings first, open a page, wait for its texts, and then compare the server's state with what
 * the client shows. Time moves by a test clock, so days and weekly events can be passed at once.
 */
#include "constant/BuildSwitches.h"
#include "engine/List.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/TrialStore.h"
#include "network/Servers.h"
#include "network/messages/activity/calendar.h"
#include "network/messages/activity/deluxe.h"
#include "network/messages/activity/fund.h"
#include "network/messages/activity/inn.h"
#include "network/messages/activity/logins.h"
#include "network/messages/activity/monthCard.h"
#include "network/messages/activity/status.h"
#include "network/messages/mission.h"
#include "server/Handler.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/iap/Recharge.h"
#include "utility/Guide.h"

using enum nbActivityShowType;

namespace {

// The local server address and CurrentPayWay are global, so the destructor resets both, lest they
// reach the next test.
struct HallTest : PlayerTest {
    HallTest()
    {
        Servers::setLocal([this] { return server.address(); });
        CurrentPayWay = "Inland_android";
    }
    ~HallTest() override
    {
        Servers::setLocal({});
        CurrentPayWay.clear();
    }

    // The new scene and the main menu state make each call build the hall anew instead of staying
    // in an open one.
    void open(nbActivityShowType page)
    {
        gold();  // So that no answer waits until the others have lived through the days between.
        stage.replace(std::make_unique<Scene>());
        game.currentState = GAME_STATE::STATE_MAIN_MENU;
        ChangeState(game, GAME_STATE::STATE_JINGCAI_HUODONG, page);
    }
    // Sets all three values, so leaving out gold empties the purse.
    void has(int level, int vip, int64_t gold = 0)
    {
        become([&](Role& role) {
            role.get<Profile>().level = level;
            role.get<Profile>().vip = vip;
            role.get<Purse>().gold = gold;
        });
    }
    // Throws if the row of icons has no child or its first child isn't a List, so a changed layout
    // fails the test at this place.
    List& icons() { return dynamic_cast<List&>(*stage.scene()->find("headList")->children().at(0)); }
    int64_t gold()
    {
        return look([](Role& role) { return role.get<Purse>().gold; });
    }
    void claim(std::string_view row) { tapBeside(row, "takeBtn"); }
    bool canClaim() const { return stage.scene()->find("takeBtn")->visible(); }
    // Waits until the window has really gone, so that the next tap doesn't land on it.
    void closeGift()
    {
        tap("@Confirm");
        EXPECT_TRUE(comes([this] { return !player.sees("@Confirm"); }, 16ms));
    }

    // A purchase in the trial store is reported to the test's server as a paid order, after the
    // given delay.
    const TrialStore store{
        [this](const std::string& order, std::chrono::seconds later) { return server.pay(order, later); }};
};

}

TEST_F(HallTest, TheBoughtMonthCardGivesItsGoldOnceADay)
{
    CurrentPayWay.clear();  // It comes after the page, which then asks what that way sells.
    const Hearing<monthCard::getData> card(game);
    open(MonthCard);
    // One question comes with the page and one after the way of paying is known. Going on earlier
    // would let the second answer change the page under the taps.
    ASSERT_TRUE(comes([&] { return card.times == 2; }));
    claim("@HubDailyGift");
    EXPECT_TRUE(player.waitFor("@MonthcardNone"));
    // Without a card the client itself says no, and nothing reaches the server.
    EXPECT_EQ(server.received<monthCard::getReward>(), 0);

    tap("@Buy");
    tapNamed("confirmBtn");
    tap("@TrialPay");
    ASSERT_TRUE(player.waitFor("@BuyDone"));
    tap("@IKnow");
    ASSERT_TRUE(player.waitFor("30")) << "the page shows the days that were bought";
    const int64_t before = gold();
    claim("@HubDailyGift");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    // The server's purse is compared first, then the client's, which may follow a little later.
    EXPECT_EQ(gold(), before + 60);
    EXPECT_TRUE(comes([&] { return game.player.m_gold == before + 60; }));
    closeGift();
    EXPECT_FALSE(canClaim());

    // Opening the page again the same day must not bring the gift back; a day later there are 29
    // days left and it can be claimed.
    open(MonthCard);
    ASSERT_TRUE(player.waitFor("30"));
    EXPECT_FALSE(canClaim());
    Clock::pass(24h);
    open(MonthCard);
    ASSERT_TRUE(player.waitFor("29"));
    EXPECT_TRUE(canClaim());
}

TEST_F(HallTest, AGiftWhoseAnswerWasLostIsTakenOnce)
{
    server.change(visitor, [](Role& role) { role.get<Recharges>().cardEnds = Days::today() + 9; });
    open(MonthCard);
    ASSERT_TRUE(player.waitFor("@HubDailyGift"));
    // The server's answer to the claim is dropped, so the client can't know from it whether the
    // gift was given.
    server.lose<monthCard::getReward>();
    claim("@HubDailyGift");
    EXPECT_TRUE(comes([this] { return !canClaim(); }, 16ms));
    // A gift taken twice would make 120.
    EXPECT_EQ(gold(), 60);
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 60; }));
    EXPECT_EQ(waiting, 0);
}

TEST_F(HallTest, IconsAreThoseOfWhatIsOpenForThePlayer)
{
    // The hall is opened anew for each count, so the icons come from a fresh status and the
    // current role.
    const auto count = [this] {
        open(DengjiTouzi);
        EXPECT_TRUE(player.waitFor("@FundAbout"));
        return icons().count();
    };
    has(30, 0);
    const int before = count();
    become([](Role& role) { role.get<Profile>().hasBoughtGold = true; });
    EXPECT_EQ(count(), before - 1) << "the first recharge is over";
    // VIP 1 brings one icon more, which makes up for the lost one: before - 1 + 1. Closing the
    // month card then takes one away again.
    has(30, 1);
    EXPECT_EQ(count(), before);
    server.change([](ServerSettings& settings) { settings.open["monthCard"] = 0; });
    EXPECT_EQ(count(), before - 1);
}

TEST_F(HallTest, WhatIsOverLeavesTheHallAndNoWayLeadsThere)
{
    has(42, 5);
    const auto hold = [this](int isOpen) {
        server.change([isOpen](ServerSettings& settings) { settings.open["groupBuying"] = isOpen; });
    };
    hold(1);
    open(tuanGousai);
    ASSERT_TRUE(player.waitFor("@VIPdjdd"));
    const int before = icons().count();
    hold(0);
    // Nothing is tapped here, so the hall has to find out by itself, as time passes, that the
    // event is over.
    Clock::pass(15min);
    EXPECT_TRUE(player.waitFor("@ActivityOver"));
    EXPECT_TRUE(comes([this] { return !player.sees("@VIPdjdd"); }, 16ms));
    EXPECT_EQ(icons().count(), before - 1);
    EXPECT_TRUE(player.waitFor("出门走走")) << "he sees the first that is open";

    open(tuanGousai);
    // Waits until no request is open, so that the checks below don't pass merely because the
    // answer is still on its way.
    ASSERT_TRUE(comes([this] { return waiting == 0; }, 16ms));
    EXPECT_TRUE(player.sees("@ActivityOver"));
    EXPECT_FALSE(stage.scene()->find("headList")) << "he stays where he was";
}

TEST_F(HallTest, ALessonAboutAClosedPageLeavesTheFirstOpenOne)
{
    guideWith([] { return false; }, [] { return "chongwuchouka_btn_one"; });
    // Two ways to be closed: at level 20 the event runs but the player can't enter yet, and at
    // level 42 the event itself is off.
    for (const auto& [level, runs] : {std::pair(20, 1), {42, 0}}) {
        has(level, 0);
        server.change([runs](ServerSettings& settings) { settings.open["petDraw"] = runs; });
        open(nbActivityShowType());
        EXPECT_TRUE(player.waitFor("出门走走")) << level;
    }
    // The guide is set globally, so it is put back for the tests that follow.
    guideWith({});
}

TEST_F(HallTest, APageWhoseQuestionWasRefusedIsAskedForByItsIcon)
{
    // The page's only question fails, so the hall stands there with icons and no page.
    server.refuse<dialyTask::getTaskList>(Error::NotOpen);
    open(nbActivityShowType());  // The first one, by its weight.
    ASSERT_TRUE(comes([this] { return !told.empty(); }));
    server.answerReally<dialyTask::getTaskList>();
    rest();
    // No page counts as shown after the refusal, so a tap on the icon of that same page opens it
    // instead of being taken for a repeat.
    player.tap(icons().cell(0)->screenBounds().middle());
    EXPECT_TRUE(player.waitFor("出门走走"));
}

TEST_F(HallTest, TheFundPaysUpToThePlayersLevel)
{
    has(30, 2, 1200);
    open(DengjiTouzi);
    ASSERT_TRUE(player.waitFor("@FundAbout"));
    tap("@Buy");
    // Cancelling must cost nothing, hence the check for the full 1200 before the real purchase.
    tap("@Cancel");
    EXPECT_EQ(gold(), 1200);
    tap("@Buy");
    ASSERT_TRUE(player.waitFor("@Cancel"));
    rest();
    player.tapNamed("confirmBtn");
    // The fund costs 1000 of the 1200. The gift for level 25 then adds 400, making 600, and the
    // one for level 30 adds 450, making 1050.
    ASSERT_TRUE(comes([this] { return game.player.m_gold == 200; }, 16ms));
    claim("25级奖励");
    ASSERT_TRUE(player.waitFor("@RewardList"));
    closeGift();
    EXPECT_EQ(gold(), 600);
    claim("30级奖励");
    ASSERT_TRUE(player.waitFor("@RewardList"));
    closeGift();
    EXPECT_EQ(gold(), 1050);
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 1050; }));
}

TEST_F(HallTest, LoginGiftsOfPastDaysCanStillBeTaken)
{
    // Goes on day by day to weekday 1, so that the two days passed below stay within the same
    // week.
    while (Days::weekday() != 1)
        Clock::pass(24h);
    server.change(visitor, [](Role& role) { count(role, Deed::Login); });
    Clock::pass(48h);
    open(LeijiLogin);
    ASSERT_TRUE(player.waitFor("@HubLogin"));
    claim("登录第1天奖励");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    closeGift();
    // The request must name the day of the tapped row, not today.
    EXPECT_EQ(server.last<leijiLogin::getReward>()->day, 1);
    claim("登录第2天奖励");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    closeGift();
    EXPECT_EQ(server.last<leijiLogin::getReward>()->day, 2);
    EXPECT_EQ(gold(), 50);
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 50; }));
}

TEST_F(HallTest, ACalendarDayIsDoubledByVip)
{
    // VIP 1 is what the doubling of the first day needs.
    has(30, 1);
    open(Yueqian);
    ASSERT_TRUE(player.waitFor("@HubSignIn"));
    tap("第1天");
    tapNamed("getBtn");
    ASSERT_TRUE(player.waitFor("@huodejl"));
    closeGift();
    server.change(visitor, [](Role& role) { EXPECT_GT(role.get<Purse>().silver, 0); });
    tap("第2天");
    EXPECT_TRUE(player.waitFor("@Confirm")) << "it can only be looked at";
    // Tapping the second day opens a window but sends no claim, so the count stays at the one from
    // the first day.
    EXPECT_EQ(server.received<yueqian::getReward>(), 1);
}

TEST_F(HallTest, WhoBuysGoldOnTheDeluxePageCanTakeItsGift)
{
    has(42, 0);
    open(chongzhiqiandao);
    ASSERT_TRUE(player.waitFor("@HubLuxury"));
    tap("@ShopRecharge");
    ASSERT_TRUE(player.waitFor("￥10"));
    tap("￥10");
    tap("@Confirm");
    tap("@TrialPay");
    ASSERT_TRUE(player.waitFor("@BuyDone"));
    tap("@IKnow");
    ASSERT_TRUE(player.waitFor("@FirstGiftCame"));
    tap("@Confirm");
    // The shop lies over the page and has to be closed before the gift can be reached.
    tapNamed("tag_close");
    ASSERT_TRUE(comes([this] { return stage.scene()->find("rewardBtn")->visible(); }, 16ms));
    claim("@TodayLuxury");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    EXPECT_EQ(gold(), 300 + 100);
}

TEST_F(HallTest, RestAtTheInnFillsTheStamina)
{
    // The rest is tried at hour 12, so the clock goes on by the hour until then, at most 23 times.
    while (Days::hour() != 12)
        Clock::pass(1h);
    open(KeZhan);
    tap("@RestAct");
    ASSERT_TRUE(comes([this] { return server.received<nbHuodong::sleep>() == 1; }));
    EXPECT_TRUE(player.waitFor("睡足了"));
    EXPECT_FALSE(player.sees("@RestAct"));
    server.change(visitor, [](Role& role) { EXPECT_EQ(role.get<Stamina>().now(), 200); });
}

TEST_F(HallTest, AFightBringsTheWelfareMissionOnAndItsGiftIsTaken)
{
    const auto fight = [this](int times) {
        server.change(visitor, [times](Role& role) { count(role, Deed::CampaignFight, times); });
    };
    fight(3);
    // Leads to the first day of the next week: from weekday 3 it is 8 - 3 = 5 days, and from
    // weekday 1 a whole week, so the step is never zero.
    Clock::pass(24h * (8 - Days::weekday()));  // The event begins anew.
    open(DialyActivity);
    claim("出门走走");
    EXPECT_EQ(server.received<dialyTask::getTaskGift>(), 0) << "what was done before doesn't count";
    fight(1);
    // Opened again, so that the page asks for the mission after the new fight.
    open(DialyActivity);
    claim("出门走走");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    closeGift();
    server.change(visitor, [](Role& role) { EXPECT_EQ(held(role, 4007), 1); });
    EXPECT_TRUE(comes([this] { return game.player.m_silver == 10000; }));
}

TEST_F(HallTest, EachSinglePaymentOfTheRebateCountsOnItsOwn)
{
    // The test plays on weekday 5, so the clock goes on by days until then.
    while (Days::weekday() != 5)
        Clock::pass(24h);
    const auto pay = [this](int gold) {
        server.change(visitor, [gold](Role& role) { count(role, Deed::Recharge, gold); });
    };
    pay(200);
    pay(300);
    pay(500);
    open(chongzhihuikui);
    // Of 200, 300 and 500, two reach 300 on their own. Were the sum of 1000 counted instead, it
    // would make three.
    ASSERT_TRUE(player.waitFor("已完成2/5"));
    for (int gift = 0; gift < 2; gift++) {
        claim("单笔充值300元宝");
        ASSERT_TRUE(player.waitFor("@GetRewards"));
        closeGift();
    }
    // Nothing is left to take, so this tap must send no third request.
    claim("单笔充值300元宝");
    EXPECT_EQ(server.received<dialyTask::getTaskGift>(), 2) << "both were taken";
}
