// The ways that missions show.
#pragma once

class Game;
class ShadeLayer;

// Leads to where a mission is done, by the "navigation" of its row. A popup that shows missions names itself:
// it makes room for the chat.
void goToMission(Game&, int navigation, ShadeLayer* popup = nullptr);
