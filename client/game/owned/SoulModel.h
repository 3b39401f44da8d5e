// Hero souls that lie unspent, and who waits for them: heroes of the line-up who are far behind the player
// and could be raised at once; for whoever is stuck in the campaign, all who could be raised at all. Red dots
// lead there, and so does guidance:
//
//     m_layout.soulDot.setVisible(m_game.get<SoulModel>().waits(hero));
#pragma once

#include "engine/Node.h"
#include "network/messages/fmt.h"

class Game;

class SoulModel {
public:
    explicit SoulModel(Game&);

    bool waits(ObjectId hero) const;
    bool waits(int star, int level) const;  // A hero who is like this.
    int waiting() const;  // The place in the line-up of who is furthest behind; 0 when nobody waits.
    ObjectId
    next() const;  // Whom it would help to raise before the next try, for whoever is stuck; 0 for nobody.
    bool isKnown() const;  // Until the server has told, nobody seems to wait.

    const Life& life() const { return m_life; }

private:
    const std::vector<LineupHeroEntry>& heroes() const;
    int levelsAtOnce() const;
    bool isBehind(const LineupHeroEntry&) const;
    bool isAnybodyBehind() const;
    bool waits(const LineupHeroEntry&) const;
    void ask();
    void tell();

    Game& m_game;
    Life m_life;
    std::optional<int64_t> m_souls;
    bool m_toldOfSomebody = false;
};
