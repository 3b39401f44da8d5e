// Home: where the player is when he is nowhere else, and from where he gets everywhere.
#pragma once

#include "game/BaseLayer.h"
#include "game/scenes/EventIcons.h"
#include "game/scenes/FunctionPanel.h"
#include "game/scenes/Scenery.h"
#include "network/messages/chat.h"

#include "layouts/mainmenu/mm_top_layer.h"

class MainMenuLayer final : public BaseLayer {
public:
    explicit MainMenuLayer(Game&);

protected:
    void onEnter() override;

private:
    void refresh();
    chat::getUnRead whatRuns() const;
    void askWhatRuns();
    void showWhatRuns(const chat::Unread&);
    void showPlayer();

    Scenery& m_scenery;
    MainmenuMmTopLayerLayout m_board;
    EventIcons& m_events;
    FunctionPanel& m_functions;
    int m_poll = 0;
    int m_later = 0;  // When an answer was lost.
};
