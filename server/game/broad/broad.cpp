/*
 * Answers a client that asks for the broadcast templates of the table, or for the operators' own
 * lines that haven't run out.
 */
#include "network/messages/broad.h"

#include "engine/Clock.h"
#include "server/Handler.h"
#include "server/game/Operators.h"

namespace {

Broadcast::getBroadcastList::Reply list(Role&, const Broadcast::getBroadcastList&)
{
    const auto templates = Broadcast::templatesOfTable();
    return {{templates.begin(), templates.end()}};
}

Broadcast::getBIBroadcastList::Reply operatorLines(Role& role, const Broadcast::getBIBroadcastList&)
{
    const int64_t now = Clock::seconds();
    Broadcast::getBIBroadcastList::Reply reply{.serverTime = now};
    // A line that ends in this very second is left out already.
    for (const auto& line : Operators::of(role.world).marquee)
        if (line.endTime > now)
            reply.lines.push_back(line);
    return reply;
}

const Handler listing(list);
const Handler repeating(operatorLines);

}
