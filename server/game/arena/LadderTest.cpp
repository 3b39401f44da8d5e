/*
 * Plays the arena through its messages, as a client would, with a trained player who enters at the
 * foot of the ladder. The tests cover taking a foe's place, the check that has to come before each
 * fight, and what happens to somebody who stays away for three days. Where the messages don't show
 * enough, they look at or change the role directly on the server.
 */
#include "server/game/arena/Ladder.h"

#include "network/messages/arena.h"
#include "network/messages/gift.h"
#include "network/messages/mail.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Habits.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/mission/Progress.h"

using namespace std::chrono_literals;

namespace {

struct ArenaServerTest : ServerTest {
    ArenaServerTest()
    {
        player = server->enter("摆渡人");
        server->change(player, [](Role& role) { train(role, 60, 1.2); });
    }
    // The place counts from 0 in the list he is shown and is no rank. Each call asks for a new
    // list, so after a win it may name somebody else.
    ArenaPlayer at(int place) { return ask(getArenaData()).players.at(size_t(place)); }
    int rank() { return ask(getArenaData()).rank; }
    // The check has to come first, since the battle message is only accepted for the foe it has
    // stored.
    ArenaFought fight(const ArenaPlayer& foe)
    {
        EXPECT_EQ(ask(sendCheckRankList{foe.account, foe.rank}).answer, FoeChecked::May);
        return ask(ArenaBattle{foe.rank});
    }
};

}

// The newcomer's 201 means that 200 stood there before him. His win must put the beaten foe on
// exactly that rank, as the two swap and nobody else moves.
TEST_F(ArenaServerTest, WhoeverWinsTakesThePlaceOfTheOneAbove)
{
    const ArenaList before = ask(getArenaData());
    const ArenaPlayer foe = before.players.at(0), own = before.players.back();
    EXPECT_EQ(own.name, "摆渡人");
    EXPECT_EQ(own.rank, 201);
    EXPECT_TRUE(before.seconds > 0 && before.seconds <= 24 * 60 * 60) << before.seconds;
    int64_t gold = 0;
    server->change(player, [&](Role& role) { gold = held(role, Money::gold); });

    const ArenaFought fought = fight(foe);
    ASSERT_TRUE(fought.isWon());
    EXPECT_EQ(fought.told->newRank, foe.rank);
    EXPECT_EQ(fought.told->climbed, 201 - foe.rank);
    EXPECT_GT(fought.told->gold, 0);
    EXPECT_EQ(rank(), foe.rank);
    server->change(player, [&](Role& role) {
        EXPECT_EQ(Ladder::standsAt(role.world, 201), otherOf(role, foe.account).id);
        int64_t won = fought.told->gold;
        // The cards may bring gold as well, which has to be added or the sum below would be short.
        if (fought.cards.at(0).id == Money::gold)
            won += fought.cards[0].num;
        EXPECT_EQ(held(role, Money::gold), gold + won);
        EXPECT_EQ(held(role, Money::endurance), Endurance::most - 2);
        // Having reached rank 150 would fulfil a mark of 150 but not one of 149.
        for (const int mark : {foe.rank - 1, foe.rank}) {
            Reached reached{.what = Reached::ArenaRank, .mark = mark};
            Adds<Reached>::to(reached, role);
            EXPECT_EQ(reached.amount, mark == foe.rank);
        }
    });
}

TEST_F(ArenaServerTest, OnlyWhomTheLastCheckHasFoundIsFought)
{
    const ArenaPlayer first = at(0), second = at(1);
    EXPECT_EQ(ask(ArenaBattle{first.rank}).status, ArenaFought::RanksChanged);  // Nobody was asked for.
    // The account and the rank belong to different foes. The check still remembers who stands at
    // the first one's rank, so a battle for the second one's rank doesn't match it.
    EXPECT_EQ(ask(sendCheckRankList{second.account, first.rank}).answer, FoeChecked::Changed);
    EXPECT_EQ(ask(ArenaBattle{second.rank}).status, ArenaFought::RanksChanged);
    // Nobody stands at 0 or 500, and nobody can challenge himself.
    EXPECT_EQ(refusal(sendCheckRankList{first.account, 0}), Error::BadMessage);
    EXPECT_EQ(refusal(sendCheckRankList{first.account, 500}), Error::BadMessage);
    EXPECT_EQ(refusal(sendCheckRankList{player.account, 201}), Error::BadMessage);

    // From an old list, on which somebody else has his own place.
    EXPECT_EQ(ask(sendCheckRankList{first.account, 201}).answer, FoeChecked::Changed);
    EXPECT_EQ(ask(ArenaBattle{201}).status, ArenaFought::RanksChanged);

    fight(first);
    EXPECT_EQ(ask(ArenaBattle{first.rank}).status, ArenaFought::RanksChanged);  // Once.
    // One point of endurance is less than a fight costs, and the full bag must stop him already at
    // the check.
    server->change(player, [](Role& role) {
        role.get<Endurance>().add(-int(held(role, Money::endurance)) + 1);
        fill(role, BAG_TYPE::daoju);
    });
    const int before = rank();
    EXPECT_EQ(ask(sendCheckRankList{second.account, second.rank}).answer, FoeChecked::BagsFull);
    // With room in the bag the check passes, so it is the missing endurance that refuses the
    // battle, and his rank must stay.
    server->change(player, [](Role& role) { role.get<Bag>().counts.clear(); });
    ask(sendCheckRankList{second.account, second.rank});
    EXPECT_NE(refusal(ArenaBattle{second.rank}), 0);
    EXPECT_EQ(rank(), before);

    server->change(player, [](Role& role) { role.get<Profile>().level = 13; });
    EXPECT_EQ(refusal(getArenaData()), Error::Told);
}

TEST_F(ArenaServerTest, OthersClimbWhileHeIsAwayAndEachEveningIsPaidOnce)
{
    for (int i = 0; i < 6; i++)
        fight(at(0));
    // Makes him weak after his climb, so that those below him can win.
    server->change(player, [](Role& role) { train(role, 20, 0.1); });
    const int before = rank();
    Clock::pass(24h * 3);
    EXPECT_GT(rank(), before);

    int attacks = 0, lost = 0, paid = 0;
    // Reads both mailboxes page by page, going on from the last id seen, until a page has fewer
    // than ten letters.
    for (const auto kind : {Mail::Battle, Mail::System})
        for (int last = 0;;) {
            const Mail::Page page = ask(Mail::getMailList{kind, last});
            for (const Mail::Entry& mail : page.mails) {
                attacks += mail.letter >= 1 && mail.letter <= 3;
                lost += mail.letter == 2;
                paid += mail.letter == 4;
                last = mail.id;
            }
            if (page.mails.size() < 10)
                break;
        }
    EXPECT_GT(lost, 0);
    // No more than four attacks for each of the three days.
    EXPECT_LE(attacks, 4 * 3);
    EXPECT_EQ(paid, 3);
    const auto waiting = ask(rewardCenter::getInfo()).records;
    // One record for each evening, with prestige second as Ladder::rewards orders it.
    ASSERT_EQ(waiting.size(), 3u);
    EXPECT_EQ(waiting[0].rewards.at(1).id, Money::prestige);
}
