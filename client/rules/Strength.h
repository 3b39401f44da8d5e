// How strong a line-up's heroes are.
//
// Each kind of thing that strengthens them adds its attributes in a file of its own. Amounts may have
// fractions:
//
//     const Contribution orbs([](const LineUp&, const LineUp::Place& place, Points& points) {
//         for (const LineUp::Orb& orb : place.orbs)
//             addTo(points, OrbRules::attributes(orb.item, orb.level));
//     });
//
// All points are summed, then multiplied by 1 + all percentages, and rounded down once.
#pragma once

#include "rules/LineUp.h"

using Points = std::map<int, double>;  // By rows of data_item_nature.
void addTo(Points&, const Attributes&);

class Contribution {
public:
    using Add = void (*)(const LineUp&, const LineUp::Place&, Points&);
    explicit Contribution(Add);
};

Fighter fighter(const LineUp&, const LineUp::Place&);
Fighter fighter(const LineUp::Hero&, int board = 0);  // Alone, with nothing on.
std::vector<Fighter> fighters(const LineUp&);

// The four values that every screen shows: life, attack, physical and magic defence.
std::array<int64_t, 4> baseOf(const Fighter&);

int64_t powerOf(const Fighter&);
int64_t powerOf(const std::vector<Fighter>&);
