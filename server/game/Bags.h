// How much fits into the bags of a role. Money and materials need no room.
#pragma once

#include "network/messages/packet.h"
#include "server/World.h"

// The bags that have no room for these things. Ask before you give them, and answer with the list instead:
//
//     if (const auto full = fullBags(role, things); !full.empty())
//         return {.fullBags = full};
//     give(role, things);
std::vector<FullBag> fullBags(Role&, const std::vector<RewardTriple>&);

// Those that could have no room when so many of these things come, whichever they are.
std::vector<FullBag> fullBagsForAny(Role&, const std::vector<RewardTriple>&, int times);

// Those of these bags without a free slot. Before a fight nobody knows what it will bring.
std::vector<FullBag> fullBags(Role&, std::initializer_list<BAG_TYPE>);

BagRequest::Reply look(Role&, BAG_TYPE);  // What lies in it, its room and the price of more.
int extend(Role&, BAG_TYPE);  // The gold it took. Refuses what can't be extended or paid.
void fill(Role&, BAG_TYPE);  // To the last slot, for tests and samples.
