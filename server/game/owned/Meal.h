// Heroes, books and pets grow by others of their kind.
#pragma once

#include "network/messages/Ids.h"

struct Meal {
    explicit Meal(std::string_view ids);  // Joined: who grows, then up to five others. Refuses all else.
    ObjectId eater = 0;
    std::vector<ObjectId> food;
};
