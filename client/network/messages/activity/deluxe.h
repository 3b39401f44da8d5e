// A gift for each day on which the player has bought gold.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/activity/Returned.h"

namespace vipqiandao {

struct Today {
    enum State : int { MustRecharge = 1, Ready = 2, Taken = 3 };
    // 0, before a reply is read, is none of the states.
    int state = 0;
    int level = 0;  // The player's.

    void fields(auto& field)
    {
        field("state", state);
        field("level", level);
    }
};

struct vipqiandaoStatus {
    static constexpr auto route = "activity/getDeluxeSignInfo";
    using Reply = Returned<Today>;
    void fields(auto&) { }
};

// Taking the gift changes the state that vipqiandaoStatus tells, so touches() names that request.
// The reply is itself the list of things: Returned derives from the vector.
struct getReward {
    static constexpr auto route = "activity/getDeluxeSignReward";
    using Reply = Returned<std::vector<RewardTriple>>;
    void fields(auto&) { }
    auto touches() const { return std::tuple(vipqiandaoStatus()); }
};

}
