// What a player sees of himself and decides for himself, over home.
#pragma once

#include <functional>
#include <memory>

class Game;
class Node;

void openPlayerInfo(Game&, std::function<void()> closed = {});
void openSettings(Game&, std::function<void()> closed = {});

// The commands of developers. Nothing unless this installation asks for them (ENABLE_CHEAT).
std::unique_ptr<Node> developerMenu(Game&);
