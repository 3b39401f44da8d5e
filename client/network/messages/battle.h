// The campaign: worlds, fields and their stages.
#pragma once

#include "network/Message.h"

struct getLevelList {
    static constexpr auto route = "battle/world";
    std::optional<int> id;  // A world. Without it, the newest.
    void fields(auto& field) { field("id", id); }
};

struct getSubLevelList {
    static constexpr auto route = "battle/field";
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct sendNormalBattle {
    static constexpr auto route = "battle/pve";
    int id = 0;
    int type = 0;  // How hard, from 1 to 3.

    void fields(auto& field)
    {
        field("id", id);
        field("type", type);
    }
};

namespace lianzhan {

struct battle {
    static constexpr auto route = "battle/pves";
    int id = 0;
    int type = 0;
    int n = 0;  // Several fights at once.

    void fields(auto& field)
    {
        field("id", id);
        field("type", type);
        field("n", n);
    }
};

struct clearCDTime {
    static constexpr auto route = "battle/cdClear";
    int id = 0;
    int t = 0;

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
    }
};

}

struct getBattleReward {
    static constexpr auto route = "battle/award";
    int id = 0;
    int t = 0;  // The box, from 1 to 3.

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
    }
};

struct buyBatTimes {
    static constexpr auto route = "battle/batBuy";
    int id = 0;
    int act = 1;  // 1 only asks the price.

    void fields(auto& field)
    {
        field("id", id);
        field("act", act);
    }
};
