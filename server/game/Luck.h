// What games of luck bring. Their numbers stand in content/world/rules/luck.json, among them the prizes with
// their odds; of some prizes there are only so many for all players together, in one run of the event:
//
//     "fishing": {"price": 50, "prizes": [{"type": 12, "id": 53, "num": 5, "odds": 30},
//                                         {"type": 8, "id": 155, "num": 1, "odds": 1, "limit": 3}]}
//
//     struct Fishing {
//         static constexpr auto game = "fishing";
//         std::vector<Prize> prizes;
//         void fields(auto& field) { field("prizes", prizes); }
//     };
//     const Urn urn{"fishing", luckOf<Fishing>().prizes, page.run(role).began};
//     give(role, urn.prizes[draw(role.world, urn)].thing);
//
// server/game/LuckTest.h plays each game 10,000 times and looks whether the odds hold.
#pragma once

#include "network/messages/Reward.h"
#include "rules/Rules.h"
#include "server/World.h"

#include <span>

struct Prize {
    RewardTriple thing;
    double odds = 1;  // Twice as much comes twice as often.
    int limit = -1;  // -1: there are as many as come.

    void fields(auto& field)
    {
        thing.fields(field);
        field("odds", odds);
        field("limit", limit, -1);
    }
};

struct Urn {
    std::string game;
    std::span<const Prize> prizes;
    int64_t run = 0;  // When this run of its event began, for prizes that are limited.
};

size_t draw(World&, const Urn&);  // The place of a prize that is left. Refuses when none is.
int leftOf(World&, const Urn&, size_t prize);  // Of one that is limited.

// Without room for whatever so many draws can bring. Asked before anybody knows what comes, so that nobody
// can refuse a poor prize.
std::vector<FullBag> fullBags(Role&, const Urn&, int draws);
void checkBags(Role&, const Urn&, int draws);  // Refuses, where the reply can't list them,
void refuseFull(const std::vector<FullBag>&);  // and says which bag has too little room.

template <class Game> struct LuckNumbers {
    static constexpr auto section = "luck";
    Game numbers;
    void fields(auto& field) { field(Game::game, numbers); }
};
template <class Game> const Game& luckOf()
{
    return rules<LuckNumbers<Game>>().numbers;
}
