/*
 * Fills the two requests that open the game, entering and making a role, from the account data the
 * login has left in Player, and turns failures into tips for the player.
 */
#include "game/login/Entering.h"

#include "sdk/CSDKShell.h"
#include "utility/TipLabel.h"

// Works for whichever message has these fields under the same names. Both requests go through
// here, so the server sees the same account and device when a role is made as when it is entered.
template <class M> static M withAccount(const Player& player)
{
    M message;
    message.SessionId = player.m_sessionID;
    message.uac = player.m_uid;
    message.deviceinfo = CSDKShell::get().GetDeviceInfo();
    message.loginName = player.m_loginName;
    message.platformID = player.m_platformID;
    message.chn_flag = player.chn_flag;
    return message;
}

::game::loginGame enterGameAs(const Player& player)
{
    return withAccount<::game::loginGame>(player);
}

::game::register_ makeRoleAs(const Player& player, std::string name, int sex)
{
    auto message = withAccount<::game::register_>(player);
    message.name = std::move(name);
    message.rid = sex;
    return message;
}

void tellWhy(const Failure& failure)
{
    if (failure.why == Failure::Refused && failure.code == 0)
        show_tip_label("@ServerError");  // What stands there is for developers.
    else
        failure.tip();
}
