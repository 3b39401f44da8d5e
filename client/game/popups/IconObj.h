// A hero in a slot, as rows show those who can be chosen for a fight: head, job, level, life, name and class.
//     slot.refresh({.id = hero.cardId, .cls = hero.cls, .level = hero.level,
//         .hp = {{hero.life, hero.initLife}}});
// Refreshed with another hero it shows nothing of the first; with {} it is an empty slot.
#pragma once

#include "utility/Icon.h"

#include "layouts/public/public_icon.h"

class Game;

class IconObj : public Node {
public:
    enum class State { Ready, Dead, InBattle, Joined };
    struct Life {
        double now, full;
    };
    struct Hero {
        int64_t id = 0;  // His card.
        int cls = 0;
        int level = 0;  // 0: not shown.
        std::optional<Life> hp = {};  // Without any left he is dead.
        State state = State::Ready;
        bool shines = false;  // Who is looked for.
    };
    static constexpr Size slot{110, 130};

    explicit IconObj(const Game&);
    IconObj(const Game&, const Hero&);

    void refresh(const Hero&);
    Icon& icon() { return m_layout.icon; }  // For effects over it.

private:
    void showName(const Hero&);
    void setState(State);

    const Game& m_game;
    PublicPublicIconLayout m_layout{*this};
};
