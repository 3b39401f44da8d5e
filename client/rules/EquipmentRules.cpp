/*
 * Works out what equipment gives, what strengthening costs and what a piece sells for. A piece's
 * base values are its strengthened attributes plus what was accepted of baptizing, and quenching
 * comes on top only when the points are added up. Two functions at the end feed those points: one
 * goes piece by piece, the other looks at all pieces of a place together to find its sets.
 */
#include "rules/EquipmentRules.h"

#include "constant/Things.h"
#include "data/data_equipen_equipen.h"
#include "data/data_item_item.h"
#include "data/data_taozhuang_taozhuang.h"
#include "rules/QuenchRules.h"
#include "rules/Rules.h"
#include "rules/Strength.h"

#include <set>

namespace EquipmentRules {

namespace {

struct Vip {
    static constexpr auto section = "vip";
    std::vector<int> steps;  // By VIP level; the last one holds on.
    void fields(auto& field) { field("strengthen_steps", steps); }
};

int64_t atRatio(const data_item_item& piece, int64_t silver)
{
    // The ratio is in ten-thousandths, and half of one is added to round to the nearest: 333 at
    // 5000 is 166.5 and becomes 167.
    return (silver * piece.ratio + 5000) / 10000;
}

}

Attributes strengthened(int item, int level)
{
    const data_item_item& piece = table<data_item_item>().get(item);
    Attributes attributes;
    // The three lists run in parallel. An attribute listed twice adds up.
    for (size_t i = 0; i < piece.arr_nature.size(); i++)
        attributes[piece.arr_nature[i]] += piece.arr_value[i] + int64_t(level) * piece.arr_addition[i];
    return attributes;
}

Base base(const LineUp::Equipment& worn)
{
    const Attributes attributes = strengthened(worn.item, worn.level);
    Base base;
    for (size_t i = 0; i < base.size(); i++) {
        // The mapping fixes the order of the six values. Attributes outside it are dropped here.
        const int attribute = EQUIP_BASE_PROP_MAPPPING[i];
        base[i] = amountOf(attributes, attribute) + amountOf(worn.baptized, attribute);
    }
    return base;
}

int levelLimit(int playerLevel)
{
    return 2 * playerLevel;
}

int mostAtOnce(int vip)
{
    const std::vector<int>& steps = rules<Vip>().steps;
    // With steps of 1, 2 and 5, VIP 7 gets 5. The list must not be empty.
    return steps[std::min(size_t(vip), steps.size() - 1)];
}

int64_t stepSilver(int item, int level)
{
    const data_item_item& piece = table<data_item_item>().get(item);
    // The row is that of the level to be reached, the column that of the quality, which counts
    // from 1.
    return atRatio(piece, table<data_equipen_equipen>().get(level + 1).coin[piece.quality - 1]);
}

int64_t spentSilver(int item, int level)
{
    const data_item_item& piece = table<data_item_item>().get(item);
    // Level 0 has cost nothing and needs no row. The sum is rounded once, so it can differ a
    // little from steps that were rounded singly.
    return level ? atRatio(piece, table<data_equipen_equipen>().get(level).sum[piece.quality - 1]) : 0;
}

int64_t salePrice(int item, int level)
{
    // Half of the silver spent comes back, rounded down.
    return table<data_item_item>().get(item).price + spentSilver(item, level) / 2;
}

int setPieces(int set, const std::vector<int>& worn)
{
    // Goes through the set's members, not the worn pieces, so the same piece worn twice counts
    // once.
    return int(std::ranges::count_if(table<data_taozhuang_taozhuang>().get(set).member,
        [&worn](int member) { return std::ranges::count(worn, member) > 0; }));
}

}

static const Contribution equipment([](const LineUp&, const LineUp::Place& place, Points& points) {
    for (const LineUp::Equipment& worn : place.equipment) {
        const int position = table<data_item_item>().get(worn.item).pos.value_or(0);
        // Only positions 1 to 4 have a quench class of their own; the rest go in with 0.
        const int cls = position >= 1 && position <= 4 ? place.quench[position - 1] : 0;
        // Quenching works on the finished base with baptizing in it, so it has to come after both.
        const EquipmentRules::Base base = QuenchRules::quenched(EquipmentRules::base(worn), position, cls);
        for (size_t i = 0; i < base.size(); i++)
            points[EQUIP_BASE_PROP_MAPPPING[i]] += double(base[i]);
    }
});

// What two, three and four pieces of a set add. Who wears three has the first two of these.
static const Contribution sets([](const LineUp&, const LineUp::Place& place, Points& points) {
    std::vector<int> worn;
    // Each set comes up once here, however many of its pieces are worn. Otherwise its gains would
    // be added for each piece.
    std::set<int> sets;
    for (const LineUp::Equipment& piece : place.equipment) {
        worn.push_back(piece.item);
        sets.insert(table<data_item_item>().get(piece.item).Suit.value_or(0));
    }
    // 0 stands for pieces without a set.
    sets.erase(0);
    for (const int id : sets) {
        const data_taozhuang_taozhuang& set = table<data_taozhuang_taozhuang>().get(id);
        const int pieces = EquipmentRules::setPieces(id, worn);
        const std::array natures{&set.nature1, &set.nature2, &set.nature3};
        const std::array amounts{&set.num1, &set.num2, &set.num3};
        // One piece gives nothing, three give gains 0 and 1. There are three gains, so a set may
        // have four members at most.
        for (size_t gain = 0; int(gain) < pieces - 1; gain++)
            for (size_t i = 0; i < natures[gain]->size(); i++)
                points[(*natures[gain])[i]] += (*amounts[gain])[i];
    }
});
