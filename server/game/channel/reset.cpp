/*
 * Closes a role's meridians for gold. Setting the part back to its defaults clears the stars
 * spent, so all that were won are free again, and another kind can be chosen.
 */
#include "rules/MeridianRules.h"
#include "server/Handler.h"
#include "server/game/Things.h"
#include "server/game/channel/Meridians.h"

namespace {

constexpr int s_tooLittleGold = 2300007;

channel::Closed reset(Role& role, const channel::reset&)
{
    if (!role.get<Meridians>().kind)
        refuse(Error::BadMessage);
    pay(role, {.id = Money::gold, .num = MeridianRules::resetPrice}, s_tooLittleGold);
    role.get<Meridians>() = {};
    const channel::State now = meridians(role);
    return {now.stars, now.gold, now.won};
}

const Handler handler(reset);

}
