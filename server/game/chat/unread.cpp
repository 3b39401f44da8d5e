/*
 * Answers getUnRead with the news that News::of gathers for the role.
 */
#include "server/Handler.h"
#include "server/game/News.h"

static chat::Unread tell(Role& role, const chat::getUnRead&)
{
    return News::of(role);
}

static const Handler handler(tell);
