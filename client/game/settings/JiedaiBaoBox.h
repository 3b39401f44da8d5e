// What a partner gives to players of the game, and the way there.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/setting_jiedaibao.h"

class Game;

class JiedaiBaoBox final : public ShadeLayer {
public:
    explicit JiedaiBaoBox(Game&);

private:
    Node& m_frame;
    MainmenuSettingJiedaibaoLayout m_layout;
};
