// Somebody's six heroes in their places on the board: whom the player is about to fight. Who derives from it
// shows the buttons that it needs.
//
//     openPopup(std::make_unique<TeamWindow>(TeamWindow::Team{.name = name, .heroes = heroes}));
#pragma once

#include "network/messages/ShownHero.h"
#include "utility/ShadeLayer.h"

#include "layouts/huashan/huashan_form_layer.h"

class TeamWindow : public ShadeLayer {
public:
    struct Team {
        std::string title = "@LineUp";
        std::string name;  // Also his own hero's.
        int64_t power = 0;
        std::vector<ShownHero> heroes;
    };
    explicit TeamWindow(const Team&);

private:
    void show(const ShownHero&, const std::string& name);

    Node& m_window{addFrame({584, 598})};

protected:
    HuashanHuashanFormLayerLayout m_layout{m_window};
};
