#include "data/data_kuafu_configelse_kuafu_configelse.h"
#include "server/Handler.h"
#include "server/game/Things.h"
#include "server/game/cross/Champions.h"
#include "server/game/cross/Finals.h"

namespace {

cross::crossHeroHistory::Reply tell(Role& role, const cross::crossHeroHistory&)
{
    constexpr int s_toast = 11;
    War::enter(role);
    const auto& champions = War::champions(role.world);
    const auto& cup = table<data_kuafu_configelse_kuafu_configelse>()[s_toast];
    return {champions, !champions.empty() && !*role.get<Toasts>().drunk, int(held(role, *cup.item))};
}

const Handler handler(tell);

}
