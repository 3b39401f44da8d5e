// The shortcuts to what runs now, in the middle above the chat: five in a row, the others above them.
#pragma once

#include "constant/Activities.h"
#include "engine/Row.h"

#include <array>
#include <vector>

class Game;

class QuickAccessBar {
public:
    QuickAccessBar(Game&, const std::array<Row*, 2>& rows);

    void show();

private:
    Game& m_game;
    const std::array<Row*, 2> m_rows;
    std::vector<QuickAccess> m_shown;
};
