/*
 * Plays through the reward lists as a player would: open one, tap a row, look at the stage and at
 * what the server received. The fixture finds a row by its text and its button from there, so the
 * tests speak of rows by their titles. They cover refusals, lost answers, full bags, the row a
 * list starts with and the countdown of the online reward.
 */
#include "engine/Visitor.h"
#include "game/GameTest.h"
#include "game/popups/RewardLayerMgr.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"

namespace {

struct GiftListTest : GameTest {
    GiftListTest() { reach(10); }

    void reach(int level)
    {
        become([level](Role& role) { role.get<Profile>().level = level; });
    }
    void open(RewardLayerMgrType list, std::string_view text)
    {
        RewardLayerMgr::createLayerByType(game, list, scene());
        ASSERT_TRUE(player.waitFor(text));
        player.pass(600ms);
    }
    // Climbs from the text to the nearest ancestor that has a button beneath it, which is the row.
    // The text must therefore be on the stage and inside such a row.
    Node& button(std::string_view row)
    {
        Node* node = player.find(row);
        while (!node->find("takeBtn"))
            node = node->parent();
        return *node->find("takeBtn");
    }
    void take(std::string_view row)
    {
        // Taps the place of the button even if it is hidden, so a test can also try a gift that
        // isn't to be had. Then it waits until no request is open.
        player.tap(button(row).screenBounds().middle());
        comes([this] { return waiting == 0; });
        player.pass(600ms);
    }
    // Read from the button alone: a row counts as taken when its button is hidden.
    bool isTaken(std::string_view row) { return !button(row).visible(); }

    // Refused, it can be taken again; taken without an answer, it can't.
    template <class Take> void endure(std::string_view row)
    {
        server.refuse<Take>(1310);
        take(row);
        EXPECT_EQ(told, std::vector<std::string>{"服务器忙，请重试"});
        EXPECT_FALSE(isTaken(row));
        server.answerReally<Take>();
        server.lose<Take>();
        take(row);
        EXPECT_TRUE(isTaken(row));
        EXPECT_EQ(waiting, 0);
        // One request that was refused and one whose answer was lost; nothing was sent again by
        // itself.
        EXPECT_EQ(server.received<Take>(), 2);
        // Emptied because the next call compares the whole list of messages.
        told.clear();
    }

    Visitor player{stage};
};

}

TEST_F(GiftListTest, SigningInBringsOneGiftADay)
{
    open(RewardLayerMgrType::dailyLogin, "签到第1天");
    // The second day isn't ready yet, so the tap must not reach the server.
    take("签到第2天");
    EXPECT_EQ(server.received<dailyLoginReward::getReward>(), 0);
    take("签到第1天");
    EXPECT_TRUE(player.sees("@GetRewards"));
    EXPECT_EQ(game.player.m_gold, 50);
    EXPECT_EQ(game.player.m_qiandaoNum, 0);
    player.tap("@OK");
    player.tapNamed("tag_close");
    EXPECT_FALSE(player.sees("签到第1天"));
    // Opened afresh, so the taken state no longer comes from the list that was tapped.
    open(RewardLayerMgrType::dailyLogin, "签到第1天");
    EXPECT_TRUE(isTaken("签到第1天"));
}

TEST_F(GiftListTest, NothingIsTakenTwiceOrLost)
{
    // Three lists with a message type each, so the counts of requests in endure() don't mix.
    open(RewardLayerMgrType::dailyLogin, "签到第1天");
    endure<dailyLoginReward::getReward>("签到第1天");
    player.tapNamed("tag_close");
    open(RewardLayerMgrType::kaifuReward, "第1天");
    endure<kaifuReward::getReward>("第1天");
    player.tapNamed("tag_close");
    open(RewardLayerMgrType::levelReward, "达到5级");
    endure<levelReward::getReward>("达到5级");
}

