// Home: where the player is when he is nowhere else.
#pragma once

#include "game/BaseLayer.h"

#include "layouts/mainmenu/home.h"

class MainMenuLayer final : public BaseLayer {
public:
    explicit MainMenuLayer(Game&);

protected:
    void onEnter() override;

private:
    void showPlayer();

    MainmenuHomeLayout m_layout{content()};
};
