// What the player has left of the challenge dungeons today. Hears all replies that tell of it; who shows some
// of it looks in here and draws anew when it has changed.
#pragma once

#include "engine/Signal.h"
#include "network/messages/actbattle.h"

class Game;

class DungeonModel {
public:
    explicit DungeonModel(Game&);

    Signal<> changed;

    EliteLadder elites;
    TrueBodies trueBodies;
    const ActivityDungeonState& activity(int id) const;
    std::vector<int> activities() const;  // As they are listed: those that are open today come first.

    int elitesSeen = 0;  // Where the ladder ended when it was last shown.

    const Life& life() const { return m_life; }

private:
    void take(const EliteLadder&);
    void take(const ActivityDungeons&);
    void take(const TrueBodies&);

    Game& m_game;
    ActivityDungeons m_activities;
    Life m_life;
};
