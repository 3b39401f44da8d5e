/*
 * Computes what a pet gives to its hero and what its levels, classes and skills cost. Experience
 * depends on the kind's stars: stepExp() has the single steps by which fed() grows, totalExp() the
 * sums for foodExp() and needed(). nextClass() and nextSkillLevel() take what is reached now and
 * answer for the step after it. The contribution at the end puts base values, fate and learned
 * skills together for a place.
 */
#include "rules/PetRules.h"

#include "data/data_item_nature.h"
#include "data/data_pet_pet.h"
#include "data/data_petlevel_petlevel.h"
#include "data/data_petskill_petskill.h"
#include "rules/Rules.h"
#include "rules/Strength.h"

namespace PetRules {

namespace {

struct Training {
    static constexpr auto section = "training";
    double silver = 0;
    void fields(auto& field) { field("pet_silver", silver); }
};

// The tables of pets write percentages as they are read; attributes count in hundredths.
int64_t amount(int attribute, int64_t written)
{
    // Type 1 is taken as written; of the others a written 5 becomes 500.
    return table<data_item_nature>().get(attribute).type == 1 ? written : written * 100;
}

// All that it takes to come to this level. The choice by stars must stay the same as in stepExp(),
// or needed() and fed() would disagree.
int64_t totalExp(int kind, int level)
{
    const data_petlevel_petlevel& row = table<data_petlevel_petlevel>().get(level);
    const int star = table<data_pet_pet>().get(kind).star;
    return star >= 5 ? row.expFiveGather : star == 4 ? row.expFourGather : row.expThreeGather;
}

}

Base baseRate(int kind, int level)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(kind);
    Base base;
    for (size_t i = 0; i < base.size(); i++)
        base[i] = pet.base[i] + pet.levelAdd[i] * (level - 1);
    return base;
}

// Classes make each level after the first worth more, so at level 1, or in class 0, this is zero.
Base addBaseRate(int kind, int level, int cls)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(kind);
    Base base;
    for (size_t i = 0; i < base.size(); i++)
        base[i] = pet.evoluteAdd[i] * cls * (level - 1);
    return base;
}

std::array<int64_t, 4> values(const Base& rate, const Base& added)
{
    std::array<int64_t, 4> values;
    // Both parts are summed before rounding up: 10.3 and 2.4 give 13, where rounding each would
    // give 14. The small number taken off keeps a binary error just above a whole number from
    // adding one.
    for (size_t i = 0; i < values.size(); i++)
        values[i] = int64_t(std::ceil(rate[i] + added[i] - 1e-6));
    return values;
}

bool isFate(int kind, int card)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(kind);
    // A kind without fate attributes loves nobody.
    return pet.fateType && std::ranges::count(pet.fatePerson, card) > 0;
}

Attributes fate(int kind, int cls)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(kind);
    Attributes gain;
    if (pet.fateType)
        for (const int attribute : *pet.fateType)
            gain[attribute] += amount(attribute, *pet.fateBase + (cls ? (*pet.fateAdd)[cls - 1] : 0));
    return gain;
}

int levelLimit(int kind, int playerLevel)
{
    return std::min(playerLevel, table<data_pet_pet>().get(kind).maxLevel);
}

int64_t stepExp(int kind, int level)
{
    const data_petlevel_petlevel& row = table<data_petlevel_petlevel>().get(level);
    const int star = table<data_pet_pet>().get(kind).star;
    return star >= 5 ? row.expFive : star == 4 ? row.expFour : row.expThree;
}

int64_t foodExp(int kind, Experience trained)
{
    return table<data_pet_pet>().get(kind).exp + totalExp(kind, trained.level) + trained.exp;
}

Experience fed(int kind, Experience now, int64_t food, int playerLevel)
{
    // The lower of the player's level and the kind's own limit ends the growth.
    return grow(now, food, levelLimit(kind, playerLevel), [kind](int level) { return stepExp(kind, level); });
}

int64_t needed(int kind, Experience now, int playerLevel)
{
    return totalExp(kind, levelLimit(kind, playerLevel)) - totalExp(kind, now.level) - now.exp;
}

int64_t silverFor(int64_t food)
{
    // Rounded up, with the same allowance for binary errors as in values().
    return int64_t(std::ceil(double(food) * rules<Training>().silver - 1e-6));
}

std::optional<Needs> nextClass(int kind, int cls)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(kind);
    // At the top the columns have nothing to read, so this must come before they are indexed.
    if (cls >= pet.limit)
        return {};
    // Columns are indexed by the class he has now: entry 0 is the way from class 0 to 1.
    Needs needs{.level = pet.evoLimit[cls], .silver = pet.silver[cls]};
    // A zero for the item or its number means that this column asks for nothing.
    for (const auto& [items, numbers] :
        {std::pair(&pet.item1, &pet.number1), {&pet.item2, &pet.number2}, {&pet.item3, &pet.number3}})
        if ((*items)[cls] && (*numbers)[cls])
            needs.things.push_back(itemNeeded((*items)[cls], (*numbers)[cls]));
    // Besides items, a step can ask for whole pets.
    if (pet.card[cls] && pet.number[cls])
        needs.things.push_back({ITEM_TYPE::chongwu, pet.card[cls], pet.number[cls]});
    return needs;
}

bool hasSkill(int kind, size_t place, int cls)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(kind);
    // The place is checked before it is used as an index.
    return place < pet.skills.size() && cls >= pet.skillAdd[place];
}

Attributes skill(int id, int level)
{
    // Level 1 gives the base alone. Level 0 would fall below it, so who calls this leaves out
    // skills not learned.
    const data_petskill_petskill& skill = table<data_petskill_petskill>().get(id);
    return {{skill.type, amount(skill.type, skill.base + int64_t(level - 1) * skill.add)}};
}

std::optional<Needs> nextSkillLevel(int id, int level)
{
    const data_petskill_petskill& skill = table<data_petskill_petskill>().get(id);
    // As many levels as entries: with the last one reached there is no next.
    if (level < 0 || level >= int(skill.levels.size()))
        return {};
    // Costs grow with the square of the present level: with factors a and b, level 3 takes 9a +
    // 3b. The first product is made in 64 bits.
    return Needs{.level = skill.levels[level],
        .silver = int64_t(level) * level * skill.item2[0] + level * skill.item2[1],
        .things = {itemNeeded(skillBook, level * level * skill.item1[0] + level * skill.item1[1])}};
}

}

static const Contribution pet([](const LineUp&, const LineUp::Place& place, Points& points) {
    if (!place.pet)
        return;
    const auto& [kind, level, cls, skills] = *place.pet;
    const auto values
        = PetRules::values(PetRules::baseRate(kind, level), PetRules::addBaseRate(kind, level, cls));
    for (size_t i = 0; i < values.size(); i++)
        points[EQUIP_BASE_PROP_MAPPPING[i]] += double(values[i]);
    if (PetRules::isFate(kind, place.hero.card))
        addTo(points, PetRules::fate(kind, cls));
    // `skills` has levels by place; the kind's row at the same place says which skill it is.
    for (size_t i = 0; i < skills.size(); i++)
        if (skills[i] > 0)
            addTo(points, PetRules::skill(table<data_pet_pet>().get(kind).skills[i], skills[i]));
});
