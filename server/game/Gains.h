// What a role has besides the things that its heroes wear, and what they get from it: meridians, guild,
// favour.
//
//     const Gain meridians([](Role& role, const LineUp::Place&) { return gainsOf(role.get<Meridians>()); });
#pragma once

#include "rules/LineUp.h"
#include "server/World.h"

class Gain {
public:
    using Of = Attributes (*)(Role&, const LineUp::Place&);
    explicit Gain(Of);

    static Attributes all(Role&, const LineUp::Place&);
};
