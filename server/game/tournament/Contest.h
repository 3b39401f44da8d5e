// The tournament's points: who has how many this week, and how they change hands. A week goes on from Sunday
// to Saturday; its last places stand until the next one begins.
#pragma once

#include "server/game/fight/Duel.h"

namespace Tournament {

struct Standing {
    int64_t role = 0;
    int points = 0;
    void entries(auto& entry)
    {
        entry(role);
        entry(points);
    }
};
const std::vector<Standing>& standings(World&);  // Who has any points, the best first.
int rankOf(Role&);  // 0 without points.
int pointsOf(Role&);
void award(Role&, int points);

enum class Worth : int { Little, Fair, Much };  // Of a win.
struct Contest {
    Duel duel;
    int points = 0;  // For who attacked.
};
Contest contest(Role& attacker, Role& foe, Worth);

std::vector<int64_t>& enemies(Role&);  // Who has beaten him without his revenge, the latest first.

}
