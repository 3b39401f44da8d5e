/*
 * Sorts heroes into the three groups and finds who stands beside one of them. Both grouped() and
 * neighbour() rely on groupOf(), so a card is looked for where it was put.
 */
#include "game/jianghu/Register.h"

#include "data/Kinds.h"
#include "data/data_card_card.h"
#include "rules/FavourRules.h"

FavourGroup groupOf(int card)
{
    constexpr int fewStars = 4;
    if (FavourRules::star(card) == fewStars)
        return XINXIU;
    return ResMgr::getCardData(card).hero ? HAOJIE : GAOSHO;
}

FavourGroups grouped(const std::vector<jianghu::Favour>& heroes)
{
    FavourGroups groups;
    for (const jianghu::Favour& hero : heroes)
        if (FavourRules::star(hero.card))
            groups[groupOf(hero.card)].push_back(hero);
    return groups;
}

int neighbour(const FavourGroups& groups, int card, int step)
{
    const int group = groupOf(card), other = group + step;
    const auto& own = groups[size_t(group)];
    // A card that is not found counts as standing past the end of its group.
    const int place = int(std::ranges::find(own, card, &jianghu::Favour::card) - own.begin()) + step;
    if (place >= 0 && place < int(own.size()))
        return own[size_t(place)].card;
    // Just the adjacent group is tried: an empty one ends the row, even with heroes beyond it.
    if (other < 0 || other >= int(groups.size()) || groups[size_t(other)].empty())
        return 0;
    return step > 0 ? groups[size_t(other)].front().card : groups[size_t(other)].back().card;
}
