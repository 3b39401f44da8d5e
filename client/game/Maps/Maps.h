// What others open of the campaign. The map is GAME_STATE::STATE_FUBEN.
#pragma once

#include <functional>

class Game;
class Node;

// A field, and at once one of its stages. From there it is built anew. Who is too young for it is told so.
void openField(Game&, int field, int stage = 0);

// What a stage asks for and gives, its grades and the ways to fight it. It stands over its field.
void openStage(Game&, int stage, std::function<void()> closed = {});

// When today's tries are used up: asks what more of them cost, and buys them. After a failure the field has
// been asked anew.
void buyTries(Game&, int stage, const Node& owner, std::function<void()> bought);
