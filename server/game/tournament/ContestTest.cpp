/*
 * Plays one contestant through the server by messages and checks the replies. It goes behind the
 * messages only to set the scene, with server->change training roles, filling bags or awarding
 * points. The fixture starts on Saturday noon, so ten hours more reach the evening rest and
 * thirteen after that the next week. A fight takes two messages, checkFight and then getFightData,
 * and the second holds only for the foe whom the first has passed. Several tests therefore send
 * one without the other, or change the role in between.
 */
#include "server/game/tournament/Contest.h"

#include "network/messages/gift.h"
#include "network/messages/mail.h"
#include "network/messages/tournament.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Mails.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;
using namespace biwuSystem;

namespace {

struct TournamentServerTest : ServerTest {
    TournamentServerTest()
    {
        waitUntil(6, 12);
        player = server->enter("摆渡人");
        server->change(player, [](Role& role) {
            train(role, 60, 1.2);
            Tournament::rankOf(role);  // Makes the others, too.
        });
    }
    // Goes on hour by hour from the present, so it only moves forwards, and doesn't move at all if
    // that weekday and hour are already there. Sunday is 7 here, not 0.
    void waitUntil(int weekday, int hour)
    {
        while (Days::weekday() != weekday || Days::hour() != hour)
            Clock::pass(1h);
    }
    BaseInfo info() { return ask(biwuSystem::getBaseInfo()); }
    // Both messages in their order; the foe has to be in the list that belongs to the kind of
    // challenge, or the check is refused.
    Fought fight(int64_t foe, Challenge why)
    {
        EXPECT_EQ(ask(checkFight{foe, why}).answer, FoeChecked::May);
        return ask(getFightData{foe, why});
    }
};

}

TEST_F(TournamentServerTest, AWinIsWorthMoreAgainstTheStrongerAndBringsOthers)
{
    const BaseInfo before = info();
    ASSERT_EQ(before.offered.size(), 3u);
    EXPECT_TRUE(before.best.empty());
    EXPECT_EQ(before.score, 0);
    EXPECT_EQ(before.rank, 0);
    const Contender& weakest = before.offered[0];
    Fought fought;
    // A lost duel leaves the offered as they are, so the same foe can be tried again. Each round
    // costs a try, and the win has to come before they run out.
    while (!fought.isWon())
        fought = fight(weakest.roleId, Challenge::Duel);
    const BaseInfo after = info();
    EXPECT_GT(fought.score, 0);
    EXPECT_GE(after.score, fought.score);
    EXPECT_GT(after.rank, 0);
    EXPECT_LT(after.tries, before.tries);
    EXPECT_LT(after.endurance, before.endurance);
    // The draw after a win leaves out all who were offered before it.
    for (const Contender& next : after.offered)
        EXPECT_NE(next.roleId, weakest.roleId);
}

TEST_F(TournamentServerTest, OnlyWhomTheLastCheckHasAllowedIsFoughtAndOnce)
{
    const BaseInfo now = info();
    const int64_t foe = now.offered[1].roleId;
    int64_t stranger = 0;
    server->change(player, [&](Role& role) {
        stranger = role.id;
        // With full bags the check gets as far as BagsFull, which comes after the foe has been
        // looked up.
        fill(role, BAG_TYPE::daoju);
    });
    EXPECT_EQ(refusal(getFightData{foe, Challenge::Duel}), Error::BadMessage);
    // His own id stands in none of the lists, and 7 is no kind of challenge at all.
    for (const Challenge why : {Challenge::Duel, Challenge::Revenge, Challenge::Heaven, Challenge(7)})
        EXPECT_EQ(refusal(checkFight{stranger, why}), Error::BadMessage);
    // Being offered for a duel doesn't make the foe an enemy.
    EXPECT_EQ(refusal(checkFight{foe, Challenge::Revenge}), Error::BadMessage);
    EXPECT_EQ(ask(checkFight{foe, Challenge::Duel}).answer, FoeChecked::BagsFull);
    // An answer of BagsFull leaves nobody to fight.
    EXPECT_EQ(refusal(getFightData{foe, Challenge::Duel}), Error::BadMessage);

    server->change(player, [](Role& role) { role.get<Bag>().counts.clear(); });
    fight(foe, Challenge::Duel);
    // The fight has used up the check, whether it was won or lost.
    EXPECT_EQ(refusal(getFightData{foe, Challenge::Duel}), Error::BadMessage);
    // Exactly one less: none of the refused messages has cost a try.
    EXPECT_EQ(info().tries, now.tries - 1);

    // Who isn't allowed any more can't be fought for what another one is worth.
    const BaseInfo then = info();
    EXPECT_EQ(ask(checkFight{then.offered[0].roleId, Challenge::Duel}).answer, FoeChecked::May);
    server->change(player, [](Role& role) { fill(role, BAG_TYPE::daoju); });
    // This check has already set the worth to that of place 2, Much, before the bags stop it. If
    // the foe of the first check were still allowed, he could be fought for Much instead of
    // Little.
    EXPECT_EQ(ask(checkFight{then.offered[2].roleId, Challenge::Duel}).answer, FoeChecked::BagsFull);
    EXPECT_EQ(refusal(getFightData{then.offered[0].roleId, Challenge::Duel}), Error::BadMessage);
}

