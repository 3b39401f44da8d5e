// Exchanges a gift code for what it brings.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/huodong/cdkey_msg_box.h"

class Game;

class CDKeyRewardLayer final : public ShadeLayer {
public:
    explicit CDKeyRewardLayer(Game&);

private:
    void exchange();

    Game& m_game;
    Node& m_frame;
    HuodongCdkeyMsgBoxLayout m_layout;
};
