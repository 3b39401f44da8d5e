/*
 * Opens the next point of a role's meridians for stars and silver. meridians() tells which point
 * that is and, once it is open, what to answer.
 */
#include "rules/MeridianRules.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/channel/Meridians.h"
#include "server/game/fmt/Places.h"

namespace {

constexpr int s_tooFewStars = 2200005, s_tooLittleSilver = 1407;

channel::Opened open(Role& role, const channel::upgrade& message)
{
    needOpen(role, OPENCHECK_TYPE::JingMai);
    auto& own = role.get<Meridians>();
    // The first point chooses the kind. Later requests may leave it out or repeat it, but not name
    // another.
    const int kind = own.kind ? own.kind : message.t.value_or(0);
    if (kind < 1 || kind > MeridianRules::kinds || message.t.value_or(kind) != kind)
        refuse(Error::BadMessage);
    if (own.opened >= MeridianRules::total(kind))
        refuse(Error::BadMessage);

    // Comes after the check for the last point: a finished kind has level 0, and the index below
    // would wrap around.
    const channel::State before = meridians(role);
    const data_jingmai_jingmai& point = MeridianRules::point(kind, before.order);
    const size_t level = size_t(before.level) - 1;
    if (before.stars < point.arr_star[level])
        refuse(s_tooFewStars);
    // Paid before anything is changed, so a refusal leaves the meridians as they were.
    pay(role, {.id = Money::silver, .num = point.arr_coin[level]}, s_tooLittleSilver);
    own.kind = kind;
    own.opened++;
    own.spent += point.arr_star[level];

    const channel::State now = meridians(role);
    return {now.stars, now.silver, now.level, now.order};
}

const Handler handler(open);

}
