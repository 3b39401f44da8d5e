// Where the campaign goes on for a player: in the furthest field that is open to him, but first where he
// wins, while that alone makes him strong enough.
#pragma once

class Game;

int fieldToGoOn(Game&);
int stageToGoOn(Game&);
bool isLedThere(Game&);  // By rings of light: he is too young or stuck, has stamina, and nothing else helps.
