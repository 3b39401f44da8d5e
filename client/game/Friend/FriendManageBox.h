// What a player can do with one of his friends.
#pragma once

#include "game/Friend/FriendModel.h"
#include "utility/ShadeLayer.h"

#include "layouts/friend/friend_manage_box.h"

class FriendManageBox final : public ShadeLayer {
public:
    FriendManageBox(Game&, friend_::Entry);

private:
    void showDuels(int left);
    void talk();
    void fight();
    using Do = void (FriendModel::*)(const std::string& account);
    void confirm(std::vector<std::string> questions, Do);

    Game& m_game;
    const friend_::Entry m_friend;
    Node& m_frame{addFrame({560, 344})};
    FriendFriendManageBoxLayout m_layout{m_frame};
};
