// The tower.
#pragma once

#include "network/messages/Ids.h"
#include "network/messages/TeamSlot.h"
#include "network/messages/VersusReply.h"

#include <tuple>

struct TeamPower {
    using Form = FlatReply;
    int64_t power = 0;
    void fields(auto& field) { field("rtnObj", power); }
};

// Who defends a floor.
struct TowerParty {
    struct Hero {
        ObjectId id = 0;
        int card = 0;
        int cls = 0;
        int star = 1;
        int level = 1;
        int pos = 0;  // On the board, 1 to 6.

        void fields(auto& field)
        {
            field("id", id);
            field("cardId", card);
            field("cls", cls);
            field("star", star);
            field("level", level);
            field("pos", pos);
        }
    };
    std::string name;
    int64_t power = 0;
    ObjectId shown = 0;  // The hero who stands for all of them.
    std::vector<Hero> heroes;

    void fields(auto& field)
    {
        field("name", name);
        field("combat", power);
        field("showId", shown);
        field("cards", heroes);
    }
};

// One of the player's, as the climb has left him.
struct TowerHero {
    ObjectId id = 0;
    int card = 0;
    int cls = 0;
    int star = 1;
    int level = 1;
    int64_t life = 0, fullLife = 0;  // Without any he is out until the reset.

    void fields(auto& field)
    {
        field("id", id);
        field("cardId", card);
        field("cls", cls);
        field("star", star);
        field("level", level);
        field("life", life);
        field("initLife", fullLife);
    }
};

struct TowerState {
    using Form = ReturnReply;
    static constexpr int untouched = -1;  // Nobody has fought since the reset.

    std::vector<TowerParty> parties;  // From the first floor on.
    std::vector<TowerHero> heroes;
    int floor = untouched;  // The highest that is passed; 0: none so far.
    int freeResets = 0, paidResets = 0;  // That are left today,
    int price = 0;  // and what the next paid one costs.
    std::vector<int> opened;  // The floors whose chests are; they are opened in their order.
    int64_t gold = 0;

    void fields(auto& field)
    {
        field("enemies", parties);
        field("cards", heroes);
        field("curFloor", floor);
        field("resetTimes", freeResets);
        field("goldResetTimes", paidResets);
        field("resetGold", price);
        field("awards", opened);
        field("gold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct TowerFought : VersusReply {
    int64_t power = 1000;  // Of those who fought.
    void fields(auto& field)
    {
        VersusReply::fields(field);
        field("7", power, 1000);
    }
};

struct TowerChest {
    using Form = ReturnReply;
    std::vector<FullBag> fullBags;  // Then it stays closed.
    std::vector<RewardTriple> things;
    MoneyLeft money;

    void fields(auto& field)
    {
        field("packetOut", fullBags, std::vector<FullBag>());
        field("itemAry", things, std::vector<RewardTriple>());
        money.fields(field);
    }
    PlayerNumbers changes() const { return {.silver = money.silver, .gold = money.gold}; }
};

namespace huashan {

struct state {
    static constexpr auto route = "swordfight/enterSword";
    using Reply = TowerState;
    void fields(auto&) { }
};

struct zhandouli {
    static constexpr auto route = "swordfight/combat";
    using Reply = TeamPower;
    std::string fmt;  // A written team.
    void fields(auto& field) { field("fmt", fmt); }
};

struct fight {
    static constexpr auto route = "swordfight/fight";
    using Reply = TowerFought;
    int floor = 0;
    std::string fmt;

    void fields(auto& field)
    {
        field("floor", floor);
        field("fmt", fmt);
    }
    auto touches() const { return std::tuple(state()); }
};

struct reset {
    static constexpr auto route = "swordfight/reset";
    using Reply = TowerState;
    std::optional<int> gold;  // The price that the player was told; nothing for a free one.
    void fields(auto& field) { field("gold", gold); }
    auto touches() const { return std::tuple(state()); }
};

struct getaward {
    static constexpr auto route = "swordfight/award";
    using Reply = TowerChest;
    int floor = 0;
    void fields(auto& field) { field("floor", floor); }
    auto touches() const { return std::tuple(state()); }
};

}
