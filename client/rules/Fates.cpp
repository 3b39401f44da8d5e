/*
 * Finds which fates of a place's hero hold and adds their attributes to his points. A fate asks
 * for companions, equipment or books: companions count anywhere in the line-up, the other two only
 * at the hero's own place. A change of one hero can therefore alter the points of other places
 * too.
 */
#include "rules/Fates.h"

#include "data/data_card_card.h"
#include "data/data_jiban_jiban.h"
#include "rules/HeroRules.h"
#include "rules/Strength.h"

namespace {

bool isThere(const LineUp& lineUp, int card)
{
    return std::ranges::any_of(lineUp.places, [card](const LineUp::Place& place) {
        // Any lead card stands for every other, so a fate that names one lead also holds with
        // another.
        return place.hero.card == card || (HeroRules::isLead(card) && HeroRules::isLead(place.hero.card));
    });
}

bool wearsOneOf(const auto& worn, const std::vector<int>& items)
{
    // One of the listed items is enough. Equipment and books both fit, as either has an item.
    return std::ranges::any_of(
        worn, [&items](const auto& thing) { return std::ranges::count(items, thing.item) > 0; });
}

bool holds(const data_jiban_jiban& fate, const LineUp& lineUp, const LineUp::Place& place)
{
    enum { Companions = 1, Equipment, Books };
    switch (fate.type) {
    case Companions:
        // The second companion is optional, with 0 for none. If there is one, both must be there.
        return isThere(lineUp, fate.cond1[0]) && (!fate.cond2 || isThere(lineUp, fate.cond2));
    case Equipment:
        return wearsOneOf(place.equipment, fate.cond1);
    case Books:
        return wearsOneOf(place.books, fate.cond1);
    }
    return false;
}

const Contribution fates([](const LineUp& lineUp, const LineUp::Place& place, Points& points) {
    for (const int id : activeFates(lineUp, place)) {
        const data_jiban_jiban& fate = table<data_jiban_jiban>()[id];
        for (const auto& [attribute, amount] :
            {std::pair(fate.nature1, fate.value1), {fate.nature2, fate.value2}, {fate.nature3, fate.value3}})
            if (attribute)
                points[attribute] += amount;
    }
});

}

std::vector<int> activeFates(const LineUp& lineUp, const LineUp::Place& place)
{
    std::vector<int> active;
    for (const int id : table<data_card_card>().get(place.hero.card).fate1)
        if (const data_jiban_jiban* fate = table<data_jiban_jiban>().find(id);
            fate && holds(*fate, lineUp, place))
            active.push_back(id);
    return active;
}
