/*
 * Plays digging, guessing, the pet draw and fishing through the client's pages against the server.
 * The fixture opens the events and gives the role its gold; open changes to a page, press waits
 * for a node and taps it, and isSeen, dug and showsGold compare the picture with the server's
 * state. Chance is fixed with roll where a test needs a certain outcome. Answers are lost, held
 * back, refused or prepared to see that nothing is paid twice, no button stays locked and no page
 * hangs when its event ends.
 */
#include "constant/BuildSwitches.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/ItemModel.h"
#include "network/messages/activity/digging.h"
#include "network/messages/activity/fishing.h"
#include "network/messages/activity/guessing.h"
#include "network/messages/activity/petDraw.h"
#include "network/messages/activity/status.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using enum nbActivityShowType;

namespace {

struct SmallGamesTest : PlayerTest {
    SmallGamesTest()
    {
        server.change([](ServerSettings& settings) {
            for (const char* event : {"maze", "guessing", "fishing"})
                settings.open[event] = 1;
        });
        become([](Role& role) {
            role.get<Profile>().level = 60;
            role.get<Profile>().vip = 1;
            role.get<Purse>().gold = s_gold;
        });
    }
    // The state is set back to the main menu first, so a test can go from one page to another and
    // return.
    void open(nbActivityShowType page)
    {
        game.currentState = GAME_STATE::STATE_MAIN_MENU;
        ChangeState(game, GAME_STATE::STATE_JINGCAI_HUODONG, page);
    }
    // It asks only that the node exists, not that it is visible. If it never comes, the
    // ASSERT_TRUE ends this helper and the test goes on.
    void press(std::string_view node)  // As soon as it's there.
    {
        ASSERT_TRUE(comes([&] { return stage.scene()->find(node) != nullptr; }, 16ms)) << node;
        tapNamed(node);
    }
    // False both for a node that isn't there and for one that is hidden.
    bool isSeen(std::string_view node) const
    {
        const Node* found = stage.scene()->find(node);
        return found && found->seen();
    }
    int dug() const { return dug(*stage.scene()); }
    // All dug places carry the same name, so a single find would not do. This walks the whole tree
    // and adds 1 for each visible node named "taken".
    static int dug(const Node& among)
    {
        int count = among.name() == "taken" && among.visible();
        among.eachChild([&](const Node& child) { count += dug(child); });
        return count;
    }
    // The gold in the server's role; game.player.m_gold is the client's copy and may lag behind
    // it.
    int64_t gold()
    {
        return look([](Role& role) { return role.get<Purse>().gold; });
    }
    bool showsGold()  // What he really has.
    {
        return comes([this] { return game.player.m_gold == gold(); }, 16ms);
    }

    static constexpr int64_t s_gold = 20'000;
};

}

TEST_F(SmallGamesTest, AllEightAreDugUpAndOthersPutThere)
{
    open(migongWaBao);
    press("oneBtn");
    ASSERT_TRUE(player.waitFor("@RewardList"));
    EXPECT_EQ(dug(), 1);
    tap("@Confirm");
    press("allBtn");
    ASSERT_TRUE(player.waitFor("@RewardList"));
    // Eight in all, with the one dug before: the second request covers only the rest.
    EXPECT_EQ(dug(), 8);
    tap("@Confirm");
    EXPECT_LT(gold(), s_gold);
    EXPECT_TRUE(showsGold());
    press("oneBtn");
    EXPECT_TRUE(player.waitFor("八处宝藏都已挖开"));
    // The tap on a finished maze is answered by the client itself, so the count stays at two.
    EXPECT_EQ(server.received<wabaoSystem::beginDig>(), 2);

    press("freeRefreshBtn");
    ASSERT_TRUE(comes([this] { return dug() == 0; }, 16ms));
    press("freeRefreshBtn");
    EXPECT_TRUE(player.waitFor("@NoTimeRefresh"));
    // The second refresh is likewise refused without asking the server.
    EXPECT_EQ(server.received<wabaoSystem::refresh>(), 1);
}

