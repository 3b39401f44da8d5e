/*
 * Tells how strong a proposed team is without fighting; a team that can't be read is refused.
 */
#include "network/messages/swordfight.h"
#include "rules/Strength.h"
#include "server/game/owned/Team.h"

namespace {

TeamPower power(Role& role, const huashan::zhandouli& message)
{
    const auto team = readTeam(message.fmt);
    if (!team)
        refuse(Error::BadMessage);
    return {powerOf(fighters(teamOf(role, *team)))};
}

const Handler handler(power);

}
