// What helps whoever is stuck in the campaign next: what, where, and for whom. All that has a ring of light
// for him asks it, and hears when it changes:
//
//     const auto& help = m_game.get<HelpModel>();
//     pointAt(m_layout.qianghuaBtn, help.isNext(Helps::Souls, hero));
//     help.changed.connect(*this, [this] { refresh(); });
//
// The order of what helps stands in rules/HelpRules.cpp.
#pragma once

#include "constant/GameState.h"
#include "engine/Signal.h"
#include "rules/HelpRules.h"

class Game;

class HelpModel {
public:
    explicit HelpModel(Game&);

    Signal<> changed;  // Also when he has become strong enough to go back to the lost stage.

    // Who isn't stuck is only told what to put on before he sells, once his bag of equipment is full.
    NextHelp next() const;
    bool isNext(Helps, ObjectId) const;  // It is about this hero, or this piece.
    bool isAnythingLeft() const;  // That is known to help him.
    bool leadsBack(bool helpsHere) const;  // From a window about one thing: to the next, or to his fight.

    bool waitsIn(GAME_STATE screen) const;  // Something that has a red dot, for others too.
    HelpRules::Means means() const;

    const Life& life() const { return m_life; }

private:
    void tell();

    Game& m_game;
    Life m_life;
    std::pair<NextHelp, bool> m_told;
};

struct Advice {
    GAME_STATE screen
        = GAME_STATE::STATE_NONE;  // Where it is done; none when nothing helps, or it isn't known.
    std::string_view words = "@GrowStronger";
};
Advice adviceFor(Helps);
