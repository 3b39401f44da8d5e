// What the client asks of the device it runs on.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Device {

std::string platform();  // "android", "ios", "windows", "mac", "linux"

// Web addresses go to the browser, store addresses to the store's own program too. Anything else is refused.
enum class Link { Web, Store };
bool open(std::string_view address, Link = Link::Web);
bool copy(const std::string& text);  // For the player to paste elsewhere.
void setOpener(std::function<bool(const std::string& address)>);  // In place of the browser, for tests.

}
