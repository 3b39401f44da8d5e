// Selling heroes, equipment, books and pets.
#pragma once

#include "constant/Things.h"
#include "server/World.h"

#include <string_view>

// What it has brought in silver, which the role has now. Refuses all when one can't be sold: somebody wears
// it, nobody buys it, or the role hasn't got it.
int64_t sellThings(Role&, ITEM_TYPE, std::string_view ids);  // Joined.
