// What each place, floor or sum of damage brings:
//
//     openRewardPreview(m_game, {.title = "@TalkSwordReward", .rows = floors});
#pragma once

#include "rules/LevelRewards.h"
#include "utility/RewardEntry.h"

class Game;

struct RewardPreview {
    struct Row {
        std::string title;
        std::vector<RewardEntry> rewards;  // At most four are shown.
    };
    std::string title = "@RewardPreview";
    std::string caption = {};  // Above the list.
    std::vector<Row> rows;
};
void openRewardPreview(Game&, RewardPreview);

// Of a table's row with "title", "type", "itemid" and "num" side by side, as the tower, the guild's dungeon
// and the war of servers have them. Where it has "silver", that comes on top of "num" for each level.
template <class Row> RewardPreview::Row previewOf(const Row& row, int level)
{
    constexpr int silver = 2;
    RewardPreview::Row preview{row.title, {}};
    for (size_t i = 0; i < row.itemid.size(); i++) {
        int count = row.num[i];
        if constexpr (requires { row.silver; })
            if (row.itemid[i] == silver)
                count = levelCount(row.silver, count, level);
        preview.rewards.push_back({.type = ITEM_TYPE(row.type[i]), .id = row.itemid[i], .num = count});
    }
    return preview;
}
