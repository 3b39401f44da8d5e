// Whether the world is fair: what the tables of stages, dungeons and floors come to.
#pragma once

void showArrivals();  // How often players win what has just opened for them, and five levels later.
void showWays(int days);  // How six kinds of players get on.
