// A fight between two players' line-ups. It is fought out and told when one of them is played by somebody,
// who may watch it; among the others power and dice decide:
//
//     const Duel fought = duel(role, otherOf(role, message.acc2));
#pragma once

#include "network/messages/BattleRecord.h"
#include "rules/LineUp.h"
#include "server/World.h"

struct Duel {
    bool won = false;  // By the one who attacked.
    BattleRecord record;  // Empty when nobody can watch it.
};
Duel duel(Role& attacker, Role& defender);

// The same with teams that were put together for it.
Duel duel(Role& attacker, const LineUp& attacking, Role& defender, const LineUp& defending);

// Told whoever they are: others may watch it.
Duel shownDuel(Role& attacker, const LineUp& attacking, Role& defender, const LineUp& defending);
