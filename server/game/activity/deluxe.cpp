#include "network/messages/activity/deluxe.h"
#include "engine/Date.h"
#include "rules/DeluxeRules.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/Deeds.h"
#include "server/game/Habits.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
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

Today todayOf(Role& role)
{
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
    const Today today = look(role, {});
    if (today.state != Today::Ready)
        refuseOld();
    const auto things = gifts(DeluxeRules::giftAt(today.level));
    giveAll(role, things);
    *role.get<DeluxeGift>().taken = true;
    return {things};
}

// The last second of each day, while all that is the day's own is still there.
std::vector<int64_t> evenings(World&)
{
    constexpr int s_kept = 7;  // In days, by the reward centre.
    std::vector<int64_t> evenings;
    for (int day = Days::today() - s_kept; day <= Days::today(); day++)
        evenings.push_back(Date::moment(day + 1) - 1);
    return evenings;
}

// He has paid, and nothing reminds him of the gift.
const Deadline forgotten("deluxeGift", evenings, [](World& world) {
    for (const Person& person : people(world)) {
        if (person.madeUp)
            continue;
        Role& role = *world.find(person.id);
        const Today today = todayOf(role);
        if (today.state != Today::Ready || !page.isOpen(role))
            continue;
        *role.get<DeluxeGift>().taken = true;
        owe(role, Owed::Event, gifts(DeluxeRules::giftAt(today.level)), {"豪华签到的礼物还没有领："});
    }
});

const Handler looking(look);
const Handler taking(take);

}
