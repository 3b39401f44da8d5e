// Another player's line-up, to look at.
#pragma once

#include "game/form/LineUpPanel.h"
#include "utility/ShadeLayer.h"

#include "layouts/formation/formation_layer.h"

// The order of the members matters: the panel is built from the layout and keeps a reference to
// the line-up, so both come before it.
class OthersLineUp final : public ShadeLayer {
public:
    OthersLineUp(Game&, std::shared_ptr<const Formation>);

private:
    void look(int subpos);
    void lookAtSkill(int skill);

    Game& m_game;
    const std::shared_ptr<const Formation> m_lineUp;
    FormationFormationLayerLayout m_layout;
    LineUpPanel& m_panel;
};
