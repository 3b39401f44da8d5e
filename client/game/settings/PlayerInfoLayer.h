// Who the player is, what he has, and when he will be rested.
#pragma once

#include "network/messages/card.h"
#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/playerinfo.h"

class Game;

class PlayerInfoLayer final : public ShadeLayer {
public:
    explicit PlayerInfoLayer(Game&);

private:
    void ask();
    void show(const RoleInfo&);

    Game& m_game;
    Node& m_frame;
    MainmenuPlayerinfoLayout m_layout;
};
