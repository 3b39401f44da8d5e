// The pages of the activity hub.
#pragma once

#include "network/messages/Reward.h"

struct RedPacketTimes {  // In seconds.
    using Form = ReturnReply;
    Json endTime;  // Until the next one falls; -2: none will.
    Json residueRewardTime;  // In which the latest can be opened; -1: it has been, -2: it's too late.

    void fields(auto& field)
    {
        field("endTime", endTime);
        field("residueRewardTime", residueRewardTime);
    }
};

struct redPacketView {
    static constexpr auto route = "activity/redPacketView";
    using Reply = RedPacketTimes;
    void fields(auto&) { }
};

struct RedPacketOpened : RedPacketTimes {
    int errorCode = 0;  // A row of the error table: there was none to open.
    std::vector<RewardTriple> proList;

    void fields(auto& field)
    {
        RedPacketTimes::fields(field);
        field("errorCode", errorCode, 0);
        field("proList", proList, std::vector<RewardTriple>());
    }
};

struct redPackets {
    static constexpr auto route = "activity/redPackets";
    using Reply = RedPacketOpened;
    void fields(auto&) { }
    auto touches() const { return std::tuple(redPacketView()); }
};
