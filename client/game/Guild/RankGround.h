// A row of the guild's rankings: the first three places have grounds of their own, all others a number.
#pragma once

#include "engine/Image.h"
#include "engine/Label.h"

struct RankGround {
    Image &row, &name, &level, &mark;
    Label& number;

    void show(int rank) const
    {
        const std::string look = std::to_string(std::min(rank, 4)) + ".png";
        row.setPicture("guild_cbg_itemBg_" + look);
        name.setPicture("guild_cbg_itemTopBg_" + look);
        level.setPicture("guild_cbg_itemTopLvBg_" + look);
        mark.setPicture("guild_cbg_markBg_" + look);
        number.setText(rank < 4 ? "" : std::to_string(rank));
    }
};
