/*
 * Plays the bag as a player does: using, choosing, renaming, extending and selling. open() gives
 * the role its things on the server before the bag is opened, so that the client loads them in the
 * ordinary way. The tests then tap by visible text or node name and compare the screen, the
 * client's numbers and, through count(), the server's stock. Several lose or refuse an answer to
 * see that the client neither hangs nor shows what is not so.
 */
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/form/form.h"
#include "game/owned/BookModel.h"
#include "game/owned/FormationModel.h"
#include "network/messages/usr.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

// Ids from the item table, with effects and prices that the expected numbers below depend on.
constexpr int s_bun = 4007, s_chest = 4005, s_key = 4006, s_choice = 4027, s_parcel = 4073, s_newName = 57,
              s_book = 5006;

struct BagTest : PlayerTest {
    // The player owns these and opens his bag.
    void open(
        std::initializer_list<std::pair<int, int>> things, const std::function<void(Role&)>& change = {})
    {
        become([&](Role& role) {
            // The whole purse is replaced, so silver starts at its default and the sales below can
            // be checked as exact sums. The 100 gold pay for extending the bag.
            role.get<Purse>() = {.gold = 100};
            for (const auto& [id, count] : things)
                give(role, {ITEM_TYPE::daoju, id, count});
            // Runs after the things were given, so that a change such as fill() finds them in the
            // bag already.
            if (change)
                change(role);
        });
        ChangeState(game, GAME_STATE::STATE_BEIBAO);
        ASSERT_TRUE(player.waitFor("@ExtendBag"));
    }
    // Reads the server's stock and not the client's model. An id that is not in the map counts as
    // 0.
    int count(int id)
    {
        int count = 0;
        server.change(visitor, [&](Role& role) {
            const auto& counts = role.get<Bag>().counts;
            count = counts.contains(id) ? counts.at(id) : 0;
        });
        return count;
    }
};

}

TEST_F(BagTest, UsesAsManyAsThePlayerWants)
{
    open({{s_bun, 80}});
    tap("@Use");
    // Six times ten goes past the limit of 50 for one use, which brings up the message that this
    // is the most.
    for (int i = 0; i < 6; i++)
        tap("+10");
    EXPECT_TRUE(player.sees("已经是最多了"));
    tap("@Confirm");
    // 50 buns at 25 each make 1250, and 80 less 50 leaves the 30 looked for next.
    EXPECT_TRUE(player.waitFor("1250 体力"));
    EXPECT_TRUE(player.waitFor("30"));
    EXPECT_EQ(count(s_bun), 30);
    EXPECT_TRUE(comes([this] { return game.player.m_strength > 1250; }));
}

TEST_F(BagTest, AChestOpensWithAKey)
{
    open({{s_chest, 3}});
    tap("@Use");
    EXPECT_TRUE(player.sees("铜钥匙不足"));
    // The missing key is noticed by the client, so no request goes out.
    EXPECT_EQ(server.received<useItem>(), 0);

    // The client knows nothing of these keys until the bag is entered again, which loads its
    // models anew.
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, s_key, 2}); });
    setState(game, GAME_STATE::STATE_BEIBAO);
    ASSERT_TRUE(comes([this] { return player.sees("铜钥匙") && !player.sees("不足"); }, 16ms));
    tap("@Use");
    tap("+10");
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("获得奖励"));
    // Ten more are asked for, but 2 keys open 2 of the 3 chests.
    EXPECT_EQ(count(s_chest), 1);
}

TEST_F(BagTest, AGiftGivesWhatWasChosen)
{
    open({{s_choice, 1}});
    tap("@Use");
    // Confirming with nothing chosen must bring a message and leave the box open for the choice
    // that follows.
    tap("@OK");
    EXPECT_TRUE(player.sees("请先选择一件"));
    tap("天道剑");
    tap("@OK");
    EXPECT_TRUE(player.waitFor("获得奖励"));
    EXPECT_EQ(server.last<useItem>()->name, "1415");
}

TEST_F(BagTest, ANewNameIsAskedForTwice)
{
    open({{s_newName, 1}});
    bool isKnown = false;
    // Loaded before the renaming, so that the model holds the old name. The board at the end shows
    // the new one only if the model was outdated.
    load<FormationModel>(game, scene(), [&] { isKnown = true; });
    ASSERT_TRUE(comes([&] { return isKnown; }));
    tap("@Use");
    player.tapNamed("nameBox");
    player.type("渡口来客");
    // The first tap brings the question, the second confirms it.
    tap("@RenameTitle");
    tap("@RenameTitle");
    EXPECT_TRUE(player.waitFor("改名成功"));
    EXPECT_TRUE(comes([this] { return game.player.m_name == "渡口来客"; }));
    EXPECT_EQ(count(s_newName), 0);
    openBoard(game);
    EXPECT_TRUE(player.waitFor("渡口来客"));
}

TEST_F(BagTest, AnAcceptedNameIsNotAskedForAgain)
{
    // Two of them, so that the count at the end tells one use from two.
    open({{s_newName, 2}});
    tap("@Use");
    player.tapNamed("nameBox");
    player.type("渡口来客");
    tap("@RenameTitle");
    server.lose<getBaseInfo>();  // Nobody tells what he is called.
    tap("@RenameTitle");
    EXPECT_TRUE(comes([this] { return !scene().find("nameBox"); }, 16ms));
    EXPECT_EQ(count(s_newName), 1);
}

