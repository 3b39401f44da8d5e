// Where the campaign goes on for a player: at the furthest stage that is open to him, but first where he has
// won last while that alone makes him strong enough.
#pragma once

class Game;

bool growsFirst(Game&);  // Too young for the next field, or stuck with nothing left that would help him.
int fieldToGoOn(Game&);