TEST_F(TournamentServerTest, WhoeverHasBeatenHimIsAnEnemyUntilHisRevenge)
{
    int64_t foe = 0;
    server->change(player, [&](Role& role) {
        Role& strong = otherOf(role, people(role).front().id);
        foe = strong.id;
        train(strong, 90, 1.2);
        // The other one attacks here, straight through contest, so the player's loss is what makes
        // an enemy.
        EXPECT_TRUE(Tournament::contest(strong, role, Tournament::Worth::Fair).duel.won);
        // Weak again, so that the one revenge below is won.
        train(strong, 31, 0.1);
    });
    ASSERT_EQ(ask(getEnemyList()).enemies.size(), 1u);
    EXPECT_EQ(ask(getEnemyList()).enemies[0].roleId, foe);
    EXPECT_TRUE(fight(foe, Challenge::Revenge).isWon());
    EXPECT_TRUE(ask(getEnemyList()).enemies.empty());
}

TEST_F(TournamentServerTest, AmongTheBestOnlyThoseAboveCanBeChallenged)
{
    EXPECT_EQ(ask(getTianbangList()).best.size(), 20u);
    server->change(player, [](Role& role) {
        const auto& second = Tournament::standings(role.world).at(1);
        Tournament::award(role, second.points);  // He came later, and stands behind.
    });
    const Ranking list = ask(getTianbangList());
    ASSERT_EQ(list.own.rank, 3);
    // The list starts with rank 1, so with the player third, index 1 is the second and index 3 the
    // fourth.
    const int64_t above = list.best[1].roleId, below = list.best[3].roleId;
    EXPECT_EQ(refusal(checkFight{below, Challenge::Heaven}), Error::BadMessage);
    EXPECT_EQ(ask(checkFight{above, Challenge::Heaven}).answer, FoeChecked::May);
    server->change(player, [](Role& role) { Tournament::award(role, 10'000); });  // Meanwhile he passes him.
    // The ranking isn't asked for again, so the foe is still among those shown above him. Changed
    // warns that the worth has fallen, but the fight stays allowed.
    EXPECT_EQ(ask(checkFight{above, Challenge::Heaven}).answer, FoeChecked::Changed);
    EXPECT_GT(ask(getFightData{above, Challenge::Heaven}).score, 0);
}

TEST_F(TournamentServerTest, AtNightTheBestThreeStandThereAndNobodyFights)
{
    const int64_t foe = info().offered[0].roleId;
    waitUntil(6, 22);
    const BaseInfo night = info();
    EXPECT_EQ(night.best.size(), 3u);
    EXPECT_TRUE(night.offered.empty());
    EXPECT_EQ(refusal(checkFight{foe, Challenge::Duel}), 3100001);
    EXPECT_EQ(refusal(getRefreshHero()), 3100001);
    EXPECT_EQ(refusal(addChallengeTimes{1}), 3100001);
}

TEST_F(TournamentServerTest, SaturdayEveningPaysOnceAndSundayBeginsAnew)
{
    // Counts the waiting records of this one kind, so other rewards don't disturb the test.
    const auto paid = [this] {
        const auto waiting = ask(rewardCenter::getInfo()).records;
        return std::ranges::count(waiting, 16, &rewardCenter::Waiting::Record::kind);
    };
    // Asks for the offered anew each time, since a win replaces them.
    for (int i = 0; i < 3; i++)
        fight(info().offered[0].roleId, Challenge::Duel);
    EXPECT_EQ(paid(), 0);
    waitUntil(6, 22);
    EXPECT_EQ(paid(), 1);
    EXPECT_EQ(info().best.size(), 3u);
    waitUntil(7, 11);
    EXPECT_EQ(info().score, 0);
    // Still one: the new week neither pays again nor takes away what waits.
    EXPECT_EQ(paid(), 1);
}

TEST_F(TournamentServerTest, WhoHasNoPointsIsToldOfNoLoss)
{
    const int64_t foe = info().offered[0].roleId;
    server->change(player, [foe](Role& role) {
        Role& other = *role.world.find(foe);
        train(other, 90);
        // Repeated until the attacker wins, as one fight may go either way. The player never
        // attacks and so stays without points.
        while (!Tournament::contest(other, role, Tournament::Worth::Little).duel.won) { }
    });
    EXPECT_EQ(ask(Mail::getMailList{Mail::Battle, 0}).mails.front().letter, int(Letter::DuelLostInVain));
}

TEST_F(TournamentServerTest, MoreTriesArePaidOneByOneUpToTheDaysLimit)
{
    server->change(player, [](Role& role) { role.get<Purse>().gold = 100; });
    const BaseInfo before = info();
    ASSERT_EQ(before.forSale, 3);
    const TriesBought bought = ask(addChallengeTimes{3});
    EXPECT_EQ(bought.tries, before.tries + 3);
    EXPECT_EQ(bought.gold, 100 - 3 * before.price);
    // The day's three are sold, so even one more is too many; a negative number is refused before
    // that is looked at.
    EXPECT_NE(refusal(addChallengeTimes{1}), 0);
    EXPECT_NE(refusal(addChallengeTimes{-2}), 0);
    // Sunday noon is another day, and what was bought counts for one day only.
    waitUntil(7, 12);
    EXPECT_EQ(info().forSale, 3);
}
