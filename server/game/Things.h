// Whatever a player gets goes through give(): gifts, spoils, purchases.
#pragma once

#include "network/messages/Reward.h"
#include "server/World.h"

void give(Role&, const RewardTriple&);
void give(Role&, const std::vector<RewardTriple>&);

MoneyLeft moneyLeft(Role&);

// Things that aren't merely counted are taken by the feature they belong to: const Keeper heroes(8, addHero);
class Keeper {
public:
    using Take = void (*)(Role&, const RewardTriple&);
    Keeper(int type, Take);
};

// The things that are merely counted, by their row of data_item_item.
struct Bag {
    static constexpr auto part = "bag";
    std::map<int, int> counts;
    void fields(auto& field) { field("counts", counts); }
};

// A row of the gift tables: lists side by side. Their types: 1 an item, 2 a hero.
std::vector<RewardTriple> gifts(
    const std::vector<int>& types, const std::vector<int>& ids, const std::vector<int>& numbers);
template <class Row> std::vector<RewardTriple> gifts(const Row& row)
{
    return gifts(row.arr_type, row.arr_item, row.arr_num);
}
