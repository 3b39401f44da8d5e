// The five masters, and what each of them can gather.
#pragma once

class Game;

void openIntroduction(Game&);
