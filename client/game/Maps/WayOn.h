// Where the campaign goes on for a player: in the furthest field that is open to him, but first where he has
// won last while that alone makes him strong enough.
#pragma once

class Game;

int fieldToGoOn(Game&);
int fieldToGrowIn(Game&);  // Too young for the next one, or stuck with nothing left that helps. Else 0.
