// Who fights: a hero with all that he wears, or an enemy. Shown values, previews and fights all come from it.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

// Amounts by rows of data_item_nature; percentages in hundredths of a per cent.
using Attributes = std::map<int, int64_t>;

struct Fighter {
    int card = 0;  // As getCardData knows it.
    int cls = 0;
    int star = 1;
    int level = 1;
    int place = 0;  // On the board, 1 to 6; 1 to 3 stand in front.

    Attributes attributes;  // Finished: what life, attack and defences get in per cent is in them already.
    int64_t life = 0;  // What is left of attribute 21.
    int rage = 2;

    int skill = 0;  // Rows of data_battleskill_battleskill.
    int angerSkill = 0;
    std::vector<int> talents;  // Rows of data_talent_talent: one level of each talent that he has learned.
};
