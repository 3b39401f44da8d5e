// What the rows of players in the arena and in the tournament have in common.
#pragma once

#include "utility/ShownHeroes.h"

void showPlayer(auto& layout, const auto& player)
{
    layout.lvLabel.setText("LV." + std::to_string(player.level));
    layout.nameLabel.setText(player.name);
    layout.powerLabel.setText(std::to_string(player.power));
    showHeroes(layout.head, player.heroes);
}

void showPlace(auto& layout, int rank)  // The first three have a medal.
{
    constexpr int s_medals = 3;
    layout.itemBg.setPicture("arena_itemBg_" + std::to_string(std::min(rank, s_medals + 1)) + ".png");
    layout.medal.setVisible(rank <= s_medals);
    if (rank <= s_medals)
        layout.medal.setPicture("wj_extra_mark_" + std::to_string(rank + 1) + ".png");
}
