// The arena's ladder: who stands at which rank. The made-up players are there from the first day, whoever is
// played by somebody comes to its foot with his first visit.
#pragma once

#include "network/messages/Reward.h"
#include "rules/Curve.h"
#include "rules/Rules.h"
#include "server/game/fight/Duel.h"

struct ArenaRules {
    static constexpr auto section = "arena";
    int above = 0, below = 0;
    double apart = 0;
    int best = 0;
    Curve silver, prestige, gold;

    void fields(auto& field)
    {
        field("above", above);
        field("below", below);
        field("apart", apart);
        field("best", best);
        field("silver", silver);
        field("prestige", prestige);
        field("gold", gold);
    }
};

namespace Ladder {

int rankOf(Role&);  // 0: he has never been there.
int enter(Role&);  // His rank, from now on at least.
int64_t standsAt(World&, int rank);  // 0: nobody.
int size(World&);

std::vector<int> seenFrom(int rank, int size);  // The ranks that are shown to whoever stands there.

// Who wins against somebody above him takes his place. The attacked one gets a letter.
Duel challenge(Role& attacker, Role& foe);

std::vector<RewardTriple> rewards(int rank, int level);  // Of an evening.

}
