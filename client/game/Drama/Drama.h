// The story: what is told in the prologue, before a field or stage is entered for the first time, and in
// fights. What comes then comes in any case, also when the story can't be told:
//
//     runDramaBefSub(m_game, field, [this] { enter(); });
#pragma once

#include "network/messages/BattleRecord.h"

#include <functional>
#include <vector>

class Game;
class Node;

void runDramaBefSub(Game&, int field, std::function<void()> then);
void runDramaBefNpc(Game&, int stage, std::function<void()> then);

// What the player has had enough of.
struct StorySkips {
    bool fight = false;  // What is said in this one, or in the next after he skipped a dialogue on the map.
    bool prologue = false;
};

// Over a screen, one drama after the other: rows of data_drama_drama.
enum class Skippable { Yes, No };
void tell(Game&, Node& screen, const std::vector<int>& dramas, std::function<void()> then,
    Skippable = Skippable::Yes);

// What a new player sees before he has a role. It stands over the login's screen; without a record, or when
// he skips the fight, the rest of it is left out.
void openPrologue(Game&, std::optional<BattleRecord> fight, std::function<void()> then);
