/*
 * Covers the two ways in which heroes rise, levels and classes, and turns both into strength.
 * Levels rest on one table with a row for each level and a column for each star: single steps in
 * exp, their sums in sumexp. What a class takes is mostly read from the card, and the contribution
 * at the end works out a hero's basic values from his level and class.
 */
#include "rules/HeroRules.h"

#include "data/data_card_card.h"
#include "data/data_carden_carden.h"
#include "data/data_jinjie_jinjie.h"
#include "rules/Rules.h"
#include "rules/Strength.h"

namespace HeroRules {

namespace {

struct Training {
    static constexpr auto section = "training";
    double silver = 0;
    void fields(auto& field) { field("hero_silver", silver); }
};

}

bool isLead(int card)
{
    return card == 1 || card == 2;
}

bool isRaisedInLineUp(int card)
{
    constexpr int s_sister = 10;
    return !isLead(card) && card != s_sister;
}

int64_t stepExp(int star, int level)
{
    return table<data_carden_carden>().get(level).exp[star - 1];
}

int64_t foodExp(int card, int star, Experience trained)
{
    return table<data_card_card>().get(card).exp
        + table<data_carden_carden>().get(trained.level).sumexp[star - 1] + trained.exp;
}

Experience fed(int star, Experience now, int64_t food, int playerLevel)
{
    return grow(now, food, playerLevel, [star](int level) { return stepExp(star, level); });
}

int64_t soulNeeded(int star, Experience now)
{
    // Experience beyond the step counts as nothing needed, not as a negative amount.
    return std::max<int64_t>(0, stepExp(star, now.level) - now.exp);
}

int64_t expLeft(int star, Experience before, int level)
{
    const auto& curve = table<data_carden_carden>();
    // If he had 300 and the sums of the two levels differ by 200, 100 are left; if they differ by
    // 500, none. A level below the old one takes nothing.
    const int64_t taken = curve.get(level).sumexp[star - 1] - curve.get(before.level).sumexp[star - 1];
    return std::max<int64_t>(0, before.exp - std::max<int64_t>(0, taken));
}

int64_t silverFor(int64_t exp)
{
    // A product of doubles can land a hair above a whole number: without the small deduction, a
    // price of 12 could be rounded up to 13.
    return int64_t(std::ceil(double(exp) * rules<Training>().silver - 1e-6));
}

bool mayRise(int star, int level, int levels, int playerLevel, int64_t soul, int64_t silver)
{
    // From level 10, five levels need a player of level 15; at 14 the answer is no.
    if (level + levels > playerLevel)
        return false;  // There may be no such steps.
    // Full steps are counted, whatever he has already gained towards the next level. Silver is
    // rounded up for each level, so it can come to more than silverFor would give for the sum.
    for (int i = 0; i < levels; i++) {
        const int64_t needed = stepExp(star, level + i);
        soul -= needed;
        silver -= silverFor(needed);
    }
    return soul >= 0 && silver >= 0;
}

int topClass(int card)
{
    return limitOf(isLead(card) ? Limit::LeadClass : Limit::HeroClass);
}

std::optional<Needs> nextClass(int id, int cls)
{
    const data_card_card& card = table<data_card_card>().get(id);
    if (!card.advance || cls < 0 || cls >= topClass(id))
        return {};
    // The required level stands in the row of the new class, while the card's own lists are
    // indexed by the class he leaves. Leads have a column of their own.
    Needs needs{
        .level = table<data_jinjie_jinjie>()[cls + 1].level[isLead(id) ? 0 : 1], .silver = card.silver[cls]};
    // A 0 in either list of a pair means that this class doesn't take the item.
    for (const auto& [items, numbers] :
        {std::pair(&card.item1, &card.number1), {&card.item2, &card.number2}, {&card.item3, &card.number3}})
        if ((*items)[cls] && (*numbers)[cls])
            needs.things.push_back(itemNeeded((*items)[cls], (*numbers)[cls]));
    if (card.card[cls] && card.number[cls])
        needs.things.push_back({ITEM_TYPE::xiake, card.card[cls], card.number[cls]});
    return needs;
}

}

static const Contribution hero([](const LineUp&, const LineUp::Place& place, Points& points) {
    const auto& [id, level, cls, talents] = place.hero;
    const data_card_card& card = table<data_card_card>().get(id);
    if (card.arr_zizhi.empty())
        return;  // One that this client doesn't know yet.
    const double aptitude = double(card.arr_zizhi[cls]) / card.arr_zizhi[0];
    const std::array advances{&card.advLife, &card.advAttack, &card.advDefense, &card.advDefenseM};
    // Level 1 gives the base alone. With base 100, 10 more a level, level 11, aptitude 1200
    // against 1000 at class 0 and an advance of 500, it is 200 * 1.2 * 1.05 = 252.
    for (size_t i = 0; i < advances.size(); i++)
        points[EQUIP_BASE_PROP_MAPPPING[i]] += (card.base[i] + card.levelAdd[i] * (level - 1.0)) * aptitude
            * (1 + (*advances[i])[cls] / 10000.0);
});
