// A page of the hall of events, whatever the day, for samples:
//
//     const Sample inn("Inn", [](Scene&) { showHall(nbActivityShowType::KeZhan, [](Role& role) { ... }); });
#pragma once

#include "constant/Activities.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"

void showHall(nbActivityShowType, const std::function<void(Role&)>& change = {});
