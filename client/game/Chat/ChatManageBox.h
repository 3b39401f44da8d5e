// What a player can do with somebody who spoke.
#pragma once

#include "game/Game.h"
#include "utility/ShadeLayer.h"

#include "layouts/chat/chat_manage_box.h"

class ChatManageBox final : public ShadeLayer {
public:
    ChatManageBox(Game&, std::string account, const std::string& name);

private:
    void applyFriend();
    void pullBack();
    template <class Known> void askRelation(Known);

    Game& m_game;
    // Requests go by the account; the name is only shown and isn't kept.
    const std::string m_account;
    // Must be declared before m_layout, which is built in it.
    Node& m_frame{addFrame({440, 346})};
    ChatChatManageBoxLayout m_layout{m_frame};
};
