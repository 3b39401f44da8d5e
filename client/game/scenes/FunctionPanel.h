// Home's foot: shortcuts to what runs now, the world's chat, and a panel with the ways to everything else.
#pragma once

#include "game/Game.h"
#include "game/scenes/QuickAccessBar.h"

#include "layouts/mainmenu/bottom_icons.h"

class FunctionPanel final : public Node {
public:
    explicit FunctionPanel(Game&);

    QuickAccessBar& quickAccess() { return m_quickAccess; }

private:
    void bindWays();
    void bindOthers();
    void unfold(bool open);
    void unfoldFor(const std::string& guidedButton);
    void show();

    Game& m_game;
    MainmenuBottomIconsLayout m_layout{*this};
    QuickAccessBar m_quickAccess{m_game, m_layout.quickAccessNode};
};
