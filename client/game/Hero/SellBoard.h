// Boards that sell heroes or equipment over any screen, without their lists.
#pragma once

class Game;

void openHeroSellBoard(Game&);
void openEquipSellBoard(Game&);
