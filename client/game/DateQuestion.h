// Whether today's date is right, which only the player knows. The server inside the client wants it answered
// when the machine's clock is far from when something last changed: it refuses all messages until then.
//     DateQuestion question([&server] { return server.doubt(); }, [&server] { server.noteTime(); });
#pragma once

#include "engine/Clock.h"

#include <functional>
#include <optional>

class DateQuestion {
public:
    using Doubt = std::function<std::optional<Clock::Moment>()>;  // When that was, unless the date is sure.
    DateQuestion(Doubt, std::function<void()> isRight);
    ~DateQuestion();
    DateQuestion(const DateQuestion&) = delete;
    DateQuestion& operator=(const DateQuestion&) = delete;

    // Before the first message. Goes on at once when there is no doubt, and never with a wrong date.
    static void ask(std::function<void()> goOn);
};
