// What the client asks of the device it runs on.
#pragma once

#include "engine/Clock.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Device {

std::string platform();  // "android", "ios", "windows", "mac", "linux"

// Web addresses go to the browser, store addresses to the store's own program too. Anything else is refused.
enum class Link { Web, Store };
bool open(std::string_view address, Link = Link::Web);
void setOpener(std::function<bool(const std::string& address)>);  // In place of the browser, for tests.

// What the player shall be told while the client is away.
struct Reminder {
    Clock::Moment when;
    std::string text, button;
};
void remind(Reminder);
void forgetReminders();
const std::vector<Reminder>& reminders();

}
