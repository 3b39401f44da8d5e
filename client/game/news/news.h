// What the operators tell everybody, for home and those who lead there.
#pragma once

#include <memory>

class Game;
class Node;

// Those that came when the player entered, over the scene that is shown. Nothing opens without any.
void openAnnouncements(Game&);

// The band on which urgent texts run. Home holds it, above all of its own; it is seen while there is a text.
std::unique_ptr<Node> urgentNews(Game&);
