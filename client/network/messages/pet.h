// Pets: making them stronger, teaching them, selling them.
#pragma once

#include "network/messages/packet.h"

struct sendCheckPetInfo {
    static constexpr auto route = "pet/msg";
    ObjectId id = 0;
    void fields(auto& field) { field("cids", id); }
};

struct lockPet {
    static constexpr auto route = "pet/lock";
    using Reply = Done<FlatReply>;
    std::string cids;  // Joined ids.
    int lock = 0;  // 1 locks, 0 unlocks.

    void fields(auto& field)
    {
        field("cids", cids);
        field("lock", lock);
    }
    auto touches() const { return std::tuple(getPetList()); }
};

struct PetsSold {
    using Form = FlatReply;
    int64_t earned = 0;
    int64_t silver = 0;  // What he has now.

    void fields(auto& field)
    {
        field("show", earned);
        field("silver", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct sendSellPetRes {
    static constexpr auto route = "pet/sell";
    using Reply = PetsSold;
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("cids", ids); }
    auto touches() const { return std::tuple(getPetList()); }
};

// What a pet is, and what the chosen food makes of it.
struct PetFed {
    using Form = FlatReply;
    std::array<int64_t, 4> base{}, add{};  // Life, attack and both defences, and what they gain.
    int64_t cost = 0;  // In silver; once it has eaten, what was paid.
    int curLv = 1, lv = 1;  // Now, and with the food.
    int64_t curExp = 0;  // Since the level it has now,
    int64_t exp = 0;  // and what the food adds; once it has eaten, the same again.
    int star = 3;
    std::optional<PetRecord> curPet;  // Only when it has eaten.

    void fields(auto& field)
    {
        field("base", base);
        field("add", add);
        field("cost", cost);
        field("curLv", curLv);
        field("lv", lv);
        field("curExp", curExp);
        field("exp", exp);
        field("star", star);
        field("curPet", curPet);
    }
};

struct getPetQianghuaRes {
    static constexpr auto route = "pet/lvUp";
    using Reply = PetFed;
    enum : int { Look = 1, Feed = 2 };  // Shows what it would bring; does it.
    int op = Look;
    std::string cids;  // Joined ids. The pet, then those that it is fed with.

    void fields(auto& field)
    {
        field("op", op);
        field("cids", cids);
    }
    auto touches() const { return std::tuple(getPetList()); }
    bool isQuestion() const { return op == Look; }
};

// What skills are learned from.
struct PetSkillBooks {
    using Form = FlatReply;
    int held = 0;
    int item = 0;  // Their row of data_item_item.

    void fields(auto& field)
    {
        field("sklSize", held);
        field("sklItemId", item);
    }
};

struct getPetUsingItem {
    static constexpr auto route = "pet/clsItemInfo";
    using Reply = PetSkillBooks;
    void fields(auto&) { }
};

struct PetTaught {
    using Form = FlatReply;
    PetRecord pet;
    int64_t silver = 0;  // What the player has now.

    void fields(auto& field)
    {
        field("pet", pet);
        field("silver", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct getPetSkillLvUpRes {
    static constexpr auto route = "pet/upPetSkl";
    using Reply = PetTaught;
    ObjectId id = 0;
    int sklId = 0;

    void fields(auto& field)
    {
        field("id", id);
        field("sklId", sklId);
    }
    auto touches() const { return std::tuple(getPetList(), getPetUsingItem()); }
};

// What the next class takes and brings, or what has become of the pet.
struct PetAdvance {
    using Form = FlatReply;
    struct Cost {
        int id = 0;
        ITEM_TYPE type = ITEM_TYPE::daoju;
        int64_t number = 0, currentNumber = 0;  // Needed, held.

        void fields(auto& field)
        {
            field("id", id);
            field("type", type);
            field("number", number);
            field("currentNumber", currentNumber);
        }
    };
    enum : int { Possible = 0, Highest = 1 };
    int showType = Possible;
    int64_t silver = 0;  // What it costs besides.
    std::map<int, Cost> costs;  // By their place, from 1.
    std::array<double, 4> add{};  // What life, attack and both defences gain.
    std::optional<PetRecord> curPet;  // Only when the step was taken.
    std::vector<ObjectId> consumed;  // The pets that it takes, or has taken.

    void fields(auto& field)
    {
        field("showType", showType, +Possible);
        field("costSilver", silver, 0);
        field("itemAry", costs, std::map<int, Cost>());
        field("add", add, std::array<double, 4>());
        field("curPet", curPet);
        field("removePetId", consumed, std::vector<ObjectId>());
    }
};

struct getPetJinJieRes {
    static constexpr auto route = "pet/clsUp";
    using Reply = PetAdvance;
    static constexpr auto Look = "1", Step = "2";  // Shows what the next class takes; takes the step.
    std::string op = Look;
    ObjectId id = 0;
    std::vector<ObjectId> consumed = {};  // Those that he was shown; the step takes no others.

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
        field("removePetId", consumed, std::vector<ObjectId>());
    }
    auto touches() const { return std::tuple(getPetList(), getBag()); }
    bool isQuestion() const { return op == Look; }
};
