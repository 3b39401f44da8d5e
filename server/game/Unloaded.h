// What a mere look has brought a player, as at his cart when it has arrived. He may have asked for it himself
// at that very moment: then his game takes the look for outdated, and only the answer to his question can
// tell him. So it is told there once more, and nothing is given by that:
//
//     if (!own)
//         return escorts.unloaded.tellAgain(HasArrived);  // Refuses when it was told long ago.
#pragma once

#include "network/messages/Reward.h"
#include "server/Handler.h"
#include "server/game/Times.h"

struct Unloaded {
    Since since;
    std::vector<RewardTriple> things;
    void fields(auto& field)
    {
        field("since", since);
        field("things", things);
    }

    std::vector<RewardTriple> tellAgain(int refusal)
    {
        constexpr int64_t s_sameMoment = 20;
        if (things.empty() || since.gone() >= s_sameMoment)
            refuse(refusal);
        return std::exchange(things, {});
    }
};
