/*
 * Turns a count of earlier draws and the dice into a hero card: recruit first settles the star,
 * then picks among the cards of that star in the pool of the kind. hire gives the card to a role
 * and announces five stars or more. The caller keeps the count and passes its value from before
 * the present draw.
 */
#include "server/game/shop/Recruits.h"

#include "data/data_card_card.h"
#include "data/data_jiuguan_jiuguan.h"
#include "rules/RecruitRules.h"
#include "server/game/Operators.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

static int chosenStar(Recruiting kind, int drawn, Dice& dice)
{
    if (kind == Recruiting::Great && untilSure(drawn) == 0)
        return 5;
    if (kind == Recruiting::Small && drawn == 0)
        return 4;
    std::vector<int> stars;
    std::vector<double> chances;
    for (const auto& [star, chance] : rules<RecruitRules::Chances>().of(kind)) {
        stars.push_back(star);
        chances.push_back(chance);
    }
    return stars[dice.oneOf(chances)];
}

std::vector<int> heroesOf(Recruiting kind, int star)
{
    std::vector<int> cards;
    for (const auto& row : table<data_jiuguan_jiuguan>())
        if (row.arr_zhaomu[RecruitRules::pool(kind)] && table<data_card_card>()[row.cardid].star[0] == star)
            cards.push_back(row.cardid);
    return cards;
}

int recruit(Recruiting kind, int drawn, Dice& dice, const std::vector<int>& met)
{
    std::vector<int> cards = heroesOf(kind, chosenStar(kind, drawn, dice));
    const auto isMet = [&met](int card) { return std::ranges::count(met, card) > 0; };
    // When he has met every candidate the list stays whole, as an empty one would leave nothing to
    // pick.
    if (drawn == 0 && !std::ranges::all_of(cards, isMet))
        std::erase_if(cards, isMet);
    return cards.at(size_t(dice.below(int(cards.size()))));
}

int untilSure(int drawn)
{
    const int every = rules<RecruitRules::Chances>().sureEvery;
    // With a cycle of 10, 1 gives 8, 9 gives 0 and 10 gives 9. Zero is a case of its own, since
    // the formula would give 9.
    return drawn == 0 ? 0 : every - 1 - drawn % every;
}

RecruitedHero hire(Role& role, int card, int line)
{
    give(role, {ITEM_TYPE::xiake, card});
    const auto& hero = table<data_card_card>()[card];
    if (hero.star[0] >= 5)
        tellWorld(role, line, {{.value = hero.name, .star = hero.star[0]}});
    return {card, role.get<Heroes>().all.rbegin()->first};  // The newest has the highest id.
}
