// Whether a table has a thing of this type and id. One that none has would spoil the bag it lies in.
#pragma once

#include "network/messages/Reward.h"

bool exists(const RewardTriple&);
