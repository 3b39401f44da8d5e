// The guild's dungeon and its dragon.
#pragma once

#include "network/Message.h"

namespace Guild {

struct bossHistory {
    static constexpr auto route = "union/bossHistory";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossCreate {
    static constexpr auto route = "union/bossCreate";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossState {
    static constexpr auto route = "union/bossState";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossTop {
    static constexpr auto route = "union/bossTop";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossPay {
    static constexpr auto route = "union/bossPay";
    int unionId = 0;
    int use = 0;  // 1 and 2 inspire, for silver and gold; 3 revives.

    void fields(auto& field)
    {
        field("unionId", unionId);
        field("use", use);
    }
};

struct bossPve {
    static constexpr auto route = "union/bossPve";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossResult {
    static constexpr auto route = "union/bossResult";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct enterUnionCopy {
    static constexpr auto route = "union/enterUnionCopy";
    int type = 0;
    void fields(auto& field) { field("type", type); }
};

struct enterSingleCopy {
    static constexpr auto route = "union/enterSingleCopy";
    std::optional<int> type;
    int id = 0;

    void fields(auto& field)
    {
        field("type", type);
        field("id", id);
    }
};

struct showHurtList {
    static constexpr auto route = "union/showHurtList";
    void fields(auto&) { }
};

struct getFubenReward {
    static constexpr auto route = "union/receiveRewards";
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct chooseCard {
    static constexpr auto route = "union/chooseCard";
    int sysId = 0;
    void fields(auto& field) { field("sysid", sysId); }
};

struct unionFBfight {
    static constexpr auto route = "union/unionFBfight";
    int id = 0;
    int sysid = 0;
    std::string fmt;

    void fields(auto& field)
    {
        field("id", id);
        field("sysid", sysid);
        field("fmt", fmt);
    }
};

}
