/*
 * Tells a player the champions, whether he can still drink a toast to them, and how much he has of
 * what one cup costs.
 */
#include "rules/FinalsRules.h"
#include "server/Handler.h"
#include "server/game/Things.h"
#include "server/game/cross/Champions.h"
#include "server/game/cross/Finals.h"

namespace {

cross::crossHeroHistory::Reply tell(Role& role, const cross::crossHeroHistory&)
{
    War::enter(role);
    const auto& champions = War::champions(role.world);
    const int cup = FinalsRules::amount(FinalsRules::OneCup).id;
    return {champions, !champions.empty() && !*role.get<Toasts>().drunk, int(held(role, cup))};
}

const Handler handler(tell);

}
