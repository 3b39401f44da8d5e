// Escorting carts, and robbing them.
#pragma once

#include "network/Message.h"

namespace yaBiaoSystem {

struct getBaseInfo {
    static constexpr auto route = "detainDart/enterFace";
    void fields(auto&) { }
};

struct refreshAllEnemy {
    static constexpr auto route = "detainDart/refreshOthers";
    void fields(auto&) { }
};

struct refreshSigleEnemy {
    static constexpr auto route = "detainDart/repairOthers";
    std::string repairIds;  // Whose cart has arrived.
    void fields(auto& field) { field("repairIds", repairIds); }
};

struct carSelectState {
    static constexpr auto route = "detainDart/choiceDart";
    void fields(auto&) { }
};

struct carSelectOk {
    static constexpr auto route = "tournament/getInfo";
    void fields(auto&) { }
};

struct callNBCar {
    static constexpr auto route = "detainDart/refreshDart";
    int tag = 1;  // 1 draws another cart, 2 calls the best.
    void fields(auto& field) { field("tag", tag); }
};

struct getCarInfo {
    static constexpr auto route = "detainDart/dartData";
    std::string roleID;
    std::string dartkey;

    void fields(auto& field)
    {
        field("roleID", roleID);
        field("dartkey", dartkey);
    }
};

struct beginRunWithSpeedUp {
    static constexpr auto route = "detainDart/speedUp";
    void fields(auto&) { }
};

struct beginRun {
    static constexpr auto route = "detainDart/start";
    void fields(auto&) { }
};

struct forceGetCar {
    static constexpr auto route = "detainDart/robDart";
    std::string otherID;
    std::string dartkey;

    void fields(auto& field)
    {
        field("otherID", otherID);
        field("dartkey", dartkey);
    }
};

struct getRewords {
    static constexpr auto route = "detainDart/acceptAward";
    void fields(auto&) { }
};

}
