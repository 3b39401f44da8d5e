/*
 * Gives a player who has recharged today one gift a day, chosen by his level. Looking credits his
 * payments and then derives the state from the day's recharge deed and the daily flag; taking goes
 * through the same look, gives the gift and sets the flag. A gift that was ready but never fetched
 * is collected by the page's callback, which sets the same flag, so the two ways can't both pay
 * out.
 */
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

// He has paid, and nothing reminds him of the gift.
std::vector<RewardTriple> takeForgotten(Role&);

const EventPage page(
    nbActivityShowType::chongzhiqiandao, "deluxeSignIn", {"豪华签到的礼物还没有领：", takeForgotten});

Today todayOf(Role& role)
{
    // Taken is asked first: a second recharge on the same day doesn't make the gift ready again.
    const bool hasBought = (*role.get<Deeds>().today)[int(Deed::Recharge)] > 0;
    return {.state = *role.get<DeluxeGift>().taken ? Today::Taken
            : hasBought                            ? Today::Ready
                                                   : Today::MustRecharge,
        .level = role.get<Profile>().level};
}

vipqiandao::vipqiandaoStatus::Reply look(Role& role, const vipqiandao::vipqiandaoStatus&)
{
    Recharge::credit(role);
    return {todayOf(role)};
}

vipqiandao::getReward::Reply take(Role& role, const vipqiandao::getReward&)
{
    page.run(role);
    // Goes through look, not todayOf, so that payments are credited before he can be refused.
    const Today today = look(role, {});
    if (today.state != Today::Ready)
        refuseOld();
    const auto things = gifts(DeluxeRules::giftAt(today.level));
    giveAll(role, things);
    *role.get<DeluxeGift>().taken = true;
    return {things};
}

std::vector<RewardTriple> takeForgotten(Role& role)
{
    // Hands the things back instead of giving them, and credits no payments first.
    const Today today = todayOf(role);
    if (today.state != Today::Ready)
        return {};
    *role.get<DeluxeGift>().taken = true;
    return gifts(DeluxeRules::giftAt(today.level));
}

const Handler looking(look);
const Handler taking(take);

// The gift's day begins with that of his payments: else a day that a traveller has twice would give it twice.
const Adds<Deed> counted([](Role& role, Deed& deed) {
    // The value is dropped on purpose; touching the day's flag is all that's wanted here.
    if (deed == Deed::Login || deed == Deed::Recharge)
        static_cast<void>(*role.get<DeluxeGift>().taken);
});

}
