// The answer to whoever takes a gift of a list.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"

struct GiftReply : GiftTaken {
    std::vector<FullBag> fullBags;  // There was no room, and the gift still waits.

    void fields(auto& field)
    {
        GiftTaken::fields(field);
        field("3", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const { return {.silver = money.silver, .gold = money.gold}; }
};
