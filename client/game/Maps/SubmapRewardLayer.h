// What lies in a star box of a field, and the button that claims it.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/fuben/sub_map_reward_layer.h"

class Game;
class MapModel;

class SubmapRewardLayer final : public ShadeLayer {
public:
    static void open(Game&, int field, int box);  // Boxes count from 1.

    SubmapRewardLayer(Game&, int field, int box);

private:
    void showThings();
    void showState();
    void claim();

    Game& m_game;
    MapModel& m_map;
    const int m_field, m_box;
    Node& m_window;
    FubenSubMapRewardLayerLayout m_layout;
};
