// Where the servers are. The addresses of data_url hold, but those under ".example" stand for a server that
// nobody runs: the local server takes their place.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Servers {

// "http://127.0.0.1:41234"; asked when it is needed. And why it can't answer, in words for the player, when
// it lies on his own machine.
void setLocal(std::function<std::string()> address, std::function<std::string()> trouble = {});
void setAll(std::string address);  // Whatever data_url says.

std::string placeOf(const std::string& configured);  // With the configured path.

// Tells the player that a server is silent. Of the local one he hears why, and what he can do about it.
void tellSilence(std::string_view usually);

}
