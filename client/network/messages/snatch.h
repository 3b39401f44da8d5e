// Treasure snatching.
#pragma once

#include "network/Message.h"

namespace Duobao {

struct getNeiWaiGongList {
    static constexpr auto route = "snatch/list";
    void fields(auto&) { }
};

struct getSnatchList {
    static constexpr auto route = "snatch/sList";
    std::string id;  // The fragment's item.
    void fields(auto& field) { field("id", id); }
};

struct snatch {
    static constexpr auto route = "snatch/snatch";
    std::string id;
    Json data;  // The victim, as the list gave him.

    void fields(auto& field)
    {
        field("id", id);
        field("data", data);
    }
};

struct rob10 {
    static constexpr auto route = "snatch/snatchTen";
    std::string id;
    Json data;

    void fields(auto& field)
    {
        field("id", id);
        field("data", data);
    }
};

struct synth {
    static constexpr auto route = "snatch/synth";
    int id = 0;  // A book.
    std::string t = "1";  // "1" one, "2" as many as there are fragments for.

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
    }
};

struct useMianzhan {
    static constexpr auto route = "snatch/use";
    std::string t = "1";  // "1" takes a shield, "2" gold.
    void fields(auto& field) { field("t", t); }
};

}
