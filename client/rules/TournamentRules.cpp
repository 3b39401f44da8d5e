/*
 * Finds the row for a rank and puts the silver, which depends on the player's level, in front of
 * the row's other things.
 */
#include "rules/TournamentRules.h"

#include "data/data_biwu_jiangli_biwu_jiangli.h"
#include "rules/LevelRewards.h"

std::vector<RewardTriple> TournamentRules::rewards(const data_biwu_jiangli_biwu_jiangli& ranks, int level)
{
    constexpr int s_silver = 2;
    auto things = rewardsOf(ranks);
    things.insert(
        things.begin(), RewardTriple{ITEM_TYPE::daoju, s_silver, levelCount(ranks.fix, ranks.ratio, level)});
    return things;
}

std::vector<RewardTriple> TournamentRules::rewards(int rank, int level)
{
    // A `max` of 0 leaves a row open towards the last ranks. The first row that fits wins; a rank
    // that fits none brings nothing.
    for (const auto& ranks : table<data_biwu_jiangli_biwu_jiangli>())
        if (rank >= ranks.min && (rank <= ranks.max || ranks.max == 0))
            return rewards(ranks, level);
    return {};
}
