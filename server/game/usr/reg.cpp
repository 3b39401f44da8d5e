#include "network/messages/usr.h"
#include "server/Handler.h"
#include "server/game/Names.h"
#include "server/game/Player.h"
#include "server/login/Accounts.h"

namespace {

RegisterReply make(Visit& visit, const game::register_& message)
{
    login::check(visit, visit.account, message.SessionId);
    visit.world.checkOpen();
    if (!Names::allowed(message.name))
        refuse(Names::NotAllowed);

    Role* role = visit.world.findAccount(visit.account);
    if (!role)
        role = visit.world.make(visit.account, message.name);
    else if (!role->hasEntered() && !role->rename(message.name))
        role = nullptr;  // The answer to a first try was lost, and now the player asks for another name.
    if (!role)
        refuse(Names::Taken);
    if (!role->hasEntered())
        role->get<Profile>().resId = message.rid == 2 ? 2 : 1;
    return {{visit.account}};
}

const Handler handler(make);

}
