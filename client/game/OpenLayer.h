// Tells the player that a feature has opened.
#pragma once

#include "constant/OpenCheckType.h"
#include "utility/ShadeLayer.h"

#include "layouts/shengji/open_layer.h"

class Game;

class OpenLayer final : public ShadeLayer {
public:
    struct Params {
        OPENCHECK_TYPE systemId;
        std::function<void()> confirmFunc = {};
        bool guided = false;  // Guidance is running: the player can only go where it leads.
        std::function<void()> goFunc = {};  // Home, unless it's said.
    };
    OpenLayer(Game&, Params);

    // One after the other, for all that has opened with the player's new level.
    static void showNews(Game&, Node& screen);

private:
    void back() override { m_layout.confirmBtn.visible() ? confirm() : go(); }
    void confirm();
    void go();
    void showWords();
    void showIcon();

    Game& m_game;
    const Params m_params;
    Node& m_window;
    ShengjiOpenLayerLayout m_layout;
};
