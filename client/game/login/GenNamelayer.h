// For developers on the desktop: makes a new account under a drawn name.
#pragma once

#include "layouts/login/gen_name.h"

class Game;

class GenNamelayer final : public Node {
public:
    explicit GenNamelayer(Game&);

private:
    void confirm();

    Game& m_game;
    LoginGenNameLayout m_layout{*this};
};
