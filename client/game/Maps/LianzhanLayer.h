// What a sweep has brought, fight by fight.
#pragma once

#include "network/messages/battle.h"
#include "utility/ShadeLayer.h"

#include "layouts/battle/lianzhan_layer.h"

class Game;

class LianzhanLayer final : public ShadeLayer {
public:
    LianzhanLayer(const Game&, std::string_view stage, const SweepReply&);

private:
    Node& m_window;
    BattleLianzhanLayerLayout m_layout;
};
