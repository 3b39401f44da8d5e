// Where the servers are. The addresses of data_url hold, but those under ".example" stand for a server that
// nobody runs: the local server takes their place.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Servers {

void setLocal(std::function<std::string()> address);  // "http://127.0.0.1:41234"; asked when it is needed.
void setAll(std::string address);  // Whatever data_url says.

std::string placeOf(const std::string& configured);  // With the configured path.

// The key of what a player is told when a server is silent. The local one falls silent when the disk is full.
std::string_view whySilent(std::string_view usually);

}
