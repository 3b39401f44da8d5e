// The player has reached another level: what it brings. Whoever hears of it first shows it, over everything
// else:
//
//     ShengjiLayer::open(m_game, before, reply.level, [this] { showSpoils(); });
//
// Which features it has opened is told by the screen that he comes back to (OpenLayer::showNews).
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/shengji/shengji_layer.h"

class Game;

class ShengjiLayer final : public ShadeLayer {
public:
    static void open(Game&, int before, int now, std::function<void()> closed = {});

    ShengjiLayer(Game&, int before, int now);

private:
    void tell(int before, int now) const;
    void showEndurance(int64_t total);

    Game& m_game;
    const int m_endurance;  // That the new levels bring.
    Node& m_window;
    ShengjiShengjiLayerLayout m_layout;
};
