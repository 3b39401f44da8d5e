// Robbing the rich: what it brings is told before, meanwhile and afterwards.
#pragma once

#include "engine/Node.h"

#include "layouts/huodong/jiefujipin.h"

class Game;

void openRobbingRules(Game&);  // From there it begins.

// Over the fight: the damage so far and the silver that it is worth.
class RobbingBand final : public Node {
public:
    RobbingBand();
    void showDamage(int64_t all);
    void showRound(int number);

private:
    HuodongJiefujipinLayout m_layout{*this};
};

void showRobbed(int64_t damage, int64_t silver);
