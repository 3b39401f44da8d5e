/*
 * Lets a developer move the world's time forward. The sum of all steps so far is kept in seconds
 * as a part of the world's own state: goAhead() adds to it and ahead() hands it out.
 */
#include "engine/Clock.h"
#include "network/messages/developer.h"
#include "server/Handler.h"
#include "server/game/ServerClock.h"

namespace {

constexpr int64_t s_mostAtOnce = 31 * 24 * 60 * 60;

struct Ahead {
    static constexpr auto part = "ahead";
    int64_t seconds = 0;
    void fields(auto& field) { field("seconds", seconds); }
};

// What happens meanwhile is caught up with before the next message, as always.
HeartReply pass(Role& role, const passTime& message)
{
    // Time goes only forward, and by 31 days at most in one message: 2678400 seconds pass, 2678401
    // are refused.
    if (message.seconds <= 0 || message.seconds > s_mostAtOnce)
        refuse(Error::BadMessage);
    goAhead(role.world, std::chrono::seconds(message.seconds));
    // goAhead() only adds to the stored number, so the step is added by hand for the reply to tell
    // the new time.
    const auto now = Clock::now() + std::chrono::seconds(message.seconds);
    HeartReply reply;
    reply.times.emplace(
        std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count(), 0, 0);
    return reply;
}

const Handler handler(pass, Handler::For::Developers);

}

std::chrono::seconds ahead(World& world)
{
    return std::chrono::seconds(world.everywhere.get<Ahead>().seconds);
}

void goAhead(World& world, std::chrono::seconds more)
{
    world.everywhere.get<Ahead>().seconds += more.count();
}
