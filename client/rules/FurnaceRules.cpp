/*
 * Works out what a thing has cost so far and gives back a share of it. Each of the four kinds adds
 * up its costs through the rules of its own kind and collects them in a Spent, whose returns()
 * then takes the share and adds jade and gold. Experience that is paid back as food goes through
 * addFood, which takes the share itself.
 */
#include "rules/FurnaceRules.h"

#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "rules/BookRules.h"
#include "rules/EquipmentRules.h"
#include "rules/HeroRules.h"
#include "rules/PetRules.h"
#include "rules/Rules.h"

namespace FurnaceRules {

namespace {

struct Furnace {
    static constexpr auto section = "furnace";
    double share = 0;  // Of what went into it.
    std::vector<int> jade;  // For the thing itself, by its star.
    int gold = 0;
    int goldPerLevel = 0;
    int goldPerStep = 0;  // A class, or a refine level.

    void fields(auto& field)
    {
        field("share", share);
        field("jade", jade);
        field("gold", gold);
        field("gold_per_level", goldPerLevel);
        field("gold_per_step", goldPerStep);
    }
};

constexpr int silver = 2, heroSoul = 7, soulJade = 10, spiritJade = 16;  // Rows of data_item_item.

// Something that others are fed with, and what it brings them.
struct Food {
    int id;
    int64_t exp;
};

// Keeps items and food apart: items wait in full for returns() to take the share, while food has
// had it taken already and must not lose it twice.
class Spent {
public:
    void add(int item, int64_t number) { m_items[item] += number; }
    void add(const Needs& needs)
    {
        add(silver, needs.silver);
        for (const RewardTriple& thing : needs.things)
            if (thing.type != ITEM_TYPE::xiake
                && thing.type != ITEM_TYPE::chongwu)  // Those have gone for good.
                add(thing.id, thing.num);
    }

    // Experience comes back as food, the most nourishing first.
    void addFood(ITEM_TYPE type, int64_t exp, std::initializer_list<Food> foods)
    {
        // At a share of 0.5, 9300 experience leaves 4650: two foods of 2000, one of 500, and 150
        // that are lost. The foods have to come in falling order, or the small ones would take
        // nearly all of it.
        int64_t left = int64_t(double(exp) * rules<Furnace>().share);
        for (const Food& food : foods) {
            if (const int number = Message::asCount(left / food.exp))
                m_foods.push_back({type, food.id, number});
            left %= food.exp;
        }
    }

    Returns returns(int jade, int star, int level, int steps) const
    {
        const auto& furnace = rules<Furnace>();
        Returns returns;
        // The share is taken of each item's total and not step by step, so a fraction is lost once
        // at most. An item whose share comes to 0 is left out.
        for (const auto& [item, number] : m_items)
            if (const int back = Message::asCount(double(number) * furnace.share))
                returns.reborn.push_back(itemNeeded(item, back));
        returns.reborn.insert(returns.reborn.end(), m_foods.begin(), m_foods.end());
        returns.melted = returns.reborn;
        // Stars count from 1, the list from 0. Up to here both ways return the same.
        returns.melted.push_back(itemNeeded(jade, furnace.jade[size_t(star - 1)]));
        returns.gold = Message::asCount(
            furnace.gold + int64_t(level) * furnace.goldPerLevel + int64_t(steps) * furnace.goldPerStep);
        return returns;
    }

private:
    std::map<int, int64_t> m_items;
    std::vector<RewardTriple> m_foods;
};

}

Returns ofHero(int card, int cls, Experience trained)
{
    Spent spent;
    const int star = table<data_card_card>().get(card).star[cls];
    // foodExp also counts what the hero is worth untrained; unless that is taken off, a new one
    // would return souls too. One soul stands for one point of experience.
    spent.add(heroSoul, HeroRules::foodExp(card, star, trained) - table<data_card_card>().get(card).exp);
    // Class 2 adds the steps from 0 and from 1. A class above the top one is cut down to it, and a
    // step without needs adds nothing.
    for (int reached = 0; reached < std::min(cls, HeroRules::topClass(card)); reached++)
        if (const auto needs = HeroRules::nextClass(card, reached))
            spent.add(*needs);
    return spent.returns(soulJade, star, trained.level, cls);
}

Returns ofEquipment(const LineUp::Equipment& piece)
{
    Spent spent;
    spent.add(silver, EquipmentRules::spentSilver(piece.item, piece.level));
    return spent.returns(soulJade, table<data_item_item>().get(piece.item).quality, piece.level, 0);
}

Returns ofBook(int item, Experience trained, int refined)
{
    Spent spent;
    const data_item_item& book = table<data_item_item>().get(item);
    // Without the book's own worth, this is what has been fed to it, and the silver for feeding
    // follows from it.
    const int64_t exp = BookRules::foodExp(item, trained) - book.exp;
    spent.add(silver, BookRules::silverFor(item, exp));
    for (int times = 0; times < std::min(refined, BookRules::mostRefined(item)); times++)
        spent.add(BookRules::refineNeeds(item, times));
    const bool isInner = book.pos == 5;
    spent.addFood(ITEM_TYPE::wuxue, exp, {{isInner ? 5848 : 5849, 2000}, {isInner ? 5846 : 5847, 500}});
    return spent.returns(soulJade, book.quality, trained.level, BookRules::refineLevel(item, refined));
}

Returns ofPet(const LineUp::Pet& pet, int64_t exp)
{
    Spent spent;
    const data_pet_pet& kind = table<data_pet_pet>().get(pet.kind);
    for (int reached = 0; reached < std::min(pet.cls, kind.limit); reached++)
        if (const auto needs = PetRules::nextClass(pet.kind, reached))
            spent.add(*needs);
    // A skill's first level costs nothing: level 3 adds the steps from 1 and from 2. The first
    // step without needs ends that skill, and the next one goes on.
    for (size_t i = 0; i < pet.skills.size(); i++)
        for (int level = 1; level < pet.skills[i]; level++) {
            const auto needs = PetRules::nextSkillLevel(kind.skills[i], level);
            if (!needs)
                break;
            spent.add(*needs);
        }
    spent.addFood(ITEM_TYPE::chongwu, PetRules::foodExp(pet.kind, {pet.level, exp}) - kind.exp,
        {{10012, 10000}, {10009, 1000}});
    return spent.returns(spiritJade, kind.star, pet.level, pet.cls);
}

std::vector<RewardTriple> summed(const std::vector<RewardTriple>& things)
{
    // The map's order becomes the order of the result. Sums are kept in 64 bits and turned into
    // counts once everything has been added.
    std::map<std::pair<ITEM_TYPE, int>, int64_t> counts;
    for (const RewardTriple& thing : things)
        counts[{thing.type, thing.id}] += thing.num;
    std::vector<RewardTriple> sums;
    for (const auto& [thing, count] : counts)
        sums.push_back({thing.first, thing.second, Message::asCount(count)});
    return sums;
}

}
