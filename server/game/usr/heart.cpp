#include "engine/Clock.h"
#include "network/messages/usr.h"
#include "server/Handler.h"
#include "server/game/Adds.h"
#include "server/game/Online.h"
#include "server/game/People.h"
#include "server/game/Player.h"

namespace {

// Hearts beat before the login too, and then bring the time alone. Features tell the rest.
HeartReply beat(Visit& visit, const Broadcast::updateList&)
{
    const auto now = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now().time_since_epoch());
    HeartReply reply;
    reply.times.emplace(now.count(), 0, 0);
    if (!visit.key.empty()) {
        Role& role = visit.role();
        reply.powers.emplace(role.get<Stamina>().now(), role.get<Endurance>().now());
        reply.mails.emplace();
        stayOnline(role);
        noteVisit(role);
        Adds<HeartReply>::to(reply, role);
    }
    return reply;
}

const Handler handler(beat);

}
