// How messages name what the player owns.
#pragma once

#include "network/Message.h"

// A hero, a pet, a book, a piece of equipment or true qi: this very one, not its kind.
using ObjectId = int64_t;

// Several of them in one text: "3,17,42".
std::string joined(const std::vector<ObjectId>&);
std::vector<ObjectId> parted(std::string_view joined);  // 0 for what is no id.
