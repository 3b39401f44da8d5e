// What pages of the hall of events give.
#pragma once

#include "game/popups/ItemList.h"

#include <algorithm>

// Of a table's row, whose lists stand side by side.
inline std::vector<RewardEntry> giftsOf(
    const std::vector<int>& types, const std::vector<int>& items, const std::vector<int>& numbers)
{
    std::vector<RewardEntry> things;
    for (size_t i = 0; i < std::min({types.size(), items.size(), numbers.size()}); i++)
        things.push_back({.type = ITEM_TYPE(types[i]), .id = items[i], .num = numbers[i]});
    return things;
}

template <class Row> std::vector<RewardEntry> giftsOf(const Row& row)
{
    return giftsOf(row.arr_type, row.arr_item, row.arr_num);
}

inline std::vector<RewardEntry> times(std::vector<RewardEntry> things, int rate)
{
    for (RewardEntry& thing : things)
        thing = thing.times(rate);
    return things;
}

// A row that scrolls; as long as there is room for all of it, in the middle.
inline void showGifts(Game& game, Node& place, std::vector<RewardEntry> things)
{
    const float width = std::min(place.size().width, float(things.size()) * RewardItem::cellSize.width);
    ItemList::fill(game, place, width, std::move(things)).setPosition((place.size().width - width) / 2, 0);
}
