// Meridians.
#pragma once

#include "network/Place.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/fmt.h"

#include <tuple>

namespace channel {

// How far somebody has come: the point that opens next, and the level it will reach.
struct State {
    using Form = NumberedReply;
    int stars = 0;
    Message::Place<0, 8> order = 1;  // 0 when all of the kind is open, as the level.
    int64_t gold = 0;
    int64_t silver = 0;
    int level = 1;
    Message::Place<0, 3> kind;  // 0: none is chosen.
    int won = 0;  // All stars there have ever been.

    void fields(auto& field)
    {
        field("1", stars);
        field("2", order);
        field("3", gold);
        field("4", silver);
        field("5", level);
        field("6", kind);
        field("7", won);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

struct info {
    static constexpr auto route = "channel/main";
    using Reply = State;
    void fields(auto&) { }
};

struct Opened {
    using Form = NumberedReply;
    int stars = 0;
    int64_t silver = 0;
    int level = 1;
    Message::Place<0, 8> order = 1;

    void fields(auto& field)
    {
        field("1", stars);
        field("2", silver);
        field("3", level);
        field("4", order);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct upgrade {
    static constexpr auto route = "channel/lvUp";
    using Reply = Opened;
    std::optional<int> t;  // The kind, while none is chosen.
    void fields(auto& field) { field("t", t); }
    auto touches() const { return std::tuple(info(), formation::list()); }
};

struct Closed {
    using Form = NumberedReply;
    int stars = 0;
    int64_t gold = 0;
    int won = 0;

    void fields(auto& field)
    {
        field("1", stars);
        field("2", gold);
        field("3", won);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct reset {
    static constexpr auto route = "channel/reset";
    using Reply = Closed;
    void fields(auto&) { }
    auto touches() const { return std::tuple(info(), formation::list()); }
};

}

// For developers.
struct gmAddStar {
    static constexpr auto route = "channel/addStar";
    using Reply = Done<NumberedReply>;
    std::string num = "1000";
    void fields(auto& field) { field("num", num); }
};
