// When stamina or endurance is short: the player uses what he has, or buys one that is used at once.
#pragma once

class Game;

void openStamina(Game&);

// Arena and tournament use one at a time, snatching as many as the player likes.
enum class Refreshing { One, Several };
void openEndurance(Game&, Refreshing = Refreshing::One);

// Before a fight against another player: without endurance for one, the popup opens.
bool canFightPlayers(Game&, Refreshing = Refreshing::One);
