/*
 * Plays the shop as a player would: the tests tap buttons by name or text, let time pass, and
 * compare what the screen shows with what the role on the server holds. They begin with open,
 * which prepares a role and enters the shop, except for two that put a result on the stage
 * directly. The helpers heroes and gold read the server's side, while game.player is what the
 * client believes, and several tests check that the two agree. Answers are refused or lost on
 * purpose to see that the screen still ends up with the true numbers.
 */
#include "network/messages/shop.h"
#include "engine/Label.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/HeroModel.h"
#include "game/shop/shop.h"
#include "network/messages/iap.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

// The item a common draw takes: one draw brings it from 5 to 4 below.
constexpr int s_token = 4016;

struct ShopTest : PlayerTest {
    // The change runs after level and purse are set, so a test can add to them or override them.
    // Tests that need the items page pass true and wait for its buttons instead.
    void open(int gold, const std::function<void(Role&)>& change = {}, bool items = false)
    {
        become([&](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.gold = gold};
            if (change)
                change(role);
        });
        ChangeState(game, GAME_STATE::STATE_SHOP, items);
        ASSERT_TRUE(player.waitFor(items ? "@Buy" : "@HeroPreview"));
    }
    // The 4 s outlast the whole show: 1 s of dealing and, even if all ten were rare, about 2.1 s
    // of turning.
    void recruitTen()
    {
        open(3000);
        tapNamed("superNBHeroBtn");
        tap("@RecruitTen");
        EXPECT_TRUE(player.waitFor("@RecruitLeave"));
        player.pass(4s);
    }
    void chooseFirst()
    {
        player.pass(600ms);
        player.tap(scene().find("buyBtn")->screenBounds().middle());
    }
    size_t heroes()
    {
        size_t heroes = 0;
        // Changes nothing; it only reads the role on the server.
        server.change(visitor, [&](Role& role) { heroes = role.get<Heroes>().all.size(); });
        return heroes;
    }
    int64_t gold()
    {
        return look([](Role& role) { return role.get<Purse>().gold; });
    }
};

}

TEST_F(ShopTest, AFreeDrawCostsNothingAndItsClockRunsOn)
{
    open(100);
    const size_t before = heroes();
    EXPECT_EQ(game.player.m_choukaNum, 2);
    tapNamed("nbHeroBtn");
    EXPECT_TRUE(player.waitFor("@RecruitAgain"));
    // The free draw is used up, so the next one names its price.
    EXPECT_TRUE(player.sees("80"));
    EXPECT_EQ(heroes(), before + 1);
    EXPECT_EQ(gold(), 100);
    EXPECT_EQ(game.player.m_choukaNum, 1);

    tap("@RecruitAgain");  // The first one was free, this one isn't.
    // 100 - 80 = 20.
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 20; }, 16ms));
    EXPECT_TRUE(player.waitFor("@RecruitAgain"));
    tap("@RecruitAgain");
    // With 20 left the third tap is turned away before anything is sent, so the server has still
    // received two draws.
    EXPECT_TRUE(player.sees("@PriceEnough"));
    EXPECT_EQ(server.received<recrute>(), 2);

    tap("@RecruitLeave");
    Clock::pass(1h);
    setState(game, GAME_STATE::STATE_SHOP);
    // A day's clock less one hour, and less the seconds the draws took, stands just below 23
    // hours.
    EXPECT_TRUE(player.waitFor("22:59:"));
    // Together with the hour above a full day has gone by, and the draw is free again.
    live(23h);
    setState(game, GAME_STATE::STATE_SHOP);
    EXPECT_TRUE(comes([this] { return game.player.m_choukaNum == 2; }, 16ms));
}

TEST_F(ShopTest, TapsThatHurryTheShowOfADrawBuyNoOther)
{
    int bought = 0;
    // The moments are spread from the opening effect to well after the card is revealed, since a
    // hurried tap does something else in each step.
    for (const Seconds moment : {200ms, 700ms, 1300ms, 2000ms, 2700ms, 4000ms}) {
        openRecruited(game, {.heroes = {{155}}, .again = [&](int) { bought++; }});
        const Vec2 again = scene().find("zhaojiangBtn")->screenBounds().middle();
        // The comma lets the moment pass first and looks for the buttons afterwards. If they are
        // already there, a tap would rightly buy, so the hurried taps are left out.
        const bool isOver = (player.pass(moment), scene().find("acts")->seen());
        // The first tap reveals the hero and the others hit the place of the button right after
        // it.
        for (int taps = 0; taps < 4 && !isOver; taps++) {
            tapAtOnce(again);
            player.pass(180ms);
        }
        EXPECT_EQ(bought, 0) << moment.count();
        tap("@RecruitAgain");
        // One deliberate tap buys exactly once; the exchange sets the count back for the next
        // moment.
        EXPECT_EQ(std::exchange(bought, 0), 1) << moment.count();
        tap("@RecruitLeave");
    }
}

