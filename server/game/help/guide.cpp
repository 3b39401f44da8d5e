/*
 * Stores the number a client sends as the role's progress through the guide, and hands it back
 * when asked.
 */
#include "server/game/help/Guide.h"
#include "network/messages/help.h"
#include "server/Handler.h"

namespace {

setGuide::Reply set(Role& role, const setGuide& message)
{
    role.get<Guide>().plot = message.guide;
    return {};
}

getGuide::Reply get(Role& role, const getGuide&)
{
    return {role.get<Guide>().plot};
}

const Handler setter(set);
const Handler getter(get);

}
