// When events run. Their hours stand in content/world/rules.json; the operators start or stop one at once by
// its name in server.json: "open": { "fishing": 1 }. What they start runs from day to day, between the runs
// that the calendar has anyway.
//
// What goes on for days is one run, which ends once: { "days": [1], "until": 12000 } from Monday until
// Friday's midnight.
//
//     if (!Schedule::now(role.world, "fishing"))
//         refuse(Error::NotOpen);
#pragma once

#include "engine/Clock.h"
#include "server/World.h"

namespace Schedule {

struct Run {  // In seconds.
    int gone = 0, left = 0;
    int64_t began = 0;  // Since 1970, as local clocks count; the same during the whole run.
};
std::optional<Run> now(const World&, std::string_view event);

bool knows(std::string_view event);  // Whether operators may start or stop anything of this name.

std::string hours(const World&, std::string_view event);  // "10点到22点", as the player reads them.

struct Span {
    Clock::Moment from, until;
    int64_t began = 0;  // As a Run has it.
};
std::vector<Span> runs(const World&, std::string_view event, Clock::Moment from,
    Clock::Moment until);  // With parts of it in between.

}
