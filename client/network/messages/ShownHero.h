// One of the heroes by whom lists of players show somebody's line-up.
#pragma once

struct ShownHero {
    int resId = 0;
    int cls = 0;
    int level = 1;
    int star = 1;
    int pos = 0;  // His place on the board, 1 to 6.

    void fields(auto& field)
    {
        field("resId", resId);
        field("cls", cls);
        field("level", level, 1);
        field("star", star, 1);
        field("pos", pos, 0);
    }
};
