/*
 * Plays the carnival against a test server: claiming, buying, choosing, scrolling, and what
 * happens when days pass or a table lacks one. The fixture moves the first day back so that the
 * wanted day is today, then opens the popup over an empty scene. Tests find nodes by their layout
 * names and compare what is shown with what the server has received.
 */
#include "data/Texts.h"
#include "data/data_langinfo.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Scroll.h"
#include "game/GameModel.h"
#include "game/GameStateManager.h"
#include "game/KaiFuHuiKui/KaiFuHuiKui.h"
#include "game/PlayerTest.h"
#include "network/messages/revelry.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/revelry/Carnivals.h"
#include "utility/Leap.h"

using namespace kaifukuanghuan;
using enum KUANGHUAN_TYPE;

namespace {

struct CarnivalTest : PlayerTest {
    void open(int day, KUANGHUAN_TYPE kind = KAIFU)
    {
        // Set on the server before the visit, since the popup asks for its state as it opens.
        server.change(visitor, [day](Role& role) {
            role.world.get<Carnivals>().opened = Days::today() - day + 1;
            role.get<Purse>().gold = 3000;
        });
        visit(kind);
    }
    void visit(KUANGHUAN_TYPE kind = KAIFU)
    {
        // A new scene takes away the earlier popup, so a second visit starts from the server's
        // state alone.
        stage.replace(std::make_unique<Scene>());
        openCarnival(game, kind);
        ASSERT_TRUE(player.waitFor("@CarnivalLeft"));
        rest();
    }
    void turnTo(int day) { tapNamed("day_" + std::to_string(day)); }
    bool isVisible(std::string_view node) { return stage.scene()->find(node)->visible(); }
    bool offersRecharge()  // Tasks speak of it as well.
    {
        // Counts whole texts equal to the button's, so a task that merely mentions recharging is
        // not taken for it.
        return std::ranges::count(player.reads(), common::getLanguageString("@ShopRecharge")) > 0;
    }
    void closeGift()
    {
        ASSERT_TRUE(player.waitFor("@RewardList"));
        tap("@Confirm");
        EXPECT_TRUE(comes([this] { return !player.sees("@Confirm"); }, 16ms));
    }
};

}

TEST_F(CarnivalTest, GiftsAndBargainsOfTheDaysThatHaveComeAreTakenOnce)
{
    open(3);
    // Day 5 has not come on day 3: a hint is shown and the page does not turn.
    turnTo(5);
    EXPECT_TRUE(player.sees("@HintActivityPause"));
    EXPECT_FALSE(isVisible("chosen_5"));
    EXPECT_FALSE(isVisible("day_dot_5"));

    turnTo(2);
    // The gift is given but its answer never arrives. The dot must go out all the same, and the
    // claim must not be sent twice.
    server.lose<getItem>();  // The state is asked for instead.
    tapNamed("takeBtn");
    EXPECT_TRUE(comes([this] { return !isVisible("tab_dot_1"); }, 16ms));
    EXPECT_EQ(server.received<getItem>(), 1);
    EXPECT_TRUE(isVisible("day_dot_2")) << "for the bargain";

    tap("@kf_banjiaqianggou");
    const int price = 150;
    tapNamed("buyBtn");
    tap("@Confirm");
    closeGift();
    EXPECT_EQ(game.player.m_gold, 3000 - price);
    // One less than before the purchase, and told by its answer.
    EXPECT_TRUE(player.sees(common::getLanguageString("@LeftPlayers", 2499)));
    EXPECT_FALSE(isVisible("day_dot_2"));
    // The button is disabled by now, so no question with a way to cancel appears.
    tapNamed("buyBtn");
    EXPECT_FALSE(player.sees("@Cancel"));

    // Opened afresh, the dots come from the server and must agree with what the popup had worked
    // out itself.
    visit();
    EXPECT_FALSE(isVisible("day_dot_2"));
    EXPECT_TRUE(isVisible("day_dot_1"));
}

