// The tournament.
#pragma once

#include "network/Message.h"

namespace biwuSystem {

struct getBaseInfo {
    static constexpr auto route = "tournament/getInfo";
    void fields(auto&) { }
};

struct getRefreshHero {
    static constexpr auto route = "tournament/refresh";
    void fields(auto&) { }
};

struct getEnemyList {
    static constexpr auto route = "tournament/enemyList";
    void fields(auto&) { }
};

struct getExchangeList {
    static constexpr auto route = "tournament/exchangeList";
    void fields(auto&) { }
};

struct getTianbangList {
    static constexpr auto route = "tournament/rankList";
    void fields(auto&) { }
};

struct addChallengeTimes {
    static constexpr auto route = "tournament/buy";
    int times = 0;
    void fields(auto& field) { field("num", times); }
};

struct exChangeItem {
    static constexpr auto route = "tournament/exchange";
    int id = 0;
    int num = 1;

    void fields(auto& field)
    {
        field("itemId", id);
        field("num", num);
    }
};

struct checkFight {
    static constexpr auto route = "tournament/check";
    std::string roleId;
    int type = 0;

    void fields(auto& field)
    {
        field("roleId", roleId);
        field("type", type);
    }
};

struct getFightData {
    static constexpr auto route = "tournament/challenge";
    std::string roleId;
    int type = 0;

    void fields(auto& field)
    {
        field("roleId", roleId);
        field("type", type);
    }
};

}
