#include "network/messages/activity/deluxe.h"
#include "rules/DeluxeRules.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/iap/Recharge.h"

namespace {

using vipqiandao::Today;

struct DeluxeGift {
    static constexpr auto part = "deluxeGift";
    Daily<bool> taken;
    void fields(auto& field) { field("taken", taken); }
};

const EventPage page(nbActivityShowType::chongzhiqiandao, "deluxeSignIn");

vipqiandao::vipqiandaoStatus::Reply look(Role& role, const vipqiandao::vipqiandaoStatus&)
{
    Recharge::credit(role);
    const bool hasBought = (*role.get<Deeds>().today)[int(Deed::Recharge)] > 0;
    return {{.state = *role.get<DeluxeGift>().taken ? Today::Taken
            : hasBought                             ? Today::Ready
                                                    : Today::MustRecharge,
        .level = role.get<Profile>().level}};
}

vipqiandao::getReward::Reply take(Role& role, const vipqiandao::getReward&)
{
    page.run(role);
    const Today today = look(role, {});
    if (today.state != Today::Ready)
        refuseOld();
    const auto things = gifts(DeluxeRules::giftAt(today.level));
    giveAll(role, things);
    *role.get<DeluxeGift>().taken = true;
    return {things};
}

const Handler looking(look);
const Handler taking(take);

}
