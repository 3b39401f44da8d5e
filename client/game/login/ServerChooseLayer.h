// The player picks a game server: one where he has a role, or any other.
#pragma once

#include "network/messages/login.h"
#include "utility/ShadeLayer.h"

#include "layouts/login/login_server_choose.h"

class ServerChooseLayer final : public ShadeLayer {
public:
    // Chosen is told the server's idx, or nothing when the player has closed the list.
    ServerChooseLayer(const login::Lists&, std::function<void(std::optional<int> idx)> chosen);

    void close() override { choose({}); }

private:
    struct Entry {
        int idx;
        std::string name, roleName;
        login::Status status;
    };
    class ServerNameItem;
    void list(Node& place, std::string_view rowLayout, std::vector<Entry>);
    void choose(std::optional<int> idx);

    Node& m_window;
    LoginLoginServerChooseLayout m_layout;
    std::function<void(std::optional<int>)> m_chosen;
};
