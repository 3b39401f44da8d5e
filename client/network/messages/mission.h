// Daily and growth missions.
#pragma once

#include "network/Message.h"

namespace dialyTask {

struct getTaskList {
    static constexpr auto route = "mission/list";
    int missionType = 0;
    void fields(auto& field) { field("missionType", missionType); }
};

struct getGift {
    static constexpr auto route = "mission/dailyReward";
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct getTaskGift {
    static constexpr auto route = "mission/reward";
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct checkBPSignIn {
    static constexpr auto route = "union/checkInUnion";
    void fields(auto&) { }
};

struct getChongZhiList {
    static constexpr auto route = "activity/payFeedBack";
    void fields(auto&) { }
};

}
