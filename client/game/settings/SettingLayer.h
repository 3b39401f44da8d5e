// Music, sounds, voices, gifts and the account.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/setting_layer.h"

class Game;

class SettingLayer final : public ShadeLayer {
public:
    explicit SettingLayer(Game&);

private:
    void placeRows();
    void bindSwitches();
    void bindAccount();

    Game& m_game;
    // Bound before m_layout is constructed, since members are initialised in the order they are
    // declared; a layout built on the frame needs that.
    Node& m_frame;
    MainmenuSettingLayerLayout m_layout;
};
