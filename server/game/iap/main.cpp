#include "constant/Things.h"
#include "data/data_viplevel_viplevel.h"
#include "network/messages/iap.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/iap/Recharge.h"

namespace {

RechargeList::Vip standing(Role& role)
{
    const int64_t exp = Recharge::vipExperience(role);
    RechargeList::Vip vip{.level = role.get<Profile>().vip, .curExp = exp, .curExpLimit = exp};
    for (const auto& level : table<data_viplevel_viplevel>())
        if (level.vip == vip.level + 1 && level.open == 1)
            vip.curExpLimit = level.exp;
    return vip;
}

RechargeList list(Role& role, const GameIap::main& message)
{
    Recharge::credit(role);
    RechargeList reply{.vipData = standing(role), .extend = role.world.settings.open};
    auto& bought = role.get<Recharges>().bought;
    for (const auto& tier : table<Recharge::Tier>()) {
        if (tier.payway != message.payway || tier.open != 1)
            continue;
        if (tier.index == MonthCardTYPE)
            reply.yueData = {.isCanBuy = Recharge::mayBuyCard(role),
                .type = Recharge::MonthCard,
                .cost = tier.coinnum,
                .goldget = tier.basegold,
                .days = Recharge::daysOfCard(role)};
        else
            reply.list.push_back({.index = tier.index,
                .type = Recharge::Gold,
                .cnt = bought.contains(tier.id) ? bought[tier.id] : 0,
                .coinnum = tier.coinnum});
    }
    reply.curGold = role.get<Purse>().gold;
    return reply;
}

const Handler handler(list);

}
