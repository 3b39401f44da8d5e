// Notices by name: every observer has run when post() returns. Nodes observe with Node::observe.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <variant>

class Life;

// What a notice may carry; nodes that need it observe with Notices::observe.
using NoticeValue = std::variant<std::monostate, int, double, std::string>;

namespace Notices {

using Listener = std::function<void(const NoticeValue&)>;

// One listener an owner and name; a later one takes the earlier one's place.
void observe(const void* owner, const Life&, std::string_view name, Listener);
void forget(const void* owner, std::string_view name);
void post(std::string_view name, const NoticeValue& = {});

}
