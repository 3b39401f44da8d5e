// Gathers ten times and keeps the best alone; the rest becomes experience, which is exchanged for orbs.
#pragma once

class Game;

void openConversion(Game&);
