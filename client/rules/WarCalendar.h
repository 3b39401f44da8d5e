// When the stages of a season of the war of servers begin and end, by local clocks. Times are seconds since
// 1970.
#pragma once

#include "network/messages/cross.h"

#include <ctime>

namespace WarCalendar {

WarStage stageAt(std::time_t);
std::time_t endOf(WarStage, std::time_t now);  // In this week, so it may be over.
std::time_t beginOfSeason(std::time_t now);
// When a season that is kept by its beginning began by the clocks of here: on a machine that has travelled,
// this week's Monday morning is another moment.
std::time_t begunHere(std::time_t began, std::time_t now);

bool isPause(std::time_t);  // Every evening nobody can be challenged for a while.

}
