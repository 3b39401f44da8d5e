/*
 * Plays the finals of the war through messages while the clock is moved by hand. come() sets
 * weekday and hour, makes two servers and brings in one trained player with known silver, so it
 * has to run before bet(), silver() or owed(), which all act for that player. waitUntil() then
 * walks over the deadlines, and the answers to later messages show what came about meanwhile. Who
 * wins a fight isn't fixed, so a test either branches on the winner or writes a round into the
 * trees itself.
 */
#include "server/game/cross/Finals.h"

#include "network/messages/gift.h"
#include "rules/FinalsRules.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/Others.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;
using namespace cross;

namespace {

struct WarFinalsTest : ServerTest {
    void come(int weekday, int time)
    {
        waitUntil(weekday, time);
        server->change([](ServerSettings& settings) { settings.servers.resize(2); });
        server->roll(5);
        player = server->enter("摆渡人");
        server->change(player, [](Role& role) {
            train(role, 60, 1.2);
            role.get<Purse>().silver = s_silver;
        });
    }
    static void waitUntil(int weekday, int time)  // 1730 is half past five.
    {
        const auto goes = [](Clock::Moment::duration step, auto until) {
            while (!until())
                Clock::pass(step);
        };
        // Whole hours lead to the weekday and minutes to the time, 17:30 being 17 * 100 + 30 =
        // 1730. Nothing turns back: if the time of that weekday is past already, only the last
        // second goes by.
        goes(1h, [=] { return Days::weekday() == weekday; });
        goes(1min, [=] { return Days::hour() * 100 + Days::second() / 60 % 60 >= time; });
        Clock::pass(1s);
    }
    void bet(const Finalist& on, Division division, bool taken)
    {
        EXPECT_EQ(ask(crossStake{on.account, on.server, division}).isTaken, taken);
    }
    int64_t silver()
    {
        int64_t silver = 0;
        server->change(player, [&](Role& role) { silver = role.get<Purse>().silver; });
        return silver;
    }
    std::vector<RewardTriple> owed(Owed kind)
    {
        std::vector<RewardTriple> things;
        // The rewards of all matching records end up in one list, so its size counts rewards and
        // not records.
        for (const auto& record : ask(rewardCenter::getInfo()).records)
            if (record.kind == int(kind))
                things.insert(things.end(), record.rewards.begin(), record.rewards.end());
        return things;
    }

    static constexpr int64_t s_silver = 1'000'000, s_stake = 100'000, s_winnings = 200'000;
};

}

TEST_F(WarFinalsTest, WhoSignsUpInTimeFightsAndIsPaidForHisPlaceOnce)
{
    come(7, 1130);
    server->change(player, [](Role& role) { train(role, 90, 1.6); });
    EXPECT_FALSE(ask(isSignedUp()).isIn);
    EXPECT_TRUE(ask(crossApply()).isIn);
    EXPECT_TRUE(ask(crossApply()).isIn);
    EXPECT_TRUE(ask(isSignedUp()).isIn);

    waitUntil(7, 1201);
    EXPECT_NE(refusal(crossApply()), 0);
    EXPECT_GE(ask(crossReportSize()).signedUp, 2 * FinalsRules::players);
    EXPECT_NE(refusal(crossStakeList()), 0);

    waitUntil(7, 2101);
    const Bouts own = ask(crossBattleInfoHistory{player.account, player.idx});
    ASSERT_FALSE(own.all.empty());
    for (const Bout& bout : own.all) {
        const auto record = ask(crossBattleInfoShow{bout.id}).record();
        ASSERT_TRUE(record);
        EXPECT_EQ(record->isWon(), bout.winner == Bout::First);
    }
    // Among the strongest, though he has challenged nobody.
    const auto places = [this] { return owed(Owed::WarSupreme).size(); };
    EXPECT_EQ(places(), 2u);  // Gold and renown.
    // Another look an hour later has to find the same two rewards, else the places were paid
    // twice.
    waitUntil(7, 2200);
    EXPECT_EQ(places(), 2u);
}

TEST_F(WarFinalsTest, WhoHasSignedUpFightsAlthoughOperatorsHaveClosedTheWar)
{
    come(7, 1130);
    server->change(player, [](Role& role) { train(role, 90, 1.6); });
    EXPECT_TRUE(ask(crossApply()).isIn);
    waitUntil(7, 1201);
    // An entry of 0 makes War::stage() answer Closed, and War::enter() refuses from then on. Who
    // has signed up must get his rewards nonetheless.
    server->change([](ServerSettings& settings) { settings.open["war"] = 0; });
    waitUntil(1, 1001);
    EXPECT_EQ(owed(Owed::WarSupreme).size(), 2u);
}

