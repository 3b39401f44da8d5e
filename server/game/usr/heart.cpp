#include "engine/Clock.h"
#include "network/messages/usr.h"
#include "server/Handler.h"
#include "server/game/Online.h"
#include "server/game/Player.h"

namespace {

// Hearts beat before the login too, and then bring the time alone.
HeartReply beat(Visit& visit, const Broadcast::updateList&)
{
    const auto now = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now().time_since_epoch());
    HeartReply reply;
    reply.times = {.serverTime = now.count(), .friendActive = 0, .applyNum = 0};
    if (!visit.key.empty()) {
        Role& role = visit.role();
        reply.powers = {role.get<Stamina>().now(), role.get<Endurance>().now()};
        reply.mails.emplace();
        secondsOnline(role);
    }
    return reply;
}

const Handler handler(beat);

}
