// Whether somebody can be challenged as the player saw him, asked before a fight.
#pragma once

#include "network/messages/Reward.h"

struct FoeChecked {
    using Form = NumberedReply;
    enum Answer : int { May = 1, Changed = 2, BagsFull = 3 } answer = May;
    std::vector<FullBag> fullBags = {};

    void fields(auto& field)
    {
        field("1", answer);
        field("2", fullBags, std::vector<FullBag>());
    }
};
