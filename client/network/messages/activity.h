// The pages of the activity hub.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/usr.h"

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
    auto touches() const { return std::tuple(redPacketView(), getBaseInfo()); }
};

// Guessing fingers, and the cards behind it.
struct getGuessInfo {
    static constexpr auto route = "activity/guessinfo";
    void fields(auto&) { }
};

struct guessing {
    static constexpr auto route = "activity/guessing";
    void fields(auto&) { }
};

struct guessChoseCard {
    static constexpr auto route = "activity/guesschoose";
    int pos = 0;  // From 0.
    void fields(auto& field) { field("pos", pos); }
};

struct buyGuessTime {
    static constexpr auto route = "activity/guessbuy";
    void fields(auto&) { }
};

// Digging in the maze.
namespace wabaoSystem {

struct getBaseInfo {
    static constexpr auto route = "activity/mazeEnter";
    void fields(auto&) { }
};

struct refresh {
    static constexpr auto route = "activity/mazeRefresh";
    int retype = 0;  // 0 free, 1 for gold.
    void fields(auto& field) { field("type", retype); }
};

struct beginDig {
    static constexpr auto route = "activity/mazeDig";
    int type = 1;  // 1 digs one, 2 all.
    void fields(auto& field) { field("type", type); }
};

}

// Drawing pets.
namespace chongwuChouKa {

struct getBaseInfo {
    static constexpr auto route = "activity/petchoukatimes";
    void fields(auto&) { }
};

struct qifu {
    static constexpr auto route = "activity/petchouka";
    int count = 1;
    void fields(auto& field) { field("n", count); }
};

}