TEST_F(BagTest, ARefusedNameStaysAndCanBeMended)
{
    open({{s_newName, 1}});
    // Somebody else takes the name first, so that the server refuses it.
    server.enter("渡口来客");
    tap("@Use");
    player.tapNamed("nameBox");
    player.type("渡口来客");
    tap("@RenameTitle");
    tap("@RenameTitle");
    ASSERT_TRUE(comes([this] { return !told.empty(); }, 16ms));
    EXPECT_TRUE(player.sees("渡口来客"));
    player.tapNamed("nameBox");
    // Typing adds to what the box still holds, which gives the longer name expected below.
    player.type("人");
    tap("@RenameTitle");
    tap("@RenameTitle");
    EXPECT_TRUE(comes([this] { return game.player.m_name == "渡口来客人"; }));
    EXPECT_TRUE(comes([this] { return !scene().find("nameBox"); }, 16ms));
}

TEST_F(BagTest, AFullBagGrowsForGoldAndThenTheParcelFits)
{
    open({{s_parcel, 2}}, [](Role& role) { fill(role, BAG_TYPE::daoju); });
    EXPECT_TRUE(player.sees("40/40"));
    tap("@ExtendBag");
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("40/45"));
    // Five more places cost 20 of the 100 gold.
    EXPECT_EQ(game.player.m_gold, 80);
}

TEST_F(BagTest, SellsWhatWasChosenAndARefusalChangesNothing)
{
    open({{s_bun, 2}, {s_key, 3}});
    tap("@Sell");
    EXPECT_FALSE(player.sees("热包子"));  // Nobody buys that.
    player.tapNamed("sellBtn");
    EXPECT_TRUE(player.sees("请至少选择一件"));

    tap("铜钥匙");
    player.tapNamed("sellBtn");
    EXPECT_TRUE(player.sees("确定出售铜钥匙×3？"));
    tap("@Cancel");
    EXPECT_EQ(server.received<sell>(), 0);
    // The request reaches a server that refuses it; the choice must outlast this, with its price
    // of 3 times 500.
    server.refuse<sell>(1310);
    player.tapNamed("sellBtn");
    tap("@Confirm");
    EXPECT_TRUE(comes([this] { return told == std::vector<std::string>{"服务器忙，请重试"}; }));
    EXPECT_TRUE(player.sees("铜钥匙"));
    EXPECT_TRUE(player.sees("1500"));

    server.answerReally<sell>();
    player.pass(500ms);
    player.tapNamed("sellBtn");
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("没有可以出售的"));
    EXPECT_EQ(game.player.m_silver, 1500);
    player.tapNamed("backBtn");
    // The back button leaves the selling first and not the bag, so what cannot be sold is seen
    // again.
    EXPECT_TRUE(player.sees("热包子"));
    EXPECT_EQ(count(s_key), 0);
}

TEST_F(BagTest, BooksThatAHeroReadsAreNotForSale)
{
    open({});
    // Put straight into the client's model; the server has no such books. The first is read by
    // hero 103, the second by nobody.
    game.get<BookModel>().set({{.id = 1, .resId = 5015, .level = 3, .star = 4, .cid = 103, .pos = 2},
        {.id = 2, .resId = 5006, .star = 3}});
    tap("武学");
    EXPECT_TRUE(player.sees("2/60"));
    EXPECT_TRUE(player.sees("装备于" + game.player.getHeroName(103)));
    tap("@Sell");
    // This level belongs to the worn book, so its absence shows that the book is not offered.
    EXPECT_FALSE(player.sees("LV.3"));
    EXPECT_TRUE(player.sees("卖油手"));
    EXPECT_TRUE(player.sees("600"));
}

TEST_F(BagTest, SoldBooksAreGoneOnBothSides)
{
    open({}, [](Role& role) { give(role, {ITEM_TYPE::wuxue, s_book, 2}); });
    tap("武学");
    tap("@Sell");
    tap("卖油手");
    player.tapNamed("sellBtn");
    // One of two equal books is sold, for 600. Here the sale goes through without a question to
    // confirm.
    EXPECT_EQ(game.player.m_silver, 600);
    EXPECT_EQ(game.get<BookModel>().all().size(), 1u);
    server.change(visitor, [](Role& role) { EXPECT_EQ(role.get<Books>().all.size(), 1u); });
}

TEST_F(BagTest, AfterALossThePlayerSeesWhatHeHasAndCanGoOn)
{
    open({{s_bun, 2}});
    // The server uses the bun though its answer is lost, so one of two is left, and the client
    // must not wait on.
    server.lose<useItem>();
    tap("@Use");
    tap("@Confirm");
    ASSERT_TRUE(comes([this] { return !told.empty(); }));
    EXPECT_EQ(waiting, 0);
    EXPECT_EQ(count(s_bun), 1);

    server.lose<useItem>(false);
    tap("@Use");  // The last one, so nothing has to be asked.
    // The client has to learn from the server that the bag is empty, as the reply that would have
    // told it is lost.
    EXPECT_TRUE(player.waitFor("背包是空的"));
    EXPECT_EQ(count(s_bun), 0);
}
