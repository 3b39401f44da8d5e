/*
 * Lets developers add a fixed compensation of 100 gold and 10,000 silver to what a role is owed.
 */
#include "network/messages/arena.h"
#include "server/Handler.h"
#include "server/game/Owed.h"
#include "server/game/Things.h"

namespace {

getRewardCenter::Reply fill(Role& role, const getRewardCenter&)
{
    owe(role, Owed::Compensation, {{.id = Money::gold, .num = 100}, {.id = Money::silver, .num = 10'000}});
    return {};
}

const Handler handler(fill, Handler::For::Developers);

}
