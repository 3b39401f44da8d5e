// What the operators tell everybody, for home and those who lead there.
#pragma once

#include <memory>

class Game;
class Node;

void openAnnouncements(Game&);  // Those that came when the player entered, over the scene that is shown.

// The band on which urgent texts run. Home holds it, above all of its own; it is seen while there is a text.
std::unique_ptr<Node> urgentNews(Game&);
