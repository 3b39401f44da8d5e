// How far a role has come in the guidance of new players.
#pragma once

struct Guide {
    static constexpr auto part = "guide";
    int plot = 999999;  // Through with it, as all who were here before there was any. A new role begins at 0.
    void fields(auto& field) { field("plot", plot); }
};
