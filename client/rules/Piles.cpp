/*
 * Merges rewards of the same kind and id into one entry.
 */
#include "rules/Piles.h"

// Makes a reward without a type match one that names it.
static ITEM_TYPE kindOf(const RewardTriple& thing)  // Currencies may go without.
{
    return thing.type == ITEM_TYPE() ? ITEM_TYPE::daoju : thing.type;
}

std::vector<RewardTriple> piled(const std::vector<RewardTriple>& things)
{
    std::vector<RewardTriple> piles;
    // {A 2, B 1, A 3} becomes {A 5, B 1}; a pile keeps the type of its first reward.
    for (const RewardTriple& thing : things) {
        const auto same = std::ranges::find_if(piles, [&thing](const RewardTriple& pile) {
            return kindOf(pile) == kindOf(thing) && pile.id == thing.id;
        });
        if (same == piles.end())
            piles.push_back(thing);
        else
            same->num = Message::asCount(int64_t(same->num) + thing.num);
    }
    return piles;
}
