// Asks for another name of the player, and once more whether he is sure:
//     ChangeNameBox::open(m_game, *this, [this](const std::string& name) { rename(name); });
// It closes once he is called so. A name that is refused can be mended.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/formation/changename_popup.h"

class Game;

class ChangeNameBox final : public ShadeLayer {
public:
    using Chosen = std::function<void(const std::string& name)>;
    static void open(Game&, const Node& owner, Chosen);
    ChangeNameBox(Game&, Chosen);

private:
    void check();

    Game& m_game;
    const Chosen m_chosen;
    std::string m_wanted;
    Node& m_frame;
    FormationChangenamePopupLayout m_layout;
};
