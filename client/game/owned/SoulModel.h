// Hero souls that lie unspent, and who waits for them: heroes of the line-up who are far behind the player
// and could be raised at once; for whoever is stuck in the campaign, all who could be raised at all. Red dots
// lead there, and so does guidance:
//
//     m_layout.soulDot.setVisible(m_game.get<SoulModel>().waits(hero));
#pragma once

#include "engine/Node.h"
#include "engine/Signal.h"
#include "network/messages/fmt.h"

class Game;

class SoulModel {
public:
    explicit SoulModel(Game&);

    Signal<> changed;  // What is known of his souls.

    bool waits(ObjectId hero) const;
    bool waits(int card, int star, int level) const;  // A hero who is like this.
    int waiting() const;  // The place in the line-up of who is furthest behind; 0 when nobody waits.
    bool isKnown() const;  // Until the server has told, nobody seems to wait.
    int64_t souls() const { return m_souls.value_or(0); }
    bool isAsking() const { return m_isAsking; }  // The server may tell of more.

    void ask();  // Does so by itself when something has changed.

    const Life& life() const { return m_life; }

private:
    const std::vector<LineupHeroEntry>& heroes() const;
    bool isAnybodyBehind() const;
    void tell();

    Game& m_game;
    Life m_life;
    std::optional<int64_t> m_souls;
    bool m_isAsking = false, m_isOutdated = false;  // What is on its way: something has changed since.
    bool m_toldOfSomebody = false;
};
