// The guild's dungeon.
#pragma once

#include "network/Message.h"

namespace Guild {

// Guild in union/dungeon.h declares a struct of this name too, so one translation unit can include
// only one of the two headers.
struct enterUnionCopy {
    static constexpr auto route = "union/enterUnionCopy";
    int type = 0;
    void fields(auto& field) { field("type", type); }
};

struct enterSingleCopy {
    static constexpr auto route = "union/enterSingleCopy";
    // Stays empty unless the caller sets it, so a request with an id alone differs from one with
    // type 0.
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
    // The route says receiveRewards, unlike the struct's name; renaming the struct leaves the
    // request as it is.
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
