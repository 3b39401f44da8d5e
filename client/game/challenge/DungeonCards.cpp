/*
 * Splits the reply about a dungeon into the heroes that may be chosen and the team that was saved.
 */
#include "game/challenge/DungeonCards.h"

std::vector<TeamChoice::Hero> heroesOf(const ActivityDetailReply& reply)
{
    std::vector<TeamChoice::Hero> heroes;
    for (const DungeonCardEntry& hero : reply.cards)
        heroes.push_back({hero.cardId, hero.resId, hero.star, hero.cls, hero.level});
    sortFighters(heroes);
    return heroes;
}

std::vector<TeamSlot> teamOf(const ActivityDetailReply& reply)
{
    // The map sorts the slots by their order; if an order occurs twice, the first hero keeps it.
    std::map<int, TeamSlot> team;
    for (const DungeonCardEntry& hero : reply.cards)
        if (hero.pos >= 1 && hero.pos <= 6)
            team.emplace(hero.order, TeamSlot{hero.cardId, hero.pos});
    std::vector<TeamSlot> slots;
    for (const auto& [order, slot] : team)
        slots.push_back(slot);
    return slots;
}
