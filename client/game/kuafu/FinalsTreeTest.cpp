/*
 * Checks FinalsTree on answers built by after(), in which the outcome of each match is known
 * beforehand. The first test compares the tree with plain arithmetic after zero to four rounds;
 * the second damages such an answer in one spot at a time and expects the tree to stop just before
 * it.
 */
#include "game/kuafu/FinalsTree.h"

#include <gtest/gtest.h>

using cross::Division;

namespace {

using Keys = std::vector<std::string>;

// Sixteen players called "1" to "16", of whom the one who stands first wins each match.
cross::crossStakeList::Reply after(int rounds)
{
    cross::crossStakeList::Reply reply;
    for (int division = 0; division < 2; division++) {
        auto& players = reply.divisions.emplace_back();
        for (int i = 1; i <= 16; i++)
            players.push_back({.account = std::to_string(i), .server = division});
    }
    for (int round = 1; round <= rounds; round++) {
        auto& won = reply.won.emplace_back(2);
        // The winners of a round stand 1 << round places apart: in the second these are indexes 0,
        // 4, 8 and 12, called "1", "5", "9" and "13".
        for (size_t division = 0; division < 2; division++)
            for (size_t i = 0; i < 16; i += size_t(1) << round)
                won[division].push_back(reply.divisions[division][i].key());
    }
    return reply;
}

}

TEST(FinalsTree, TellsWhoMeetsWhomAfterEachRound)
{
    for (int rounds = 0; rounds <= 4; rounds++) {
        const FinalsTree tree(after(rounds), Division::Renowned);
        EXPECT_EQ(tree.fought(), rounds);
        EXPECT_EQ(
            std::ranges::count_if(tree.players, [&](const auto& player) { return !tree.isOut(player); }),
            16 >> rounds);
        for (int round = 1; round <= 4; round++) {
            // The last match of the round. For the second that is number 3, between places 16 - 4
            // = 12 and 16 - 2 = 14.
            const auto last = tree.match(round, (8 >> (round - 1)) - 1);
            ASSERT_EQ(last.has_value(), round <= rounds + 1) << rounds << " " << round;
            if (!last)
                continue;
            EXPECT_EQ(last->first, 16 - (1 << round));
            EXPECT_EQ(last->second, 16 - (1 << (round - 1)));
            EXPECT_EQ(last->winner.has_value(), round <= rounds);
        }
        EXPECT_EQ(tree.champion() != nullptr, rounds == 4);
    }
    EXPECT_EQ(FinalsTree(after(4), Division::Supreme).champion()->account, "1");
}

TEST(FinalsTree, ReadsAnOddAnswerAsFarAsItMakesSense)
{
    auto stranger = after(2);
    // Second round, first division, second match: a key that fits nobody. Only that division falls
    // back to one round, as each is read by itself.
    stranger.won[1][0][1] = "0#77";
    EXPECT_EQ(FinalsTree(stranger, Division::Supreme).fought(), 1);
    EXPECT_EQ(FinalsTree(stranger, Division::Renowned).fought(), 2);
    auto lone = after(1);
    // Takes away the second division's whole row of winners, not a single winner.
    lone.won[0].pop_back();
    EXPECT_EQ(FinalsTree(lone, Division::Renowned).fought(), 0);
    auto few = after(0);
    // Fifteen players are as good as none.
    few.divisions[0].pop_back();
    EXPECT_TRUE(FinalsTree(few, Division::Supreme).players.empty());
    EXPECT_FALSE(FinalsTree(few, Division::Supreme).match(1, 0));
}
