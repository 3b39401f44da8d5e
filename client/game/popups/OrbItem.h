// An orb of true qi in a list: what it gives, and who wears it. Its button is the list's.
#pragma once

#include "network/messages/Records.h"
#include "utility/SpiritIcon.h"

#include "layouts/spirit/spirit_item.h"

class Game;

class OrbItem : public Node {
public:
    explicit OrbItem(Game&);
    void refresh(const SpiritRecord&);
    Button& button() { return m_layout.upgradeBtn; }
    const SpiritRecord& orb() const { return m_orb; }

private:
    Game& m_game;
    SpiritRecord m_orb;
    SpiritSpiritItemLayout m_layout{*this};
    SpiritIcon& m_icon;
};
