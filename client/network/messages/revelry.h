// Carnivals: a new server's, a merged one's, the spring's.
#pragma once

#include "network/Message.h"

namespace kaifukuanghuan {

struct getBaseInfo {
    static constexpr auto route = "revelry/enterRevelry";
    int type = 0;  // A KUANGHUAN_TYPE.
    void fields(auto& field) { field("type", type); }
};

struct halfBuy {
    static constexpr auto route = "revelry/halfBuy";
    int dayIndex = 0;
    int type = 0;

    void fields(auto& field)
    {
        field("dayIndex", dayIndex);
        field("type", type);
    }
};

struct getItem {
    static constexpr auto route = "revelry/getaward";
    int option = 0;  // Which of several rewards, from 1; 0 without a choice.
    int dayIndex = 0;
    int id = 0;
    int type = 0;

    void fields(auto& field)
    {
        field("option", option);
        field("dayIndex", dayIndex);
        field("id", id);
        field("type", type);
    }
};

}