TEST_F(SmallGamesTest, ADigWhoseAnswerWasLostIsMarkedAndTheDayCanChange)
{
    open(migongWaBao);
    server.lose<wabaoSystem::beginDig>();
    press("oneBtn");
    // The place is marked as dug although the reply was lost.
    EXPECT_TRUE(comes([this] { return dug() == 1; }, 16ms));
    EXPECT_EQ(waiting, 0);
    // Answers come again before the day changes, because the page needs one to show the new maze.
    server.lose<wabaoSystem::beginDig>(false);
    Clock::pass(24h);
    gold();  // So that no answer waits until the others have lived through the day.
    EXPECT_TRUE(comes([this] { return dug() == 0; }, 16ms));
}

TEST_F(SmallGamesTest, AFreeDigThatIsDueIsAskedForNowAndThen)
{
    server.change(visitor, [](Role& role) { role.get<Purse>().gold = 0; });
    wabaoSystem::getBaseInfo::Reply maze;
    // A free dig that falls due after 1000, so passing 1500ms is enough to reach it.
    maze.freeTimes = 1;
    maze.remainFreeDigTime = 1000;
    maze.nowTime = 1'000'000;
    server.answer<wabaoSystem::getBaseInfo>(maze);
    open(migongWaBao);
    ASSERT_TRUE(comes([this] { return isSeen("oneBtn"); }, 16ms));
    const auto asked = [this] { return server.received<wabaoSystem::getBaseInfo>(); };
    // From now on each answer says that the dig is already due. A page that asked again at once
    // each time would never stop.
    maze.remainFreeDigTime = 0;
    server.answer<wabaoSystem::getBaseInfo>(maze);
    player.pass(1500ms);
    EXPECT_TRUE(comes([&] { return asked() == 2; }));
    player.pass(30s);
    // Over 30 seconds the page keeps asking, but sparingly: four or five requests in all, the
    // first included.
    EXPECT_TRUE(comes([&] { return asked() >= 4; }));
    EXPECT_LE(asked(), 5);
}

TEST_F(SmallGamesTest, ACardThatWasTurnedIsStillOpenWhenThePlayerComesBack)
{
    open(CaiQuan);
    // Fixes the chance so that this hand wins and the cards appear.
    server.roll(1);
    press("hand_btn_1");
    ASSERT_TRUE(comes([this] { return isSeen("fanpai_node"); }, 16ms)) << "he has won";
    press("card_2");
    ASSERT_TRUE(comes([this] { return isSeen("face_2"); }, 16ms));
    // Cards are numbered from 1 in the layout and from 0 in the message.
    EXPECT_EQ(server.last<guessChoseCard>()->pos, 1);
    press("card_3");
    EXPECT_TRUE(player.waitFor("@DrawCardTimeNotEnough"));

    // Leaves for another page and comes back, so the open card must be known from data and not
    // from the old nodes.
    open(chongwuchouka);
    ASSERT_TRUE(comes([this] { return isSeen("buyTenBtn"); }, 16ms));
    open(CaiQuan);
    press("start_fan_pai_btn");
    EXPECT_TRUE(isSeen("face_2"));
    EXPECT_FALSE(isSeen("face_1"));
}

TEST_F(SmallGamesTest, ACardWhoseAnswerWasLostLiesOpenAndNothingIsLocked)
{
    open(CaiQuan);
    server.roll(1);
    press("hand_btn_2");
    ASSERT_TRUE(comes([this] { return isSeen("fanpai_node"); }, 16ms));
    server.lose<guessChoseCard>();
    press("card_1");
    EXPECT_TRUE(comes([this] { return isSeen("face_1"); }, 16ms));
    EXPECT_EQ(waiting, 0);
    // Leaving the cards and pressing another button shows that the lost reply has locked nothing.
    press("fanpai_confirm");
    EXPECT_TRUE(isSeen("main_node"));
    press("jingjiu_btn");
    EXPECT_TRUE(player.waitFor("@HintNoNeetToGiveWine"));
}

