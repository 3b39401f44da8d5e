// What a role has besides the things that its heroes wear, and what they get from it: meridians, guild,
// favour.
//
//     const Gain meridians([](Role& role, LineUp::Place& place) { place.gain(gainsOf(role.get<Meridians>()));
//     });
#pragma once

#include "rules/LineUp.h"
#include "server/game/Adds.h"

using Gain = Adds<LineUp::Place>;
