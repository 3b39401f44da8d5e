// When an event of the hall runs, as its page tells it. Moments are milliseconds since 1970, as replies have
// them.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

class Game;
class Label;

std::string eventDays(int64_t from, int64_t until);  // 2026年05月01日至2026年05月07日
std::string eventLeft(int64_t seconds);  // 25时01分01秒

int64_t leftUntil(Game&, int64_t moment);  // By the server's clock.

// Counts down; then the label and a tip say that the event is over.
void countEvent(Label&, int64_t milliseconds, std::function<void()> over = {},
    std::function<std::string(int64_t left)> words = eventLeft);
