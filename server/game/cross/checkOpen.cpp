// Tells who comes to the war what goes on there, and who fights for him while he is away.
#include "server/Handler.h"
#include "server/game/cross/Season.h"
#include "server/game/owned/Team.h"

namespace {

cross::checkOpen::Reply look(Role& role, const cross::checkOpen&)
{
    if (War::stage(role.world) == WarStage::Closed)
        return {};
    War::enter(role);
    cross::checkOpen::Reply reply{War::stage(role.world), War::season(role.world)};
    for (const int server : War::servers(role.world))
        reply.servers.push_back(War::serverName(role.world, server));
    return reply;
}

cross::getTeam::Reply tellTeam(Role& role, const cross::getTeam&)
{
    War::enter(role);
    return cross::getTeam::Reply::of(War::defenders(role));
}

Done<ReturnReply> saveTeam(Role& role, const cross::saveTeam& message)
{
    War::enter(role);
    switch (War::stage(role.world)) {
    case WarStage::Knockout:
    case WarStage::Of16:
    case WarStage::Of8:
    case WarStage::Of4:
    case WarStage::Of2:
        refuse(War::IsFighting);
    default:
        break;
    }
    const auto team = War::sentTeam(role, message.fmt);
    teamOf(role, team);  // Refuses what can't stand together.
    War::defendBy(role, team);
    return {};
}

const Handler looking(look);
const Handler telling(tellTeam);
const Handler saving(saveTeam);

}
