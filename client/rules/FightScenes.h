// What a fight's record holds, in the order in which it is shown. Some dungeons pay by the damage that the
// player has seen.
#pragma once

#include "network/messages/BattleRecord.h"

#include <variant>
#include <vector>

namespace BattleScript {

// What follows from one card's turn, one thing after the other. Points into the record.
using Scene = std::variant<const TalentRecord*, const PropChange*, const BuffRecord*, const SpellRecord*>;
std::vector<Scene> scenes(const SpellRecord&);

int64_t damageToFoes(const SpellRecord&);
int64_t damageToFoes(const BattleRecord&);

}
