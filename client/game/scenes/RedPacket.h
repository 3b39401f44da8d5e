// Red packets fall now and then while their event runs, and wait a while to be opened, each once.
#pragma once

#include "engine/Node.h"
#include "game/Game.h"

class MainmenuTopIconsLayout;

class RedPacket final : public Node {
public:
    RedPacket(Game&, MainmenuTopIconsLayout&, std::function<void(bool there)> appear);

    void hear(bool running);  // What the server tells of the event.

private:
    void ask();
    void countDown();
    void show();
    void open();

    Game& m_game;
    MainmenuTopIconsLayout& m_icon;
    const std::function<void(bool)> m_appear;
};
