/*
 * Registers samples that open the hall's shops, recipes and group buying for a role with money.
 * Each gives showHall a page type and a function that furnishes the role; the two that need more
 * call rich first and then add to it.
 */
#include "game/nbactivity/HallSample.h"
#include "server/game/Deeds.h"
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
const Sample recipes("Hall, recipes", [](Scene&) {
    showHall(xianshiDuiHuan, [](Role& role) {
        rich(role);
        // 45 of each, so that some recipes can be within reach.
        for (const int material : {4012, 53, 55, 4088, 4091, 4094})
            give(role, {.id = material, .num = 45});
        // rich gives no silver.
        give(role, {.id = Money::silver, .num = 900'000});
    });
});
const Sample group("Hall, group buying", [](Scene&) { showHall(tuanGousai, rich); });
const Sample joined("Hall, group buying after a recharge",
    [](Scene&) { showHall(tuanGousai, [](Role& role) { rich(role), count(role, Deed::Recharge, 60); }); });

}
