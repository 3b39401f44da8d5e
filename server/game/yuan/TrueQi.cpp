/*
 * Draws orbs for a role and leads him from master to master. gather() and gatherTen() go through
 * gatherOr(), which draws by the present master and then lets the dice choose who follows;
 * drawOrb() alone leaves the master as he is. Nothing here takes payment or looks for room before
 * drawing, so callers do both first and pass the kinds to keep() afterwards.
 */
#include "server/game/yuan/TrueQi.h"

#include "data/data_collect_collect.h"
#include "data/data_item_item.h"
#include "data/data_juyuan_juyuan.h"
#include "rules/GatheringRules.h"
#include "rules/OrbRules.h"
#include "rules/Rules.h"
#include "rules/Strength.h"
#include "server/game/Bags.h"
#include "server/game/owned/Orbs.h"

namespace {

struct Luck {
    static constexpr auto section = "true_qi";
    double better = 0;
    void fields(auto& field) { field("better", better); }
};

std::vector<int> kindsOf(int quality)
{
    std::vector<int> kinds;
    for (const data_item_item& item : table<data_item_item>())
        if (ITEM_TYPE(item.type) == ITEM_TYPE::zhenqi && item.quality == quality)
            kinds.push_back(item.id);
    return kinds;
}

}

int drawOrb(Role& role, int master)
{
    const auto& qualities = table<data_juyuan_juyuan>()[master].arr_quality;
    // The dice choose between the first and the last quality of the row; one in between would
    // never come.
    const bool better = role.world.dice.happens(rules<Luck>().better);
    std::vector<int> kinds = kindsOf(better ? qualities.back() : qualities.front());
    // The exchange sets the mark and returns the old one, so the filter works on one draw only. At
    // least one kind has to be left, since the last line picks by index.
    if (!std::exchange(role.get<TrueQi>().hasGathered, true))  // The first of all is worn, and is felt.
        std::erase_if(
            kinds, [](int kind) { return !powerOf({.attributes = OrbRules::attributes(kind, 0)}); });
    return kinds[size_t(role.world.dice.below(int(kinds.size())))];
}

// He makes way for the next one, or for an early one.
static int gatherOr(Role& role, int early)
{
    int& master = role.get<TrueQi>().master;
    const int kind = drawOrb(role, master);
    // prob counts in ten-thousandths: 2500 is a chance of 0.25.
    const bool goesOn = role.world.dice.happens(table<data_collect_collect>()[master].prob / 10'000.);
    master = goesOn ? master + 1 : early;
    return kind;
}

int gather(Role& role)
{
    return gatherOr(role, 1);
}

std::vector<int> gatherTen(Role& role)
{
    constexpr int s_whosePrice = 3;  // Each of them has.
    int& master = role.get<TrueQi>().master;
    // Raises a lower master to 3 but leaves a higher one: who is at 5 begins his ten there. After
    // a failed roll the ten go on with master 2 instead of 1.
    master = std::max(master, s_whosePrice);
    std::vector<int> kinds;
    for (int i = 0; i < GatheringRules::tenTimes; i++)
        kinds.push_back(gatherOr(role, s_whosePrice - 1));
    return kinds;
}

std::vector<SpiritRecord> keep(Role& role, const std::vector<int>& kinds)
{
    std::vector<ObjectId> ids;
    for (const int kind : kinds)
        ids.push_back(add<Orbs>(role, {.item = kind}));
    return orbRecords(role, ids);
}

bool hasRoom(Role& role, int orbs)
{
    const auto bag = look(role, BAG_TYPE::zhenqi);
    // An exact fit is enough: with 49 held of 50, one more has room and two don't.
    return bag.held + orbs <= bag.room;
}
