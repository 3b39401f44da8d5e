// The heroes by whom a row shows somebody's line-up, as many as it has icons for:
//     showHeroes(m_layout.head, player.heroes);
#pragma once

#include "network/messages/ShownHero.h"
#include "utility/Icon.h"

#include <span>
#include <vector>

inline void showHeroes(std::span<Icon* const> icons, const std::vector<ShownHero>& heroes)
{
    for (size_t i = 0; i < icons.size(); i++) {
        icons[i]->setVisible(i < heroes.size());
        if (i < heroes.size())
            icons[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = heroes[i].resId, .cls = heroes[i].cls});
    }
}
