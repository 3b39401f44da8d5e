#include "server/Handler.h"
#include "server/game/cross/Finals.h"

namespace {

cross::SignedUp apply(Role& role, const cross::crossApply& message)
{
    if (message.what != cross::crossApply::SignUp) {
        War::enter(role);
        return {War::finals(role.world).isIn(role)};
    }
    War::enter(role, WarStage::SignUp);
    War::Finals& finals = War::finals(role.world);
    if (!finals.isIn(role))
        finals.signedUp.push_back({role.world.idx, role.id, War::pointsOf(role)});
    return {true};
}

cross::crossReportSize::Reply count(Role& role, const cross::crossReportSize&)
{
    War::enter(role, WarStage::Knockout);
    return {War::finals(role.world).entrants};
}

const Handler applying(apply);
const Handler counting(count);

}
