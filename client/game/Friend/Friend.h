// What others do with the player's people, and how they show them.
#pragma once

#include "network/messages/friend.h"

class Game;

// Asks somebody to be the player's friend, in words of his own. Top lists, guilds and searches lead here.
void askFriendship(Game&, const std::string& account);
void askFriendship(Game&, const std::string& account, const std::string& words,
    std::function<void()> heard = {});  // In these.
void blockPlayer(Game&, const std::string& account);

// Rows and windows about somebody begin alike.
template <class Layout> void showPerson(const Layout& layout, const friend_::Entry& who)
{
    layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = who.resId, .cls = who.cls});
    layout.heroName.setText(who.name);
    layout.level.setText("LV." + std::to_string(who.level));
    layout.zhanli_num.setText(std::to_string(who.battlepoint));
    if constexpr (requires { layout.charm_num; })
        layout.charm_num.setText(std::to_string(who.charm));
}