TEST_F(SmallGamesTest, CardsThatLieThereWhenTheSwordsmanLeavesKeepNobody)
{
    // The first round leaves the cards lying and expects the page to close over them. In the
    // second the player puts them away himself.
    for (const bool putsThemAway : {false, true}) {
        // The round before has closed the event, so it is opened again.
        server.change([](ServerSettings& settings) { settings.open["guessing"] = 1; });
        open(CaiQuan);
        server.roll(1);
        press("hand_btn_1");
        ASSERT_TRUE(comes([this] { return isSeen("fanpai_node"); }, 16ms));
        // In the second round the status answers are held back, so that the page can't end before
        // the player has put the cards away. They are released below, and only then is the end
        // expected.
        server.hold<getActStatus>(putsThemAway);
        server.change([](ServerSettings& settings) { settings.open["guessing"] = 0; });
        Clock::pass(24h);
        gold();  // So that no answer waits until the others have lived through the day.
        if (putsThemAway) {
            ASSERT_TRUE(player.waitFor("@WineSwordGodLeave"));
            press("fanpai_confirm");
            EXPECT_TRUE(isSeen("main_node"));
            server.hold<getActStatus>(false);
        }
        EXPECT_TRUE(player.waitFor("@ActivityOver"));
        EXPECT_TRUE(comes([this] { return !isSeen("fan_yan"); }, 16ms));
    }
}

TEST_F(SmallGamesTest, OfTenLampsEachPetIsShownInTurn)
{
    open(chongwuchouka);
    press("buyOneBtn");  // The free one.
    ASSERT_TRUE(comes([this] { return server.received<chongwuChouKa::qifu>() == 1; }, 16ms));
    // The first lamp was free, so the gold is untouched.
    EXPECT_EQ(gold(), s_gold);
    rest();
    player.pass(2s);
    // Which button closes the result depends on what was drawn.
    player.tapNamed(isSeen("exitBtn") ? "exitBtn" : "confirmBtn");
    player.pass(1s);

    server.roll(1);
    press("buyTenBtn");
    ASSERT_TRUE(comes([this] { return isSeen("DetermineBtn"); }, 16ms));
    EXPECT_EQ(gold(), s_gold - 2800);
    int pets = 0;
    // Each confirmation leads to the next pet, and the button is gone after the last. The pause
    // gives the next one time to appear.
    for (; isSeen("DetermineBtn"); pets++) {
        press("DetermineBtn");
        player.pass(1500ms);
    }
    EXPECT_GT(pets, 1);
    EXPECT_TRUE(showsGold());
}

TEST_F(SmallGamesTest, TapsThatHurryALampLightNoOther)
{
    open(chongwuchouka);
    // A prepared answer with a single pet, so the draw always runs the same way.
    server.answer<chongwuChouKa::qifu>({{.lastMoney = s_gold, .list = {{ITEM_TYPE::chongwu, 10001, 1}}}});
    press("buyOneBtn");
    ASSERT_TRUE(comes([this] { return stage.scene()->find("zaichouBtn"); }, 16ms));
    // The place is noted while the button exists but is still hidden; the check below makes sure
    // of that.
    const Vec2 again = stage.scene()->find("zaichouBtn")->screenBounds().middle();
    player.pass(300ms);
    ASSERT_FALSE(isSeen("zaichouBtn"));
    // Four quick taps where the button will appear. They may hurry the lamp, but must not count as
    // a tap on the button once it shows, so the requests stay at one.
    for (int taps = 0; taps < 4; taps++) {
        tapAtOnce(again);
        player.pass(180ms);
    }
    rest();
    EXPECT_TRUE(isSeen("zaichouBtn"));
    EXPECT_EQ(server.received<chongwuChouKa::qifu>(), 1);
}

