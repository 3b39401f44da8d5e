// A hero's card on the board where the line-up is arranged.
#pragma once

#include "engine/Node.h"

#include "layouts/formation/formation_cardobj.h"

class CardObj : public Node {
public:
    struct Hero {
        int64_t id = 0;  // His card.
        int cls = 0;
        int lv = 0;
        int star = 1;
    };
    explicit CardObj(const Hero&);

    const Hero hero;

private:
    FormationFormationCardobjLayout m_layout{*this};
};
