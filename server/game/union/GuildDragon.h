// The dragon whom a guild calls, or who comes by himself at the hour that its officers have set. Its members
// fight him together.
#pragma once

#include "network/messages/union/dragon.h"
#include "server/game/bossbattle/BossFight.h"
#include "server/game/union/Gathering.h"

namespace GuildDragon {

const Gathering& visits();
BossFight& fight(World&, GuildRecord&);  // As it stands now; while he is away, the last one.
GuildDragonHall::Today today(World&, GuildRecord&);
int level(World&, GuildRecord&);  // Of him who is here. While he is away, of him who comes next.
std::vector<RewardTriple> rewards(int rank, int level);

}
