#include "rules/TournamentRules.h"

#include "data/data_biwu_jiangli_biwu_jiangli.h"

std::vector<RewardTriple> TournamentRules::rewards(const data_biwu_jiangli_biwu_jiangli& ranks, int level)
{
    constexpr int s_silver = 2;
    std::vector<RewardTriple> things{{ITEM_TYPE::daoju, s_silver, ranks.fix + ranks.ratio * level}};
    for (size_t i = 0; i < ranks.rewardIds.size(); i++)
        things.push_back({ITEM_TYPE(ranks.rewardTypes[i]), ranks.rewardIds[i], ranks.rewardNums[i]});
    return things;
}

std::vector<RewardTriple> TournamentRules::rewards(int rank, int level)
{
    for (const auto& ranks : table<data_biwu_jiangli_biwu_jiangli>())
        if (rank >= ranks.min && (rank <= ranks.max || ranks.max == 0))
            return rewards(ranks, level);
    return {};
}
