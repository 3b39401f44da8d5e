// Who in the line-up could reach his next class at once. Only whoever is stuck in the campaign is told of it:
// others may save what it takes for somebody dear. Red dots lead there, and so does guidance:
//
//     m_layout.classDot.setVisible(m_game.get<AdvanceModel>().waits(hero));
#pragma once

#include "engine/Signal.h"
#include "network/messages/fmt.h"

class Game;

class AdvanceModel {
public:
    explicit AdvanceModel(Game&);

    Signal<> changed;  // What is known of his pills.

    bool waits(ObjectId hero) const;
    int64_t held(int thing) const;
    bool isAsking() const { return m_asked > 0; }  // The server may tell of more.

    void ask();  // Does so by itself when something has changed.

    const Life& life() const { return m_life; }

private:
    Game& m_game;
    Life m_life;
    std::map<int, int64_t> m_held;  // Pills and the like. They lie in no bag that could be looked into.
    int m_asked = 0;  // So many answers are on their way.
    bool m_isOutdated = false;  // Those: something has changed since.
};
