/*
 * Reads favour from the tables: what each level takes, what it adds to a hero, and how many goals
 * the sum of levels has reached. A hero's stars pick the column of costs, so needed and chance
 * build on star and hold just for heroes for whom it isn't 0.
 */
#include "rules/FavourRules.h"

#include "data/Kinds.h"
#include "data/data_card_card.h"
#include "data/data_mingjiang_mingjiang.h"
#include "data/data_shangxiansheding_shangxiansheding.h"
#include "data/data_star_star.h"
#include "data/data_starachieve_starachieve.h"

namespace FavourRules {

constexpr int s_fewestStars = 4;

int highest()
{
    constexpr int favour = 7;
    return table<data_shangxiansheding_shangxiansheding>()[favour].level;
}

int known(int level)
{
    const data_mingjiang_mingjiang& last = *std::prev(table<data_mingjiang_mingjiang>().end());
    return std::clamp(level, 0, last.level);
}

int star(int card)
{
    const auto& stars = ResMgr::getCardData(card).star;
    return stars.empty() || stars[0] < s_fewestStars ? 0 : stars[0];
}

// The row behind the level holds the cost, and column 0 is for four stars. With star 0 the index
// wraps round and at() throws.
int64_t needed(int card, int level)
{
    return table<data_mingjiang_mingjiang>()[level + 1].arr_exp.at(size_t(star(card) - s_fewestStars));
}

// At level 0 it climbs from 1/2 without experience towards 1 just before the next level; at level
// 3, from 1/5 towards 2/5.
double chance(int card, int level, int64_t exp)
{
    return (1 + double(exp) / double(needed(card, level))) / (level + 2);
}

// The index is built at the first call and points into the table. Of two rows for one card the
// first counts.
const data_star_star* gainsOf(int card)
{
    static const std::map<int, const data_star_star*> s_rows = [] {
        std::map<int, const data_star_star*> rows;
        for (const data_star_star& row : table<data_star_star>())
            rows.emplace(row.card, &row);
        return rows;
    }();
    const auto found = s_rows.find(card);
    return found == s_rows.end() ? nullptr : found->second;
}

// From 2 to 4 adds entries 2 and 3. Levels past the end of the row add nothing.
Attributes gains(int card, int from, int to)
{
    Attributes gains;
    if (const data_star_star* row = gainsOf(card))
        for (size_t level = size_t(from); level < std::min(size_t(to), row->arr_nature.size()); level++)
            gains[row->arr_nature[level]] += row->arr_num[level];
    return gains;
}

int goals(int sum)
{
    return int(std::ranges::count_if(
        table<data_starachieve_starachieve>(), [sum](const auto& goal) { return goal.good <= sum; }));
}

int endurance(int sum)
{
    int more = 0;
    for (const auto& goal : table<data_starachieve_starachieve>())
        more += goal.good <= sum ? goal.naili : 0;
    return more;
}

}
