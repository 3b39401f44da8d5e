// Pets.
#pragma once

#include "network/messages/Ids.h"

struct sendCheckPetInfo {
    static constexpr auto route = "pet/msg";
    ObjectId id = 0;
    void fields(auto& field) { field("cids", id); }
};

struct lockPet {
    static constexpr auto route = "pet/lock";
    std::string cids;  // Joined ids.
    int lock = 0;  // 1 locks, 0 unlocks.

    void fields(auto& field)
    {
        field("cids", cids);
        field("lock", lock);
    }
};

struct sendSellPetRes {
    static constexpr auto route = "pet/sell";
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("cids", ids); }
};

struct getPetQianghuaRes {
    static constexpr auto route = "pet/lvUp";
    int op = 1;  // 1 shows what it would bring, 2 does it.
    std::string cids;  // Joined ids. The pet, then those that it is fed with.

    void fields(auto& field)
    {
        field("op", op);
        field("cids", cids);
    }
};

struct getPetUsingItem {
    static constexpr auto route = "pet/clsItemInfo";
    void fields(auto&) { }
};

struct getPetJinJieRes {
    static constexpr auto route = "pet/clsUp";
    Json op = "1";  // 1 (a number or a text) shows what the next class takes, "2" takes the step.
    ObjectId id = 0;

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
    }
};

struct getPetSkillLvUpRes {
    static constexpr auto route = "pet/upPetSkl";
    ObjectId id = 0;
    int sklId = 0;

    void fields(auto& field)
    {
        field("id", id);
        field("sklId", sklId);
    }
};
