/*
 * Enters players for the finals, tells them whether they are in, and tells the number of entrants
 * in the knockout.
 */
#include "server/Handler.h"
#include "server/game/cross/Finals.h"

namespace {

cross::SignedUp apply(Role& role, const cross::crossApply& message)
{
    // Just asking doesn't need the stage of the sign-up.
    if (message.what != cross::crossApply::SignUp) {
        War::enter(role);
        return {War::finals(role.world).isIn(role)};
    }
    War::enter(role, WarStage::SignUp);
    War::Finals& finals = War::finals(role.world);
    // In hours that come twice they have begun, or are over.
    if (!finals.isIn(role) && finals.season && finals.trees[0].players.empty())
        finals.signedUp.push_back({role.world.idx, role.id, War::pointsOf(role)});
    // One who comes too late isn't refused here; the answer is false.
    return {finals.isIn(role)};
}

cross::crossReportSize::Reply count(Role& role, const cross::crossReportSize&)
{
    War::enter(role, WarStage::Knockout);
    return {War::finals(role.world).entrants};
}

const Handler applying(apply);
const Handler counting(count);

}
