/*
 * Gathers the fills that features register and runs them one after another over one set of dots.
 */
#include "server/game/RedDots.h"

namespace {

std::vector<RedDot::Fill>& fills()
{
    // Made on first use, so a global RedDot of another file can register before this file's
    // globals are set up.
    static std::vector<RedDot::Fill> fills;
    return fills;
}

}

RedDot::RedDot(Fill fill)
{
    fills().push_back(fill);
}

RedDots RedDot::of(Role& role)
{
    RedDots dots;
    for (const Fill fill : fills())
        fill(role, dots);
    return dots;
}
