// True qi: collecting and changing it.
#pragma once

#include "network/Place.h"
#include "network/messages/fmt.h"
#include "network/messages/packet.h"

namespace spirit {

using Collector = Message::Place<1, 5>;  // A row of data_collect_collect.

// Who gathers next, and what the last one has brought.
struct Gathered {
    using Form = NumberedReply;
    std::vector<SpiritRecord> orbs;  // New ones, in the order of their coming.
    Collector collector;
    int64_t silver = 0;
    int pills = 0;  // Each calls a great master without gold.
    int64_t gold = 0;

    void fields(auto& field)
    {
        field("1", orbs, std::vector<SpiritRecord>());
        field("2", collector);
        field("3", silver);
        field("4", pills);
        field("5", gold);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct start {
    static constexpr auto route = "yuan/collect";
    using Reply = Gathered;
    enum : int { Once = 1, TenTimes = 3 };
    std::optional<int> t;  // Without it, only how things stand.
    void fields(auto& field) { field("t", t); }
    auto touches() const { return std::tuple(list(), start()); }
    bool isQuestion() const { return !t; }
};

struct MasterCalled {
    using Form = NumberedReply;
    Collector collector;
    int64_t gold = 0;
    int pills = 0;

    void fields(auto& field)
    {
        field("1", collector);
        field("2", gold);
        field("3", pills);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct nbstart {
    static constexpr auto route = "yuan/useItem";
    using Reply = MasterCalled;
    void fields(auto&) { }
    auto touches() const { return std::tuple(start()); }
};

struct OrbFed {
    using Form = NumberedReply;
    SpiritRecord orb;
    void fields(auto& field) { field("1", orb); }
};

struct upgrade {
    static constexpr auto route = "yuan/lvUp";
    using Reply = OrbFed;
    ObjectId id = 0;
    std::vector<ObjectId> ids;  // What it is fed with.

    void fields(auto& field)
    {
        field("id", id);
        field("ids", ids);
    }
    auto touches() const { return std::tuple(list(), formation::list()); }
};

// Ten times at once: some are kept, the others have become experience.
struct Converted {
    using Form = FlatReply;
    struct Spent {
        int resId = 0;
        void fields(auto& field) { field("resId", resId); }
    };
    struct Orbs {
        std::vector<SpiritRecord> kept;
        std::vector<Spent> spent;
        void fields(auto& field)
        {
            field("need", kept);
            field("consume", spent);
        }
    };
    int exp = 0;  // All that he has now.
    Orbs orbs;
    Collector collector;
    int64_t silver = 0;

    void fields(auto& field)
    {
        field("0", exp);
        field("1", orbs);
        field("2", collector);
        field("3", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct converts {
    static constexpr auto route = "yuan/exchangeExp";
    using Reply = Converted;
    std::string ids;  // The qualities that are kept: "4,5" or "5".
    void fields(auto& field) { field("ids", ids); }
    auto touches() const { return std::tuple(list(), start()); }
};

struct OrbsBought {
    using Form = FlatReply;
    int exp = 0;  // What is left.
    std::vector<SpiritRecord> orbs;
    void fields(auto& field)
    {
        field("0", exp);
        field("1", orbs, std::vector<SpiritRecord>());
    }
};

struct resolves {
    static constexpr auto route = "yuan/exchangeItem";
    using Reply = OrbsBought;
    int count = 0;
    void fields(auto& field) { field("count", count); }
    auto touches() const { return std::tuple(list()); }
};

}
