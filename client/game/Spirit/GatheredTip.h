// Names what ten gatherings have brought, and goes by itself.
#pragma once

#include "network/messages/yuan.h"

void tellGathered(const std::vector<SpiritRecord>&);
void tellGathered(const spirit::Converted::Orbs&);  // What became experience is paler, behind the rest.
