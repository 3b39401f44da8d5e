/*
 * Computes what baptizing costs and what a series of rolls would do to a piece. The roll works on
 * a copy of the accepted values and hands back only the differences, so the piece itself stays as
 * it is until somebody applies them. Randomness comes in through the caller's function, so a fixed
 * sequence gives a fixed result.
 */
#include "rules/BaptizeRules.h"

#include "data/data_baptize_baptize.h"
#include "data/data_item_item.h"

#include <cmath>

namespace BaptizeRules {

namespace {

// How much a roll moves an attribute, in per cent of the most. The ranges lie between a bad roll and a lucky
// one.
int percent(const data_baptize_baptize& mode, const std::function<double()>& random)
{
    const std::array ranges{&mode.extend1, &mode.extend2, &mode.extend3, &mode.extend4};
    // The chances are weights out of 10000, taken off one after the other. With 5000 and 3000
    // first, a place of 6000 leaves 1000, which lies in the second range. What the four leave over
    // falls to the fifth.
    int place = int(random() * 10000);
    size_t range = 0;
    while (range < ranges.size() && place >= mode.pro[range])
        place -= mode.pro[range++];
    const std::vector<int>& bounds = range < ranges.size() ? *ranges[range] : mode.extend5.value();
    // Both bounds can come up: -5 to 5 are 11 values.
    return bounds[0] + int(random() * (bounds[1] - bounds[0] + 1));
}

}

Price price(int mode, int times)
{
    const auto& costs = table<data_baptize_baptize>()[mode].arr_silver;
    return {int64_t(costs[0]) * times, int64_t(costs[1]) * times, costs[2] * times};
}

int64_t most(int item, int attribute, int level)
{
    const data_item_item& piece = table<data_item_item>().get(item);
    const auto found = std::ranges::find(piece.arr_xilian, attribute);
    // Each level adds a tenth: 50 at level 5 is 50 * 15 / 10 = 75.
    return int64_t(piece.arr_beginning[found - piece.arr_xilian.begin()]) * (10 + level) / 10;
}

Attributes roll(const LineUp::Equipment& piece, int id, int times, const std::function<double()>& random)
{
    const data_baptize_baptize& mode = table<data_baptize_baptize>()[id];
    Attributes values = piece.baptized;
    for (; times > 0; times--) {
        std::vector<int> left = table<data_item_item>().get(piece.item).arr_xilian;
        for (size_t tried = 0; !left.empty(); tried++) {
            const auto next = left.begin() + ptrdiff_t(random() * double(left.size()));
            const int attribute = *next;
            // Taken out even if it doesn't move, so that no attribute is drawn twice in one roll.
            left.erase(next);
            if (random() * 10000 >= mode.factro[tried])  // The first always moves, the others now and then.
                continue;
            const int64_t most = BaptizeRules::most(piece.item, attribute, piece.level);
            const int share = percent(mode, random);
            int64_t& value = values[attribute];
            // A share other than 0 moves at least 1: 3 per cent of 20 would round down to nothing.
            const int64_t change = std::max<int64_t>(share != 0, most * std::abs(share) / 100);
            // A value that is already above the most isn't cut down to it, but can't rise either.
            value = std::clamp<int64_t>(value + (share > 0 ? change : -change), 0, std::max(value, most));
        }
    }
    Attributes changes;
    for (const auto& [attribute, value] : values)
        if (const int64_t change = value - amountOf(piece.baptized, attribute))
            changes[attribute] = change;
    return changes;
}

}
