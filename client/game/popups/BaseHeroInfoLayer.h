// A hero as he is when he joins: what his card says, nothing of what a player has made of him.
#pragma once

#include "game/popups/InfoWindow.h"

class Game;
struct data_card_card;

class BaseHeroInfoLayer final : public InfoWindow {
public:
    BaseHeroInfoLayer(const Game&, const data_card_card&, ItemInformation::Counter = {});
};
