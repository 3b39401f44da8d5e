// The board on which heroes change places by being dragged. For the own line-up the server is asked at once;
// a team that fights once stands where the player put it when he is done.
#pragma once

#include "game/form/form.h"

#include "layouts/formation/formation_setting.h"

class Board final : public Node {
public:
    using Closed = std::function<void(const std::vector<BoardHero>&, bool changed)>;
    Board(Size, std::vector<BoardHero>, Closed);
    Board(Size, Game&, Closed);  // The own line-up, which has been loaded.

    void showPower(int64_t);
    void finish() { m_closed(m_heroes, m_hasChanged); }

private:
    class Cell;
    struct Held {
        ObjectId hero = 0;
        Node* card = nullptr;
    };
    struct Flight {
        ObjectId hero;
        Vec2 fromScreen;
    };

    void lift(int place);
    void drop(int place);  // 0: beside all others.
    int placeAt(Vec2 onScreen) const;
    void ask(ObjectId hero, int place);
    void put(std::vector<BoardHero>, const Flight& dropped = {});
    Node& makeCard(Node& layer, const BoardHero&, Vec2 onScreen);
    const BoardHero* at(int place) const;

    const Closed m_closed;
    Game* m_game = nullptr;  // None for a team that the server doesn't know.
    std::vector<BoardHero> m_heroes;
    bool m_hasChanged = false;
    Held m_held;
    FormationFormationSettingLayout m_layout;
    std::vector<Cell*> m_cells;
    Node &m_air, &m_hand;  // For cards on their way and under the finger, above all cells.
};