TEST_F(SmallGamesTest, WhatIsCaughtIsShownAndAnEmptyLakeCostsNothing)
{
    open(diaoyu);
    press("diaoyu_one");
    ASSERT_TRUE(comes([this] { return isSeen("reward_confirm_btn"); }, 16ms));
    EXPECT_EQ(game.player.m_gold, s_gold - 50);
    press("reward_confirm_btn");
    ASSERT_TRUE(comes([this] { return !isSeen("reward_confirm_btn"); }, 16ms));
    press("diaoyu_ten");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    tap("@Confirm");
    // 50 for the single catch and 500 for the ten.
    EXPECT_EQ(game.player.m_gold, s_gold - 550);

    server.refuse<dofishing>(dofishing::nothingLeft);
    // With this answer held back, the "0/4" can only come from the refusal.
    server.hold<fishing>();  // Which would tell that there is something left.
    press("diaoyu_one");
    EXPECT_TRUE(player.waitFor("0/4"));
    EXPECT_EQ(gold(), s_gold - 550);
}

TEST_F(SmallGamesTest, TheLastCatchStaysUntilItIsRead)
{
    open(diaoyu);
    press("diaoyu_one");
    // The event closes while the catch is still to be read, and the time passed takes the page
    // beyond its end.
    server.change([](ServerSettings& settings) { settings.open["fishing"] = 0; });
    Clock::pass(15min);
    ASSERT_TRUE(comes([this] { return isSeen("reward_confirm_btn"); }, 16ms));
    player.pass(5s);
    // Counted after a pause, so that requests already on their way don't disturb the comparison.
    const int asked = server.received<getActStatus>();
    player.pass(20s);
    EXPECT_EQ(server.received<getActStatus>(), asked) << "only he can say when he has read it";
    press("reward_confirm_btn");
    EXPECT_TRUE(player.waitFor("@ActivityOver"));
    EXPECT_TRUE(comes([this] { return !isSeen("diaoyu_one"); }, 16ms));
}

TEST_F(SmallGamesTest, WhatADrawBroughtWhoseAnswerWasLostIsPaidOnceAndInTheBag)
{
    // Adds up all counts in the server's bag, so any prize raises it, whatever it is.
    const auto things = [this] {
        int count = 0;
        server.change(visitor, [&](Role& role) {
            for (const auto& [id, held] : role.get<Bag>().counts)
                count += held;
        });
        return count;
    };
    // The first argument is only there to name the message type, which lose and received need. The
    // steps are then the same for fishing and the pet draw.
    const auto tryIt = [&]<class Draw>(Draw, nbActivityShowType page, std::string_view button, int price) {
        open(page);
        ASSERT_TRUE(comes([&] { return isSeen(button); }, 16ms));
        // The bag must be fresh before the draw, or finding it stale afterwards would mean
        // nothing.
        load<ItemModel>(game, *stage.scene(), [] {});
        ASSERT_TRUE(comes([this] { return game.get<ItemModel>().isFresh(); }, 16ms));
        const int before = things();
        const int64_t had = gold();
        server.roll(1);
        server.lose<Draw>();
        press(button);
        // The client's gold falls by one price although no reply told it so.
        EXPECT_TRUE(comes([&] { return game.player.m_gold == had - price; }, 16ms));
        EXPECT_EQ(gold(), had - price);
        EXPECT_GT(things(), before);
        EXPECT_FALSE(game.get<ItemModel>().isFresh()) << "the bag has what he has won";
        EXPECT_EQ(waiting, 0);

        server.lose<Draw>(false);
        press(button);
        // A second draw with a normal answer costs the price once more. Two requests in total show
        // that the lost one was never sent again.
        EXPECT_TRUE(comes([&] { return gold() == had - price * 2; }, 16ms)) << "nothing is locked";
        EXPECT_EQ(server.received<Draw>(), 2);
    };
    tryIt(dofishing(), diaoyu, "diaoyu_ten", 500);
    tryIt(chongwuChouKa::qifu(), chongwuchouka, "buyTenBtn", 2800);
}
