/*
 * Keeps the functions that each Gain registers and sums their amounts by attribute.
 */
#include "server/game/Gains.h"

namespace {

std::vector<Gain::Of>& gains()
{
    // Made at first use, so it is there for whichever Gain comes first.
    static std::vector<Gain::Of> gains;
    return gains;
}

}

Gain::Gain(Of of)
{
    gains().push_back(of);
}

Attributes Gain::all(Role& role, const LineUp::Place& place)
{
    Attributes all;
    for (const Of of : gains())
        for (const auto& [attribute, amount] : of(role, place))
            all[attribute] += amount;
    return all;
}
