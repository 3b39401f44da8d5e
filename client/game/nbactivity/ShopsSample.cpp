#include "game/nbactivity/HallSample.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using enum nbActivityShowType;

namespace {

void rich(Role& role)
{
    role.get<Profile>().vip = 4;
    give(role, {{.id = Money::gold, .num = 3000}, {.id = Money::points, .num = 4280}});
}

const Sample limited("Hall, limited-time shop", [](Scene&) { showHall(xianshiShop, rich); });
const Sample mystery("Hall, mystery shop", [](Scene&) { showHall(ShenMi, rich); });
const Sample points("Hall, points mall", [](Scene&) { showHall(creditShop, rich); });

}
