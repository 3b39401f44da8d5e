// What opens over the arena; the tournament asks the same question.
#pragma once

#include <functional>

class Node;

// Whoever was to be challenged has another rank by now. The player fights the one who stands there, or sees
// the list anew.
void askWhetherToFight(const Node& owner, std::function<void()> fight, std::function<void()> askAnew);

struct Risen {
    int rank = 0, climbed = 0;
    int gold = 0;  // For it; without any, the best rank is told.
};
void openRisen(const Risen&, int best);
