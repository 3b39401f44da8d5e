// Somebody of one of the player's lists, with what can be done with him there.
#pragma once

#include "game/Friend/FriendModel.h"

#include "layouts/friend/friend_apply_cell.h"
#include "layouts/friend/friend_cell.h"

class FriendCell final : public Node {
public:
    FriendCell(Game&, FriendModel::List, const Node& list);
    void refresh(const friend_::Entry&);

private:
    void open();
    void unblock();

    Game& m_game;
    FriendModel& m_friends;
    const FriendModel::List m_list;
    friend_::Entry m_entry;
    FriendFriendCellLayout m_layout{*this};
};

class FriendRequestCell final : public Node {
public:
    explicit FriendRequestCell(FriendModel&);
    void refresh(const friend_::Entry&);

private:
    std::string m_account;
    FriendFriendApplyCellLayout m_layout{*this};
};
