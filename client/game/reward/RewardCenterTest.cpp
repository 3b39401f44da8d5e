/*
 * Plays the reward centre from the player's side against a server whose answers can be refused or
 * lost. Each test changes what the role is owed, opens the popup, taps as a player would, and then
 * compares the texts on the screen with the gold held by the client or the server.
 */
#include "game/PlayerTest.h"
#include "game/popups/RewardLayerMgr.h"
#include "server/game/Bags.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

struct RewardCenterTest : PlayerTest {
    void open(const std::function<void(Role&)>& change)
    {
        become([&](Role& role) {
            // The purse is emptied before the change, so a test counts gold from zero unless its
            // own change sets another sum.
            role.get<Purse>() = {};
            change(role);
        });
        RewardLayerMgr::createLayerByType(game, RewardLayerMgrType::rewardCenter, scene());
        ASSERT_TRUE(player.waitFor("@RewardCenter"));
        player.pass(500ms);
    }
    int64_t gold()
    {
        return look([](Role& role) { return role.get<Purse>().gold; });
    }
};

const RewardTriple s_gold{.type = ITEM_TYPE::daoju, .id = Money::gold, .num = 50};

// Each reward holds 50 gold, so the sum tells how many were given: 50 for one, 100 for both.
void oweTwice(Role& role)
{
    owe(role, Owed::Compensation, {s_gold, {ITEM_TYPE::cailiao, 4012, 3}});
    owe(role, Owed::WarSupreme, {s_gold}, {"2"});
}

}

TEST_F(RewardCenterTest, GivesWhatIsOwedOneByOneAndThenTheRest)
{
    open(oweTwice);
    EXPECT_TRUE(player.sees("待领奖励 2"));
    EXPECT_TRUE(player.sees("亚军"));
    ASSERT_TRUE(player.tapNamed("takeBtn"));
    EXPECT_TRUE(player.waitFor("待领奖励 1"));
    EXPECT_EQ(game.player.m_gold, 50);
    EXPECT_EQ(game.player.m_rewardcenterNum, 1);

    player.pass(500ms);
    ASSERT_TRUE(player.tap("@ClaimAll"));
    EXPECT_TRUE(player.waitFor("@GetRewards"));
    // Claiming everything closes the reward centre, so its counter is gone while the message box
    // is up.
    EXPECT_FALSE(player.sees("待领奖励"));
    EXPECT_EQ(game.player.m_gold, 100);
    EXPECT_FALSE(game.player.m_isShowRewardCenter);
}

TEST_F(RewardCenterTest, AFullBagIsMadeRoomInAndNothingIsLost)
{
    open([](Role& role) {
        fill(role, BAG_TYPE::zhuangbei);
        // Gold to buy slots with. It also makes the purchase visible below, as the sum falls under
        // 100.
        role.get<Purse>().gold = 100;
        owe(role, Owed::Compensation, {{ITEM_TYPE::zhuangbei, 1001}});
    });
    ASSERT_TRUE(player.tap("@ClaimAll"));
    EXPECT_TRUE(player.waitFor("去整理"));
    // The claim met a full bag, so the reward is not marked as taken and still counts.
    EXPECT_TRUE(player.sees("待领奖励 1"));
    for (int box = 0; box < 2; box++) {  // Five slots more, for gold.
        player.pass(500ms);
        player.tapNamed("confirm_btn");
    }
    // The second claim may only start when the slots are paid for and no request is under way.
    ASSERT_TRUE(comes([this] { return game.player.m_gold < 100 && waiting == 0; }, 16ms));
    player.pass(500ms);
    ASSERT_TRUE(player.tap("@ClaimAll"));
    EXPECT_TRUE(player.waitFor("@GetRewards"));
}

TEST_F(RewardCenterTest, ARewardWhoseAnswerWasLostIsTakenOnce)
{
    open(oweTwice);
    server.refuse<rewardCenter::getReward>(0, "船还没到");
    ASSERT_TRUE(player.tap("@ClaimAll"));
    EXPECT_TRUE(comes([this] { return player.sees("船还没到") || !told.empty(); }, 16ms));
    // A refusal only shows its message. Both rewards still wait.
    EXPECT_TRUE(player.sees("待领奖励 2"));
    server.answerReally<rewardCenter::getReward>();

    server.lose<rewardCenter::getReward>();
    player.pass(500ms);
    ASSERT_TRUE(player.tapNamed("takeBtn"));
    EXPECT_TRUE(player.waitFor("待领奖励 1"));
    // The server did its work although the answer was lost. A second giving would have made this
    // 100.
    EXPECT_EQ(gold(), 50);
    EXPECT_EQ(waiting, 0);
}

TEST_F(RewardCenterTest, WhatCameWhileHeLookedIsTakenAndShownWithTheRest)
{
    open(oweTwice);
    // The open list is not told of this third reward, so its rows still show two.
    server.change(
        visitor, [](Role& role) { owe(role, Owed::Event, {{.id = Money::gold, .num = 33}}, {""}); });
    tap("@ClaimAll");
    ASSERT_TRUE(player.waitFor("@GetRewards"));
    // 50 + 50 + 33. The message box shows the things from the server's answer and not those of the
    // rows.
    EXPECT_TRUE(player.sees("133"));
    EXPECT_EQ(gold(), 133);
}
