/*
 * Puts mails, owed rewards and counted deeds straight into a role on the test server, then
 * compares what ordinary requests answer. The fixture lets one player enter for each test, and
 * Clock::pass brings on the next day or the end of a term. The order of requests matters, since
 * reading a mail or taking a reward changes what the next one finds.
 */
#include "server/game/Mails.h"

#include "network/messages/gift.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;

namespace {

struct MailsTest : ServerTest {
    MailsTest() { player = server->enter("摆渡人"); }
};

}

TEST_F(MailsTest, ComeInPagesTheLatestFirstAndAreUnreadUntilThen)
{
    server->change(player, [](Role& role) {
        // Twelve are more than a page of ten, and the rank in each tells its place: the latest
        // comes first with 12.
        for (int i = 1; i <= 12; i++)
            sendMail(role, Letter::ArenaLost, {role, i});
        sendMail(role, Letter::Welcome);
    });
    EXPECT_EQ(ask(Broadcast::updateList()).mails->battle, 12);
    Clock::pass(24h);
    const Mail::Page first = ask(Mail::getMailList{Mail::Battle, 0});
    EXPECT_EQ(first.total, 12);
    ASSERT_EQ(first.mails.size(), 10u);
    EXPECT_EQ(first.mails[0].values[0].text, "摆渡人");
    EXPECT_EQ(first.mails[0].values[1].text, "12");
    EXPECT_EQ(first.mails[0].daysAgo, 1);
    // The id of the last mail shown asks for those before it: 12 - 10 = 2.
    EXPECT_EQ(ask(Mail::getMailList{Mail::Battle, first.mails.back().id}).mails.size(), 2u);
    const HeartReply heart = ask(Broadcast::updateList());
    // Only battle mails were fetched, so the welcome still counts as unread.
    EXPECT_EQ(heart.mails->battle, 0);
    EXPECT_EQ(heart.mails->system, 1);
}

TEST_F(MailsTest, WhatIsOwedWaitsSevenDaysAndIsGivenOnce)
{
    const RewardTriple gold{.id = Money::gold, .num = 50}, piece{ITEM_TYPE::zhuangbei, 1001};
    server->change(player, [&](Role& role) {
        owe(role, Owed::Compensation, {gold});
        owe(role, Owed::ArenaRank, {gold, piece}, {"3月2日", "12"});
        // Without room the piece keeps its whole record waiting, while the record with gold alone
        // can be taken.
        fill(role, BAG_TYPE::zhuangbei);
        role.get<Purse>().gold = 0;
    });
    const rewardCenter::Waiting waiting = ask(rewardCenter::getInfo());
    ASSERT_EQ(waiting.records.size(), 2u);
    EXPECT_EQ(waiting.fullBags.at(0).type, BAG_TYPE::zhuangbei);
    EXPECT_EQ(ask(getBaseInfo()).dots.rewardCentre.count, 2);

    const auto take = [](const rewardCenter::Waiting::Record& record) {
        return rewardCenter::getReward{rewardCenter::getReward::One, std::to_string(record.id)};
    };
    EXPECT_FALSE(ask(take(waiting.records[0])).fullBags.empty());
    EXPECT_EQ(ask(take(waiting.records[1])).money.gold, 50);
    EXPECT_EQ(refusal(take(waiting.records[1])), Error::Outdated);
    server->change(player, [](Role& role) {
        role.get<Purse>().gold = 1000;
        extend(role, BAG_TYPE::zhuangbei);
        role.get<Purse>().gold = 0;
        owe(role, Owed::Compensation, {{.id = Money::gold, .num = 7}});
    });
    // The purse was put to 0 after the extension, so 57 is the 50 that had to wait and the 7 new
    // ones.
    EXPECT_EQ(ask(rewardCenter::getReward{rewardCenter::getReward::All, ""}).money.gold, 57);

    server->change(player, [&](Role& role) { owe(role, Owed::Compensation, {gold}); });
    // Seven days to the second are already too long.
    Clock::pass(24h * 7);
    EXPECT_TRUE(ask(rewardCenter::getInfo()).records.empty());
}

TEST_F(MailsTest, DeedsAreCountedForEverAndForToday)
{
    server->change(player, [](Role& role) { count(role, Deed::ArenaFight, 2); });
    Clock::pass(24h);
    server->change(player, [](Role& role) {
        count(role, Deed::ArenaFight);
        auto& deeds = role.get<Deeds>();
        EXPECT_EQ(deeds.ever[int(Deed::ArenaFight)], 3);
        EXPECT_EQ((*deeds.today)[int(Deed::ArenaFight)], 1);
    });
}
