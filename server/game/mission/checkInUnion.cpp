/*
 * Answers whether the role has a guild: success is 0 for a member and 1 for others.
 */
#include "network/messages/mission.h"
#include "server/Handler.h"
#include "server/game/Player.h"

namespace {

dialyTask::checkBPSignIn::Reply check(Role& role, const dialyTask::checkBPSignIn&)
{
    return {.success = role.get<Profile>().guild ? 0 : 1};
}

const Handler handler(check);

}
