/*
 * Checks the campaign's rules on a running server: which stages and grades are open, how star
 * boxes are claimed, and how used up tries come back. Wins are recorded straight on the role
 * instead of being fought, while boxes and tries go through the messages a client sends. The
 * player starts with level 50, 100 gold and no silver, and the sums expected later rest on that.
 */
#include "server/game/battle/Campaign.h"

#include "data/data_battle_battle.h"
#include "network/messages/battle.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;

namespace {

struct CampaignTest : ServerTest {
    CampaignTest()
    {
        player = server->enter("摆渡人", [](Role& role) {
            role.get<Profile>().level = 50;
            role.get<Purse>() = {.gold = 100, .silver = 0};
        });
    }
    // Passes through openStage, so a test can't win a stage that isn't open yet.
    void win(int stage, int grade, int times = 1)
    {
        server->change(player, [&](Role& role) { won(role, openStage(role, stage, grade), grade, times); });
    }
    // Catches the refusal inside the change to hand its code out; 0 means that the stage is open.
    int whyNot(int stage, int grade)
    {
        int code = 0;
        server->change(player, [&](Role& role) {
            try {
                openStage(role, stage, grade);
            } catch (const Refusal& refusal) {
                code = refusal.code;
            }
        });
        return code;
    }
};

}

TEST_F(CampaignTest, AStageOpensBehindTheLastWonOneAndAGradeBehindTheOneBelow)
{
    EXPECT_EQ(whyNot(110101, 1), 0);
    EXPECT_EQ(whyNot(110102, 1), Error::NotOpen);
    EXPECT_EQ(whyNot(110101, 2), Error::BadMessage);  // It has but one.
    EXPECT_EQ(whyNot(4711, 1), Error::BadMessage);
    for (const int stage : {110101, 110102, 110103})
        win(stage, 1);
    EXPECT_EQ(whyNot(110104, 2), Error::NotOpen);
    win(110104, 1);
    EXPECT_EQ(whyNot(110104, 2), 0);

    // Sets furthest by hand to get there without winning all stages before it, one level short of
    // what the field needs.
    server->change(player, [](Role& role) {
        role.get<Campaign>().furthest = 160101;
        role.get<Profile>().level = 84;
    });
    EXPECT_EQ(whyNot(160101, 1), Error::Told);  // Its field opens at 85.
}

TEST_F(CampaignTest, AStarBoxIsClaimedOnceAndForGood)
{
    EXPECT_EQ(refusal(getBattleReward{1101, 1}), Error::BadMessage);
    // Five stages at grade 2 give the 10 stars that make the box ready.
    server->change(player, [](Role& role) {
        role.get<Campaign>().furthest = 110106;
        for (int stage = 110101; stage <= 110105; stage++)
            role.get<Campaign>().grades[stage] = 2;
    });
    EXPECT_EQ(ask(getBaseInfo()).dots.starBoxes, 1);
    EXPECT_EQ(ask(getSubLevelList{1101}).state.box, std::vector<int>{FieldState::Ready});

    server->change(player, [](Role& role) { fill(role, BAG_TYPE::zhuangbei); });
    // Adds equipment until the bag really counts as full, so that the claim is refused for that
    // reason.
    server->change(player, [](Role& role) {
        while (fullBags(role, {BAG_TYPE::zhuangbei}).empty())
            give(role, {ITEM_TYPE::zhuangbei, 1102});
    });
    EXPECT_EQ(refusal(getBattleReward{1101, 1}), Campaign::BagsFull);
    server->change(player, [](Role& role) { extend(role, BAG_TYPE::zhuangbei); });
    EXPECT_EQ(ask(getBattleReward{1101, 1}).boxesLeft, 0);
    // He began without silver, so all of it comes from the box.
    server->change(player, [](Role& role) { EXPECT_EQ(role.get<Purse>().silver, 20000); });

    // The claim must have been saved, not just held in memory.
    restart();
    EXPECT_EQ(refusal(getBattleReward{1101, 1}), Error::BadMessage);
    EXPECT_EQ(ask(getSubLevelList{1101}).state.box, std::vector<int>{FieldState::Taken});
    // The field has a single box, so 1 is the only number that exists.
    for (const int box : {0, 2, -1})
        EXPECT_EQ(refusal(getBattleReward{1101, box}), Error::BadMessage);
}

TEST_F(CampaignTest, TriesComeBackByNightForATokenOrForGold)
{
    const auto tries = [this] { return ask(getSubLevelList{1101}).stages.at(110101).cnt; };
    win(110101, 1, 99);
    EXPECT_EQ(tries(), 0);
    Clock::pass(24h);
    EXPECT_EQ(tries(), 99);
    EXPECT_EQ(refusal(buyBatTimes{110101, buyBatTimes::Buy}), Campaign::TriesLeft);

    server->change(player, [](Role& role) { give(role, {ITEM_TYPE::daoju, 4029, 1}); });
    // Each pair is the price named and the gold left after buying. The token pays the first time,
    // so 100 stays although 20 is named; then 20, 30 and 40 leave 80, 50 and 10.
    const std::pair<int, int> prices[]{{20, 100}, {20, 80}, {30, 50}, {40, 10}};  // The token comes first.
    for (const auto& [price, left] : prices) {
        win(110101, 1, 99);
        // Without Buy the message only tells the price, so there are still no tries.
        EXPECT_EQ(ask(buyBatTimes{110101}).spend, price);
        EXPECT_EQ(tries(), 0);
        EXPECT_EQ(ask(buyBatTimes{110101, buyBatTimes::Buy}).gold, left);
        EXPECT_EQ(tries(), 99);
    }
    win(110101, 1, 99);
    // The 10 gold left don't pay for another round.
    EXPECT_EQ(refusal(buyBatTimes{110101, buyBatTimes::Buy}), 100004);
    // The second stage is open though not won, which is enough to ask; the third is still closed.
    EXPECT_EQ(refusal(buyBatTimes{110102}), 0);
    EXPECT_EQ(refusal(buyBatTimes{110103}), Error::NotOpen);
}
