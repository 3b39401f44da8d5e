// When an event of the hall runs, as its page tells it. Moments are milliseconds since 1970, as replies have
// them.
#pragma once

#include <cstdint>
#include <string>

class Label;

std::string eventDays(int64_t from, int64_t until);  // 2026年05月01日至2026年05月07日
std::string eventLeft(int64_t seconds);  // 25时01分01秒

// Counts down; then the label and a tip say that the event is over.
void countEvent(Label&, int64_t milliseconds);
