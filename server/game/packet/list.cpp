/*
 * Answers with the present state of the bag the message names.
 */
#include "server/Handler.h"
#include "server/game/Bags.h"

namespace {

BagRequest::Reply list(Role& role, const BagRequest& message)
{
    return look(role, BAG_TYPE(message.t.integer()));
}

const Handler handler(list);

}