TEST_F(WarFinalsTest, EveryRoundTakesOneBetOfADivisionAndTheTreeTellsWhoHasWonIt)
{
    come(7, 1701);
    const auto first = ask(crossStakeList());
    ASSERT_EQ(first.divisions.size(), 2u);
    const auto& players = first.divisions[0];
    ASSERT_EQ(players.size(), size_t(FinalsRules::players));
    EXPECT_TRUE(first.won.empty());
    bet(players[0], Division::Supreme, true);
    bet(players[2], Division::Supreme, false);
    bet(first.divisions[1][3], Division::Renowned, true);
    // A finalist named under the wrong division is refused outright, unlike a second bet, which is
    // answered with isTaken false.
    EXPECT_NE(refusal(crossStake{players[0].account, players[0].server, Division::Renowned}), 0);
    // Only the two bets that were taken cost silver: 1,000,000 - 2 * 100,000 = 800,000.
    EXPECT_EQ(silver(), s_silver - 2 * s_stake);
    EXPECT_EQ(ask(crossStakeList()).bets, (std::vector{players[0].key(), first.divisions[1][3].key()}));

    waitUntil(7, 1901);
    const auto then = ask(crossStakeList());
    ASSERT_EQ(then.won.size(), 1u);
    const auto& winners = then.won[0][0];
    ASSERT_EQ(winners.size(), 8u);
    // Places 0 and 1 meet in the first round, so winners[0] is one of these two. Either may win,
    // and the checks below follow hasWon.
    const bool hasWon = winners[0] == players[0].key();
    bet(players[0], Division::Supreme, false);  // While they fight.

    // Two of three bouts decide a match.
    const Bouts match = ask(crossBattleInfoHistory{
        players[0].account, players[0].server, players[1].account, players[1].server, 0});
    EXPECT_EQ(std::ranges::count(match.all, hasWon ? Bout::First : Bout::Second, &Bout::winner), 2);

    waitUntil(7, 1911);
    const auto bets = ask(crossStakeHistory()).all;
    ASSERT_EQ(bets.size(), 2u);
    // bets[1] is the bet on players[0], which was placed before the other: the latest comes first.
    EXPECT_EQ(bets[1].state, hasWon ? Bout::Claimable : Bout::Lost);
    EXPECT_EQ(ask(crossStakeList()).bets, (std::vector<std::string>{"", ""}));
    const auto loser = std::ranges::find_if(
        players, [&](const Finalist& player) { return !std::ranges::count(winners, player.key()); });
    bet(*loser, Division::Supreme, false);
}

TEST_F(WarFinalsTest, WinningsAreClaimedOnceOrPaidWhenTheSeasonEnds)
{
    come(7, 1701);
    const auto trees = ask(crossStakeList());
    bet(trees.divisions[0][0], Division::Supreme, true);
    bet(trees.divisions[1][0], Division::Renowned, true);
    server->change(player, [](Role& role) {  // Both will have won.
        auto& finals = War::finals(role.world);
        // Places 0, 2, 4 and so on win, so both bets on place 0 do. Both trees need the round,
        // since Finals::fought() counts those of the first alone.
        for (auto& tree : finals.trees) {
            tree.won.push_back({0, 2, 4, 6, 8, 10, 12, 14});
        }
    });
    waitUntil(7, 2130);
    const auto bets = ask(crossStakeHistory()).all;
    ASSERT_EQ(bets.size(), 2u);
    EXPECT_EQ(ask(crossStakeHistoryBonus{bets[0].id}).silver, s_winnings);
    EXPECT_EQ(refusal(crossStakeHistoryBonus{bets[0].id}), Error::Outdated);
    EXPECT_EQ(silver(), s_silver - 2 * s_stake + s_winnings);

    waitUntil(1, 1001);
    const auto paid = owed(Owed::WarBets);
    // Just the bet that wasn't claimed is left to be paid.
    ASSERT_EQ(paid.size(), 1u);
    EXPECT_EQ(paid[0].num, s_winnings);
}

TEST_F(WarFinalsTest, AToastTakesItsWineAndMayBeDrunkOnceADay)
{
    come(7, 2130);
    const auto champions = ask(crossHeroHistory());
    EXPECT_EQ(champions.champions.size(), 3u);
    EXPECT_TRUE(champions.mayToast);
    constexpr int s_noWine = 300001;
    EXPECT_EQ(refusal(crossToast{crossToast::Ten}), s_noWine);
    // Eleven are enough for Ten and then One. So the next refusal comes from the day and not from
    // missing wine, and tomorrow's toast needs no new gift.
    server->change(player, [](Role& role) { give(role, {ITEM_TYPE::lipin, 4904, 11}); });
    EXPECT_FALSE(ask(crossToast{crossToast::Ten}).rewards.empty());
    EXPECT_NE(refusal(crossToast{crossToast::One}), 0);
    EXPECT_EQ(ask(crossHeroHistory()).cups, 1);
    waitUntil(1, 0);
    EXPECT_FALSE(ask(crossToast{crossToast::One}).rewards.empty());
}
