// Has the server do what players can't. It refuses those who aren't among its developers.
#pragma once

#include "constant/Things.h"
#include "utility/ShadeLayer.h"

#include "layouts/mainmenu/cheat_menu.h"

class Game;

class DeveloperBox final : public ShadeLayer {
public:
    explicit DeveloperBox(Game&);

private:
    void add(ITEM_TYPE, int number);
    void addItem();
    void addMoney(int id);
    template <class M> void order(M);

    Game& m_game;
    Node& m_frame;
    MainmenuCheatMenuLayout m_layout;
};
