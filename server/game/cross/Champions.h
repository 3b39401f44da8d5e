// The three best of each season, which all servers remember, and who has drunk to them.
#pragma once

#include "network/messages/cross.h"
#include "server/game/Daily.h"

struct Champions {  // Shared by the servers of a zone.
    static constexpr auto part = "warChampions";
    std::vector<cross::Champion> all;
    void fields(auto& field) { field("all", all); }
};

struct Toasts {
    static constexpr auto part = "warToasts";
    Daily<bool> drunk;
    void fields(auto& field) { field("drunk", drunk); }
};
