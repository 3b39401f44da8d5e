// Who in the line-up could reach his next class at once. Only whoever is stuck in the campaign is told of it:
// others may save what it takes for somebody dear. Red dots lead there, and so does guidance:
//
//     m_layout.classDot.setVisible(m_game.get<AdvanceModel>().waits(hero));
#pragma once

#include "engine/Node.h"
#include "network/messages/fmt.h"

class Game;

class AdvanceModel {
public:
    explicit AdvanceModel(Game&);

    bool waits(ObjectId hero) const;
    ObjectId next() const;  // The first of them; 0 for nobody, and while souls would help somebody.

    const Life& life() const { return m_life; }

private:
    void ask();

    Game& m_game;
    Life m_life;
    std::map<int, int64_t> m_held;  // Pills and the like. They lie in no bag that could be looked into.
};
