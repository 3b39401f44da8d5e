// What a server keeps of its carnivals (rules/carnival.json tells when they run). Operators start or close
// one by its name in server.json: "open": { "mergeCarnival": 1 }
#pragma once

#include "server/game/Times.h"

#include <map>

struct Carnivals {
    static constexpr auto part = "carnivals";
    FirstDay opened;  // When the server's first player came.
    std::map<int, FirstDay> begun;  // By the operators' word, by kind.
    std::map<int, std::map<int, int>> sold;  // Goods at half price, by kind and day.

    void fields(auto& field)
    {
        field("opened", opened);
        field("begun", begun);
        field("sold", sold);
    }
};
