// The five screens on which a beaten player can grow stronger. Layouts hold it:
//     growth growth at middle,118 anchor 0.5,0
//     m_layout.growth.onChoose([this](GAME_STATE screen) { ChangeState(m_game, screen); });
#pragma once

#include "constant/GameState.h"
#include "constant/OpenCheckType.h"
#include "engine/Node.h"

#include "layouts/public/growth.h"

class Growth : public Node {
public:
    void onChoose(const std::function<void(GAME_STATE)>& go);
    // Points there, or nowhere; the words stand above, in place of what the buttons are for.
    void advise(GAME_STATE, std::string_view words);
    void mark(GAME_STATE, bool on);  // By a red dot: there is something to do.
    void dim(const std::function<bool(OPENCHECK_TYPE)>& isClosed);  // What is dim still answers, to tell why.

private:
    Button& buttonOf(GAME_STATE) const;

    PublicGrowthLayout m_layout{*this};
};