TEST_F(ShopTest, WhoHurriesAwaySeesWhomHeHasRecruitedFirst)
{
    openRecruited(game, {.heroes = {{155}}});
    player.pass(200ms);
    // The first press only reveals him, the second closes the layer.
    stage.key(Key::Back);
    player.pass(500ms);
    EXPECT_TRUE(player.sees("@RecruitLeave"));
    stage.key(Key::Back);
    player.pass(500ms);
    EXPECT_FALSE(player.sees("@RecruitLeave"));
}

TEST_F(ShopTest, TenHeroesStandInTheListAndTheMoneyIsGone)
{
    open(3000);
    const size_t before = heroes();
    tapNamed("superNBHeroBtn");
    EXPECT_TRUE(player.sees("@zhaomubd"));
    tap("@RecruitTen");
    EXPECT_TRUE(player.waitFor("@RecruitLeave"));
    // Ten cost 2680: 3000 - 2680 = 320.
    EXPECT_EQ(gold(), 320);
    EXPECT_EQ(heroes(), before + 10);
    player.pass(4s);
    EXPECT_TRUE(player.sees("@FreeNow"));  // Ten were paid, so the free one is still there.
    tap("@RecruitLeave");
    // The server's count was checked above; this checks that the client's own list has them too.
    ChangeState(game, GAME_STATE::STATE_XIAKE, 1);
    EXPECT_TRUE(comes([&] { return game.get<HeroModel>().all().size() == before + 10; }, 16ms));
}

TEST_F(ShopTest, EachOfTenRecruitedCanBeLookedAt)
{
    recruitTen();
    // A face listens only once turnAll has given it a hero, so the wait in recruitTen is needed.
    tapNamed("face");
    EXPECT_TRUE(player.waitFor("@HeroInfo"));
    tapNamed("closeBtn");
    rest();
    EXPECT_FALSE(player.sees("@HeroInfo"));
    EXPECT_TRUE(player.sees("@RecruitLeave"));
}

TEST_F(ShopTest, WhoHasNoRoomOrNoTokenDrawsNobodyAndPaysNothing)
{
    // The 45 heroes fill the room, and no token is given, so each of the two draws fails for a
    // reason of its own.
    open(3000, [](Role& role) { give(role, {ITEM_TYPE::xiake, 801, 45}); });
    const size_t before = heroes();
    tapNamed("commonHeroBtn");
    EXPECT_TRUE(player.sees("招募令不足"));
    tapNamed("superNBHeroBtn");
    tap("@RecruitTen");
    EXPECT_TRUE(player.waitFor("@beibaobz"));
    EXPECT_EQ(gold(), 3000);
    EXPECT_EQ(heroes(), before);
}

TEST_F(ShopTest, AfterALostDrawThePlayerSeesWhatHeHasLeft)
{
    // Without gold only tokens can pay.
    open(0, [](Role& role) { give(role, {ITEM_TYPE::daoju, s_token, 5}); });
    const auto tokens = [this] { return static_cast<Label*>(scene().find("zhaomulingNumLabel"))->text(); };
    // A refused draw takes nothing, so 5 tokens remain.
    server.refuse<recrute>();
    tapNamed("commonHeroBtn");
    EXPECT_TRUE(comes([this] { return !told.empty(); }));
    EXPECT_EQ(tokens(), "5");

    // Now the server does carry out the draw and only its answer is lost: one token is gone, and
    // the page must come to show 4.
    server.answerReally<recrute>();
    server.lose<recrute>();
    // Emptied so that the wait below isn't satisfied by the first message.
    told.clear();
    tapNamed("commonHeroBtn");
    EXPECT_TRUE(comes([this] { return !told.empty(); }));
    EXPECT_EQ(tokens(), "4");
    EXPECT_EQ(waiting, 0);
}

TEST_F(ShopTest, ALostDrawIsSeenInThePurseBesideTheLastHero)
{
    open(400);
    tapNamed("nbHeroBtn");
    ASSERT_TRUE(player.waitFor("@RecruitAgain"));
    // The first draw was free and left 400. The second costs 80 on the server though no hero
    // arrives, so the purse beside the old card must fall to 320.
    server.lose<recrute>();
    tap("@RecruitAgain");
    EXPECT_TRUE(
        comes([this] { return static_cast<Label*>(scene().find("moneyLabel"))->text() == "320"; }, 16ms));
}

