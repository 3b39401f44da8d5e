#include "game/challenge/DungeonCards.h"

#include "data/data_card_card.h"
#include "rules/HeroRules.h"
#include "utility/Things.h"

namespace {

int aptitude(const DungeonCardEntry& hero)
{
    const auto& all = ResMgr::getCardData(hero.resId).arr_zizhi;
    return all.empty() ? 0 : all[std::min(size_t(std::max(0, hero.cls)), all.size() - 1)];
}

}

std::vector<TeamChoice::Hero> heroesOf(const ActivityDetailReply& reply)
{
    std::map<int, size_t> first;  // Where a card turns up.
    for (size_t i = 0; i < reply.cards.size(); i++)
        first.emplace(reply.cards[i].resId, i);
    std::vector<DungeonCardEntry> cards = reply.cards;
    std::ranges::stable_sort(cards, {}, [&first](const DungeonCardEntry& hero) {
        return std::tuple(
            !HeroRules::isLead(hero.resId), -aptitude(hero), -hero.cls, -hero.level, first.at(hero.resId));
    });
    std::vector<TeamChoice::Hero> heroes;
    for (const DungeonCardEntry& hero : cards)
        heroes.push_back({hero.cardId, hero.resId, hero.star, hero.cls, hero.level});
    return heroes;
}

std::vector<TeamSlot> teamOf(const ActivityDetailReply& reply)
{
    std::map<int, TeamSlot> team;
    for (const DungeonCardEntry& hero : reply.cards)
        if (hero.pos >= 1 && hero.pos <= 6)
            team.emplace(hero.order, TeamSlot{hero.cardId, hero.pos});
    std::vector<TeamSlot> slots;
    for (const auto& [order, slot] : team)
        slots.push_back(slot);
    return slots;
}