TEST_F(CarnivalTest, OneOfSeveralGiftsIsChosen)
{
    open(7);
    tapNamed("takeBtn");
    ASSERT_TRUE(player.waitFor("@SelectThisHero"));
    rest();
    // The button is still disabled, so this tap must send nothing.
    player.tapNamed("confirmBtn");
    EXPECT_EQ(server.received<getItem>(), 0) << "nobody is chosen yet";
    tapNamed("tick_3");
    tapNamed("confirmBtn");
    closeGift();
    // Options count from 1, like the names of the ticks.
    EXPECT_EQ(server.last<getItem>()->option, 3);
}

TEST_F(CarnivalTest, NewsLeaveTheRowsWhereTheyWereScrolledTo)
{
    open(4);
    tap("@kf_zhenqi");
    rest();
    const auto passed = [this] {
        // The rows lie in a Scroll that is the first child of pageNode.
        return dynamic_cast<const Scroll&>(*scene().find("pageNode")->children().at(0)).scrolledAway().y;
    };
    player.drag({320, 200}, {0, 300}, 600ms);
    player.pass(2s);
    const float left = passed();
    EXPECT_GT(left, 100);
    const Hearing<kaifukuanghuan::getBaseInfo> news(game);
    // Declares the state outdated, which makes the popup ask again; news is the proof that the
    // answer came.
    game.get<GameModel>().outdated.emit(typeid(kaifukuanghuan::getBaseInfo));
    ASSERT_TRUE(comes([&] { return news.times == 1; }, 100ms));
    EXPECT_NEAR(passed(), left, 1);
    // Another tab, unlike news, starts at its top.
    tap("@kf_tiaozhanfuben");
    EXPECT_EQ(passed(), 0);
}

TEST_F(CarnivalTest, ADayThatItsTableLacksIsEmpty)
{
    Tables::setSource([](std::string_view table) {
        const auto content = (Files::contentFolder() / "../../content").lexically_normal();
        if (table == "data_langinfo")
            return std::optional(data_langinfo::join(content / "texts"));
        auto json = Files::readFile(content / "tables" / (std::string(table) + ".json"));
        if (table == "data_kaifukuanghuan_kaifukuanghuan") {
            // Cuts the row of day 3 from its line break up to the next one, which stays and keeps
            // the other rows apart.
            const size_t third = json->find("\n{\"id\":3,");
            json->erase(third, json->find('\n', third + 1) - third);
        }
        return json;
    });
    open(3);
    EXPECT_FALSE(player.sees("@kf_meirifuli"));
    // The other days still work, though today's page is empty.
    turnTo(2);
    tapNamed("takeBtn");
    closeGift();
    // Gives the tables back their usual source for the tests that follow.
    Tables::setSource({});
}

TEST_F(CarnivalTest, WhenItsTimeRunsOutOthersLiveOn)
{
    server.change([](ServerSettings& settings) { settings.open["springCarnival"] = 1; });
    open(8);
    EXPECT_TRUE(player.sees("@ActivityOver"));
    turnTo(1);
    tap("@kf_jianghufuben");
    rest();
    // The task is not done and can no longer be, so no way to it is offered.
    EXPECT_FALSE(player.sees("@GoThere"));
    // The end of one carnival must not close another that still runs.
    visit(CHUNJIE);
    EXPECT_TRUE(offersRecharge());
}

TEST_F(CarnivalTest, AtMidnightTheNextDayOpensAndYesterdaysRechargeIsOver)
{
    open(3);
    EXPECT_TRUE(offersRecharge());
    // A whole day passes on the clock, and leapAhead takes the same 24 hours in seconds.
    Clock::pass(24h);
    leapAhead(24 * 60 * 60);
    ASSERT_TRUE(comes([this] { return !isVisible("closed_4"); }, 100ms));
    // The page still shows day 3, whose payments counted on that day only.
    EXPECT_FALSE(offersRecharge());
    turnTo(4);
    EXPECT_TRUE(offersRecharge());
    EXPECT_TRUE(isVisible("closed_5"));
}
