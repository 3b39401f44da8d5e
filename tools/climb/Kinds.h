// Line-ups of different kinds with equal things, to see whether one is worth as much as another.
#pragma once

#include "network/messages/BattleRecord.h"
#include "rules/LineUp.h"
#include "server/Dice.h"
#include "server/World.h"

#include <span>

enum Style { Blades, Breath, Either };  // Of the rage skills of those who strike.

struct Kind {
    const char* name;
    std::array<int, 3> jobs;  // Attackers, defenders, supporters.
    int style;
};
std::span<const Kind> kinds();

bool isUndecided(const BattleRecord&);  // Somebody still stood on both sides.

LineUp typical(Role&, int level);  // What players have at this level, whoever stands there.
using Pool = std::vector<const struct data_card_card*>;
Pool heroesOf(int star);  // Without the masters of the album, who are dearer.
// Others take the heroes' places, with all that they wear and know.
LineUp manned(LineUp, const Kind&, const Pool&, Dice&);

void compareTeams();  // Prints how far they come, and how they fare against each other.
