/*
 * Works out the state of a role's meridians and adds the gains of opened points to places of the
 * line-up. Stars left aren't stored: they are all that the Adds<WonStars> sum up, less those
 * spent.
 */
#include "server/game/channel/Meridians.h"

#include "rules/MeridianRules.h"
#include "server/Handler.h"
#include "server/game/Gains.h"
#include "server/game/Player.h"

channel::State meridians(Role& role)
{
    const auto& own = role.get<Meridians>();
    WonStars won;
    Adds<WonStars>::to(won, role);
    // With 8 points to a level, 11 opened means that point 4 of level 2 is next.
    channel::State state{.stars = won.count - own.spent,
        .order = own.opened % MeridianRules::points + 1,
        .gold = role.get<Purse>().gold,
        .silver = role.get<Purse>().silver,
        .level = own.opened / MeridianRules::points + 1,
        .kind = own.kind,
        .won = won.count};
    // Zeros tell that no point is left to open.
    if (own.kind && own.opened == MeridianRules::total(own.kind))
        state.order = state.level = 0;
    return state;
}

namespace {

channel::State info(Role& role, const channel::info&)
{
    return meridians(role);
}

const Handler handler(info);

const Gain gain([](Role& role, LineUp::Place& place) {
    if (const auto& own = role.get<Meridians>(); own.kind)
        place.gain(MeridianRules::gains(own.kind, own.opened));
});

}
