// What operators tell everybody who enters the game.
#pragma once

#include "network/Message.h"

struct Announcement {
    std::string title;
    std::string tcolor = "ffffff";
    std::string ccolor = "ffffff";
    int teffect = 0;  // 1: the title's outline is red.
    int tfont = 28;
    int cfont = 22;
    std::string content;

    void fields(auto& field)
    {
        field("title", title);
        field("tcolor", tcolor, "ffffff");
        field("ccolor", ccolor, "ffffff");
        field("teffect", teffect, 0);
        field("tfont", tfont, 28);
        field("cfont", cfont, 22);
        field("content", content);
    }
};
