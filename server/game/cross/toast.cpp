// A toast to the champions: wine for what luck gives back, once a day.
#include "rules/FinalsRules.h"
#include "rules/Piles.h"
#include "server/Handler.h"
#include "server/game/Luck.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/cross/Champions.h"
#include "server/game/cross/Finals.h"

namespace {

struct ToastRules {
    static constexpr auto section = "war_toast";
    int oneCup = 0, tenCups = 0;  // So often they draw.
    std::vector<Prize> prizes;

    void fields(auto& field)
    {
        field("one_cup", oneCup);
        field("ten_cups", tenCups);
        field("prizes", prizes);
    }
};

std::vector<RewardTriple> drawSome(World& world, int times)
{
    const Urn urn{"warToast", rules<ToastRules>().prizes};
    std::vector<RewardTriple> things;
    for (int i = 0; i < times; i++)
        things.push_back(urn.prizes[draw(world, urn)].thing);
    return piled(things);
}

cross::crossToast::Reply toast(Role& role, const cross::crossToast& message)
{
    constexpr int s_noWine = 300001;
    War::enter(role);
    const bool many = message.cups == cross::crossToast::Ten;
    // A reference into his own record, so setting it below is what keeps him from a second toast
    // today.
    bool& drunk = *role.get<Toasts>().drunk;
    // many is false for one cup and for nonsense alike, so nonsense has to be refused before it
    // would pass as one cup.
    if (!many && message.cups != cross::crossToast::One)
        refuse(Error::BadMessage);
    if (drunk || War::champions(role.world).empty())
        refuse(Error::Outdated);
    // Paid first: if he hasn't enough, pay refuses with this code, and he can still drink later in
    // the day.
    pay(role, FinalsRules::amount(many ? FinalsRules::TenCups : FinalsRules::OneCup), s_noWine);
    // One cup or ten, either uses up the day's toast.
    drunk = true;
    const auto& rules = ::rules<ToastRules>();
    const auto things = drawSome(role.world, many ? rules.tenCups : rules.oneCup);
    give(role, things);
    return {things};
}

const Handler handler(toast);

}
