// The game of the sample that is open, for tests that look into it. A sample itself asks SampleGame for it.
#pragma once

class Game;

Game* openedGame();  // Nothing when the sample has none.
