// Who the player is, what he has, and when he will be rested.
#pragma once

#include "network/messages/card.h"
#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/playerinfo.h"

class Game;
class Refresher;

class PlayerInfoLayer final : public ShadeLayer {
public:
    explicit PlayerInfoLayer(Game&);

private:
    void show(const RoleInfo&);

    Refresher& m_refresher;
    Node& m_frame;
    MainmenuPlayerinfoLayout m_layout;
};
