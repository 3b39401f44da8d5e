/*
 * Draws prizes by their odds and counts the limited ones in the world, for each game and run of
 * its event. A draw gives a prize that has run out no chance, and adds to the count what it has
 * drawn. The bags are checked beforehand against the same counts, so that only what can still come
 * needs room.
 */
#include "server/game/Luck.h"

#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Times.h"

#include <algorithm>

namespace {

constexpr int s_noneLeft = 2111;  // Of the error table.

struct Drawn {  // Of the limited prizes.
    static constexpr auto part = "luckDrawn";
    struct Run {
        CountedRun began;
        std::map<int, int> counts;  // By the prize's place.
        void fields(auto& field)
        {
            field("began", began);
            field("counts", counts);
        }
    };
    std::map<std::string, Run> runs;  // By game.
    void fields(auto& field) { field("runs", runs); }

    int& times(const Urn& urn, size_t prize)
    {
        Run& run = runs[urn.game];
        // Another run empties the counts before one is read, so even asking what is left starts
        // the new run.
        if (run.began.renew(urn.run))
            run.counts.clear();
        return run.counts[int(prize)];
    }
};

}

int leftOf(World& world, const Urn& urn, size_t prize)
{
    // A limit lowered from 3 to 2 after three draws leaves 0, not -1. An unlimited prize gives 0
    // too, so callers look at `limit` first.
    return std::max(0, urn.prizes[prize].limit - world.get<Drawn>().times(urn, prize));
}

size_t draw(World& world, const Urn& urn)
{
    std::vector<double> odds;
    odds.reserve(urn.prizes.size());
    for (size_t i = 0; i < urn.prizes.size(); i++) {
        const Prize& prize = urn.prizes[i];
        // A prize that is gone stays in the list with 0, because the place drawn here is its place
        // in `urn.prizes`.
        odds.push_back(prize.limit < 0 || leftOf(world, urn, i) > 0 ? prize.odds : 0);
    }
    if (std::ranges::all_of(odds, [](double chance) { return chance <= 0; }))
        refuse(s_noneLeft);
    const size_t drawn = world.dice.oneOf(odds);
    if (urn.prizes[drawn].limit >= 0)
        world.get<Drawn>().times(urn, drawn)++;
    return drawn;
}

std::vector<FullBag> fullBags(Role& role, const Urn& urn, int draws)
{
    std::vector<RewardTriple> things;
    for (size_t i = 0; i < urn.prizes.size(); i++) {
        const auto& [thing, odds, limit] = urn.prizes[i];
        // For 10 draws an unlimited prize is listed ten times, a limited one with 2 left only
        // twice.
        const int most = limit < 0 ? draws : std::min(draws, leftOf(role.world, urn, i));
        things.insert(things.end(), size_t(most), thing);
    }
    return fullBagsForAny(role, things, draws);
}

void checkBags(Role& role, const Urn& urn, int draws)
{
    refuseFull(fullBags(role, urn, draws));
}

void refuseFull(const std::vector<FullBag>& bags)
{
    constexpr int noRoomIn = 2800100;  // A row of the error table for each bag.
    if (!bags.empty())
        refuse(noRoomIn + int(bags.front().type));
}
