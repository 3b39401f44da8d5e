// Where the pieces of a hero, of equipment or of a pet can be won:
//     openCollect(m_game, {.type = ITEM_TYPE::canhun, .id = piece});
#pragma once

#include "utility/RewardEntry.h"

class Game;

void openCollect(Game&, const RewardEntry& piece);
