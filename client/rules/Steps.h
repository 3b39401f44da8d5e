// Heroes, books, true qi and pets grow alike: by what they gather from one level to the next, and by steps
// that are paid for.
#pragma once

#include "network/messages/Reward.h"

struct Experience {
    int level = 1;
    int64_t exp = 0;  // Since the last level.
};

// `step` tells what the way from a level to the next takes. Nothing is lost at the limit: it counts later.
template <class Step> Experience grow(Experience now, int64_t gained, int limit, Step step)
{
    now.level = std::max(now.level, 0);  // A reply may name any.
    now.exp += gained;
    while (now.level < limit && now.exp >= step(now.level))
        now.exp -= step(now.level++);
    return now;
}

// What a step takes.
struct Needs {
    int level = 0;  // Of the hero or the pet.
    int64_t silver = 0;
    std::vector<RewardTriple> things;
};

RewardTriple itemNeeded(int item, int count);

// How far things can grow, by the rows of data_shangxiansheding_shangxiansheding.
enum class Limit { Player = 1, LeadClass, HeroClass, Book, Orb, Talent, Favour };
int limitOf(Limit);
