// The favour register.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/packet.h"

#include <tuple>

namespace jianghu {

struct Favour {
    int card = 0;
    int level = 0;
    int64_t exp = 0;  // Since the last level.
    void fields(auto& field)
    {
        field("resId", card);
        field("level", level);
        field("curExp", exp);
    }
};

struct Present {
    int item = 0;
    int count = 0;
    void fields(auto& field)
    {
        field("resId", item);
        field("num", count);
    }
};

struct Register {
    using Form = NumberedReply;
    std::vector<Favour> heroes;
    std::vector<Present> presents;
    int first = 0;  // The card that is shown first.
    int sum = 0;  // Of all levels.

    void fields(auto& field)
    {
        // The keys are numbers that count for this reply alone: sum is "4" here but "3" in Given,
        // where "4" holds the presents.
        field("1", heroes);
        field("2", presents);
        field("3", first);
        field("4", sum);
    }
};

struct list {
    static constexpr auto route = "road/list";
    using Reply = Register;
    void fields(auto&) { }
};

struct Given {
    using Form = NumberedReply;
    // It has no card id; the hero is the one named by cardId in the request.
    struct Hero {
        int level = 0;
        int64_t exp = 0, added = 0;
        void fields(auto& field)
        {
            field("level", level);
            field("curExp", exp);
            field("addExp", added);
        }
    };
    Hero hero;
    // The order matters: {2, 10} means that 2 of 10 presents counted double.
    std::array<int, 2> hits{};  // Presents that counted double, and all that were given.
    int sum = 0;
    std::vector<Present> presents;  // Those that are left.
    std::optional<int> maxEndurance;  // Goals of the register raise it.

    void fields(auto& field)
    {
        field("1", hero);
        field("2", hits);
        field("3", sum);
        field("4", presents, std::vector<Present>());
        field("5", maxEndurance);
    }
    // Stays empty when the reply brings no new maximum, so an absent value isn't turned into a 0.
    PlayerNumbers changes() const { return {.maxNaili = maxEndurance}; }
};

// Gives presents to one hero. Given brings his new level and what is left, while the whole
// register comes from list.
struct send {
    static constexpr auto route = "road/use";
    using Reply = Given;
    enum Multi : int { All = 1, One = 2 };
    int cardId = 0;
    std::optional<int> itemId;  // None for all of them.
    // Goes out in either case, also when itemId is empty, and is One unless the caller sets it.
    int multi = One;

    void fields(auto& field)
    {
        field("cardId", cardId);
        field("itemId", itemId);
        field("multi", multi);
    }
    // The unqualified list is this namespace's own and must be declared above; gift::list is a
    // different message. Both are named whatever was given.
    auto touches() const { return std::tuple(list(), gift::list()); }
};

}
