// Players on the ladders, and what the samples of the arena and the tournament stand on.
#pragma once

#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/SampleParts.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/Icon.h"
#include "utility/Things.h"

#include <array>

// The heroes are ids of cards, and an empty guild means none. The entry marked own is the player
// himself, whose row has no button to challenge or to look at the line-up.
struct Rival {
    std::string name;
    int level, power;
    std::string guild;
    std::vector<int> heroes;
    bool own = false;
};

// Seven entries, and the rows of the arena have tables of just as many ranks and places, so a
// change in number must be made there too. The entries cover the edge cases of a row: no guild, a
// very long name, fewer than four heroes, and the player himself.
inline const std::vector<Rival> rivals{{"沈青崖", 58, 201300, "听涛阁", {103, 112, 153, 204}},
    {"顾长河", 55, 193870, "", {101, 405, 601}}, {"燕归来", 42, 186520, "青云帮", {1, 103, 102, 112}, true},
    {"南来北往不问归期的摆渡人", 41, 179040, "江左十二楼", {204, 403, 405, 702}},
    {"江晚照", 41, 177215, "青云帮", {155, 402, 451}}, {"白露", 40, 171960, "", {152, 601}},
    {"陆三更", 39, 168400, "守夜人", {108, 203, 403, 801}}};

// Changes the shared sample game and returns that same one. Level and power must agree with the
// entry marked own in rivals: 42 and 186520.
inline Game& gameOfRivals()
{
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    game.player.m_battlepoint = 186520;
    game.player.m_strength = 86;
    game.player.m_energy = 24;
    return game;
}

// Icons without a hero are hidden: {152, 601} shows two and hides two. Heroes beyond the fourth
// are left out.
inline void showHeroes(const std::array<Icon*, 4>& heads, const std::vector<int>& heroes)
{
    for (size_t i = 0; i < heads.size(); i++) {
        heads[i]->setVisible(i < heroes.size());
        if (i < heroes.size())
            heads[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = heroes[i]});
    }
}

// Works for any layout with these labels and four heads. The name is fitted after it is set, since
// its room has to hold the new text.
template <class Row> void showRival(Row& row, const Rival& whose, float nameRoom)
{
    row.lvLabel.setText("LV." + std::to_string(whose.level));
    row.nameLabel.setText(whose.name);
    fit(row.nameLabel, nameRoom);
    row.powerLabel.setText(std::to_string(whose.power));
    showHeroes(row.head, whose.heroes);
}
