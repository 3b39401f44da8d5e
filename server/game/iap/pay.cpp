// The payment platform. It belongs to no game server, so it looks for the one that an order names.
#include "network/messages/pay.h"
#include "server/Handler.h"
#include "server/game/iap/Recharge.h"

namespace {

generateOrder::Reply place(Visit& visit, const generateOrder& message)
{
    World world(visit.database, visit.world.settings, visit.world.dice, message.serverId);
    Role* role = world.findAccount(message.acc);
    if (!role)
        refuse(Error::LoginOver);
    const std::string order = Recharge::order(*role, message.payway, message.payitem, message.money);
    world.save();
    return {{order}};
}

// What clients report is no more than a report: the store tells the server itself.
queryOrder::Reply tell(Visit& visit, const queryOrder& message)
{
    World world(visit.database, visit.world.settings, visit.world.dice, Recharge::serverOf(message.token));
    Role* role = Recharge::buyer(world, message.token);
    if (!role)
        refuse(0, "没有这笔订单");
    Recharge::credit(*role);
    world.save();
    return {role->get<Recharges>().orders.at(message.token).credited ? queryOrder::Reply::Paid : "1"};
}

tdRequestLog::Reply note(Visit&, const tdRequestLog&)
{
    return {};
}

const Handler placing(place);
const Handler telling(tell);
const Handler noting(note);

}
