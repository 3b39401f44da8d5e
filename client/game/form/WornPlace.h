// A place on a hero or a pet, and what it holds.
#pragma once

#include "constant/Things.h"
#include "engine/Node.h"

#include "layouts/formation/formation_place.h"

struct Worn {
    enum State { Filled, Free, Closed, Bare };  // Bare: nobody may put anything there.
    State state = Free;
    ITEM_TYPE type = ITEM_TYPE::zhuangbei;
    int id = 0;
    int level = 0;
    int refined = 0;
    bool shines = false;  // A book that a fate is about. Pieces of a set always do.
    bool dot = false;
    std::string name = {};  // In place of the thing's own: what an empty place is for, or when it opens.
};

class WornPlace final : public Node {
public:
    // As high as there is room; only the box gives way, what is written stays legible.
    explicit WornPlace(float height, std::function<void()> tapped);

    void show(const Worn&);
    void showSkill(int skill, std::string_view closedUntil = {});  // Of a pet. 0: it has none here.

private:
    FormationFormationPlaceLayout m_layout{*this};
};
