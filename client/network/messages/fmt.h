// The line-up, and what its heroes wear.
#pragma once

#include "network/messages/Ids.h"

namespace formation {

struct list {
    static constexpr auto route = "fmt/list";
    std::optional<std::string> acc2;  // Another player's account.
    std::string pos = "0";

    void fields(auto& field)
    {
        field("acc2", acc2);
        field("pos", pos);
    }
};

struct unload {
    static constexpr auto route = "fmt/unload";
    std::string pos;
    void fields(auto& field) { field("pos", pos); }
};

// Puts on whatever is best.
struct quickEquip {
    static constexpr auto route = "fmt/fastChangeEquip";
    int pos = 0;
    int cardId = 0;
    int type = 0;  // 0 equipment and books, 1 true qi, 2 a pet.

    void fields(auto& field)
    {
        field("pos", pos);
        field("cardId", cardId);
        field("type", type);
    }
};

}

// Puts something into a slot of the line-up. Numbers and texts both occur in each field.
struct embattle {
    static constexpr auto route = "fmt/embattle";
    std::optional<Json> pos;  // The slot, from 1 to 6. Without it the server finds one.
    Json subpos = "0";  // "0" the hero, 1 to 4 equipment, 5 and 6 books, 7 to 14 true qi, 15 a pet.
    std::optional<Json> id;  // Without it, what is there is taken off.

    void fields(auto& field)
    {
        field("pos", pos);
        field("subpos", subpos);
        field("id", id);
    }
};

// A slot that doesn't exist is an error of the program.
namespace formation {

embattle set(ObjectId hero, std::optional<int> pos);
embattle putOnEquip(int pos, int subpos, std::optional<ObjectId>);
embattle putOnSpirit(int pos, int subpos, ObjectId);
embattle putOnPet(ObjectId pet, std::optional<int> pos);

}