TEST_F(ShopTest, AfterALostDrawNoOtherIsCalledFree)
{
    recruitTen();
    // The reference is kept across the lost draw, which works because no new result replaces this
    // layer. Ten were paid for, so the free draw is still open here.
    const Node& isFree = *scene().find("leftFree_lbl");
    ASSERT_TRUE(isFree.visible());
    server.lose<recrute>();
    tapNamed("buyOneBtn");
    // The lost draw has used the free one up, and the next RecruitState reply must take the word
    // away.
    EXPECT_TRUE(comes([&] { return !isFree.visible(); }, 16ms));
}

TEST_F(ShopTest, ThePreviewNamesTheCoinThatIsTaken)
{
    for (const auto& [isOpen, words] : {std::pair(1, "花280元宝"), {0, "花280银币"}}) {
        // Set before enter, so that the player comes in under the changed setting. The number
        // stays 280 and only the coin differs.
        server.change([isOpen](ServerSettings& settings) { settings.open["appstore"] = isOpen; });
        enter();
        open(100);
        tap("@HeroPreview");
        EXPECT_TRUE(player.waitFor(words));
        tapNamed("closeBtn");
    }
}

TEST_F(ShopTest, TokensThatAnotherPageHasSoldAreGoodAtOnce)
{
    open(100, {}, true);
    // Given on the server alone; the client learns of it because the tab asks for the state of
    // recruitment again.
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, s_token, 1}); });
    tapNamed("tab_1");
    ASSERT_TRUE(player.waitFor("@HeroPreview"));
    tapNamed("commonHeroBtn");
    EXPECT_TRUE(player.waitFor("@RecruitAgain"));
}

TEST_F(ShopTest, FiveOfAGoodCostTheSumOfTheirPricesAndTheNextDayBeginsAnew)
{
    open(1000, {}, true);
    chooseFirst();
    EXPECT_TRUE(player.sees("选择购买免战牌的数量"));
    for (int i = 0; i < 4; i++)
        tap("+1");
    EXPECT_TRUE(player.sees("30"));  // 2, 4, 6, 8, 10.
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("@BuyDone"));
    // 1000 - 30 = 970.
    EXPECT_EQ(gold(), 970);
    chooseFirst();
    // Five were all that the day allowed, so the sixth isn't offered.
    EXPECT_TRUE(player.waitFor("@goumaidsx"));

    live(24h);
    chooseFirst();
    EXPECT_TRUE(player.waitFor("选择购买免战牌的数量"));
    tap("@Confirm");
    // The price starts again at 2: 970 - 2 = 968.
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 968; }, 16ms));
}

TEST_F(ShopTest, APackAboveTheOwnLevelStaysAndTheOwnIsBoughtOnce)
{
    open(60, [](Role& role) { role.get<Profile>().vip = 1; });
    tap("@ShopPacks");
    ASSERT_TRUE(player.waitFor("VIP3起"));
    tap("@Buy");  // The lowest one in sight.
    tapNamed("confirmBtn");
    EXPECT_TRUE(player.sees("VIP等级不足"));
    tap("@Cancel");
    // The client knows its level is too low and sends nothing.
    EXPECT_EQ(server.received<vipLibao::getReward>(), 0);

    chooseFirst();
    tapNamed("confirmBtn");
    EXPECT_TRUE(player.waitFor("礼包购买成功"));
    // 60 - 8 = 52, on the server and on the client alike.
    EXPECT_EQ(gold(), 52);
    EXPECT_EQ(game.player.m_gold, 52);
}

TEST_F(ShopTest, WhoIsAskedHowManySeesThePriceOfTheNewDay)
{
    open(3000, {}, true);
    const std::string first = shown("costLabel");
    chooseFirst();
    tapNamed("confirmBtn");
    // One bought raises the price in the row. Waiting for that and for no open request makes sure
    // the box below starts from the new price.
    ASSERT_TRUE(comes([&] { return shown("costLabel") != first && waiting == 0; }, 16ms));
    rest();
    chooseFirst();
    rest();
    // Searched inside costNode, as the rows of the page have a costLabel as well.
    const auto price = [this] { return scene().find("costNode")->find("costLabel")->readable(); };
    // Two are chosen now. With prices of 2, 4, 6 and one already bought they cost 4 + 6 = 10;
    // after midnight the same two cost 2 + 4 = 6.
    tapNamed("add1Btn");
    const std::string yesterday = price();
    live(24h);
    EXPECT_TRUE(comes([&] { return price() != yesterday; }, 16ms));
    EXPECT_EQ(shown("countLabel"), "2") << "what he has chosen stays";
    const int64_t before = gold();
    // Read after the day has changed: what the box says now is what must leave the purse.
    const int64_t told = std::stoll(price());
    tapNamed("confirmBtn");
    EXPECT_TRUE(comes([&] { return game.player.m_gold == before - told; }, 16ms));
}
