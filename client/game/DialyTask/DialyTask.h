// The ways that missions show.
#pragma once

struct data_missiondefine_missiondefine;
class Game;
class ShadeLayer;

// Leads to where a mission is done: the screen of its row's "navigation", and there the page where what it
// counts is done. A popup that shows missions names itself: it makes room for the chat.
void goToMission(Game&, const data_missiondefine_missiondefine&, ShadeLayer* popup = nullptr);