TEST_F(GiftListTest, AFullBagIsExtendedFirst)
{
    for (const int level : {10, 12}) {  // Its bag is full before he opens the list, or afterwards.
        reach(level);
        const std::string row = "达到" + std::to_string(level) + "级";
        const auto fillBag = [this] {
            become([](Role& role) {
                role.get<Purse>().gold = 1000;
                fill(role, BAG_TYPE::zhuangbei);
            });
        };
        // At 10 the list is opened with the bag already full; at 12 the bag fills up behind an
        // open list.
        if (level == 10)
            fillBag();
        open(RewardLayerMgrType::levelReward, row);
        if (level == 12)
            fillBag();
        const int asked = server.received<levelReward::getReward>();
        take(row);
        // The request goes out in spite of the full bag: it is the reply that names the bags, not
        // a check beforehand.
        EXPECT_EQ(server.received<levelReward::getReward>(), asked + 1);
        // The first tap asks for more room and the second confirms it. The gift is still there
        // afterwards and has to be taken again.
        for (const std::string_view text : {"@kuozhankj", "@Confirm"}) {
            EXPECT_TRUE(player.tap(text)) << text;
            comes([this] { return waiting == 0; });
            player.pass(600ms);
        }
        EXPECT_FALSE(isTaken(row));
        take(row);
        EXPECT_TRUE(player.sees("@GetRewards"));
        player.tap("@OK");
        EXPECT_TRUE(isTaken(row));
        player.tapNamed("tag_close");
    }
}

TEST_F(GiftListTest, AGiftWithoutRoomHoldsUpNoOther)
{
    reach(12);
    server.change(visitor, [](Role& role) { fill(role, BAG_TYPE::zhuangbei); });
    open(RewardLayerMgrType::levelReward, "达到12级");
    take("达到12级");
    ASSERT_TRUE(player.sees("@beibaobz"));
    // Leaves the message about the bag without extending it. The gift for level 5 must then still
    // go through.
    stage.key(Key::Back);
    player.pass(600ms);
    take("达到5级");
    EXPECT_TRUE(player.sees("@GetRewards"));
}

TEST_F(GiftListTest, TheListBeginsWithWhatCanBeTakenNext)
{
    levelReward::Levels levels;
    // Levels 101 to 120, of which 101 to 110 are taken.
    for (int i = 1; i <= 20; i++) {
        levels.levels.push_back({.id = i, .level = i + 100, .item = {{.id = 1}}});
        if (i <= 10)
            levels.taken.push_back(i + 100);
    }
    server.answer<levelReward::getInfo>(levels);
    // At 115 the gifts from 111 on can be taken, and the lowest comes first. At 110 none can, so
    // the first one for later is chosen, which is 111 again. Either way 110 must lie out of sight
    // above.
    for (const auto& [level, top] : {std::pair(115, 111), {110, 111}}) {
        reach(level);
        open(RewardLayerMgrType::levelReward, "达到" + std::to_string(top) + "级");
        EXPECT_FALSE(player.sees("达到110级")) << level;
        player.tapNamed("tag_close");
    }
}

TEST_F(GiftListTest, StayingIsRewardedAsTheClockReachesZero)
{
    open(RewardLayerMgrType::onlineReward, "00:0");  // A minute, or a little less when the answer was late.
    EXPECT_TRUE(game.player.m_isShowOnlineReward);
    // Time is still left, so this tap sends nothing.
    take("00:0");
    EXPECT_EQ(server.received<onlineReward::getReward>(), 0);
    pass(60, 1s);
    EXPECT_TRUE(player.sees("00:00:00"));
    // The answer is lost, yet the list must go on to the next wait, which is two minutes.
    server.lose<onlineReward::getReward>();
    take("00:00:00");
    EXPECT_TRUE(player.sees("00:02:00") || player.sees("00:01:59"));

    // Answers arrive again from here on, so the second gift ends in the reward box and the list is
    // gone.
    server.lose<onlineReward::getReward>(false);
    pass(120, 1s);
    take("00:00:00");
    EXPECT_TRUE(player.sees("@GetRewards"));
    EXPECT_FALSE(player.sees("@OnlineReward"));
    // More than the 120 seconds that have just run out, so it must be the time of the gift after.
    EXPECT_GT(game.player.m_onlineRewardTime, 170);
}
