/*
 * Registers four samples that open the hall's digging, guessing, pet draw and fishing pages, each
 * for a role that rich gives VIP 1 and 12000 gold.
 */
#include "game/nbactivity/HallSample.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using enum nbActivityShowType;

namespace {

void rich(Role& role)
{
    role.get<Profile>().vip = 1;
    give(role, {{.id = Money::gold, .num = 12000}});
}

const Sample digging("Hall, digging", [](Scene&) { showHall(migongWaBao, rich); });
const Sample guessing("Hall, guessing", [](Scene&) { showHall(CaiQuan, rich); });
const Sample pets("Hall, pet draw", [](Scene&) { showHall(chongwuchouka, rich); });
const Sample fishing("Hall, fishing", [](Scene&) { showHall(diaoyu, rich); });

}
