#include "network/messages/packet.h"
#include "server/Action.h"
#include "server/game/Player.h"

namespace {

gmAdd::Reply add(Role& role, const gmAdd& message)
{
    const int count = int(Json(message.n).integer());
    if (message.t != "0")
        refuse(Error::NotOpen);
    if (message.id == "1")
        role.get<Purse>().gold += count;
    else if (message.id == "2")
        role.get<Purse>().silver += count;
    else if (message.id == "3")
        role.get<Stamina>().add(count);
    else
        refuse(Error::BadMessage);
    return {};
}

const Action action(add, Action::For::Developers);

}
