/*
 * Brings the great master at once instead of waiting for lucky rolls. A pill pays for him if the
 * role has one, and otherwise gold does.
 */
#include "rules/GatheringRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"
#include "server/game/yuan/TrueQi.h"

namespace {

constexpr int s_isThere = 2300012, s_tooLittleGold = 2300007;

spirit::MasterCalled call(Role& role, const spirit::nbstart&)
{
    needOpen(role, OPENCHECK_TYPE::ZhenQi_XiTong);
    int& master = role.get<TrueQi>().master;
    // Asked before paying, so nobody loses a pill or gold over a master he has already reached or
    // passed.
    if (master >= GatheringRules::greatMaster)
        refuse(s_isThere);
    if (held(role, GatheringRules::pill))
        pay(role, {.type = ITEM_TYPE::daoju, .id = GatheringRules::pill});
    else
        pay(role, {.id = Money::gold, .num = GatheringRules::callingPrice()}, s_tooLittleGold);
    master = GatheringRules::greatMaster;
    return {master, role.get<Purse>().gold, int(held(role, GatheringRules::pill))};
}

const Handler handler(call);

}
