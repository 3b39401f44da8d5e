// One of the top lists' players: his line-up, and how to become friends.
#pragma once

#include "network/messages/rank.h"

class Game;

void openRankDetail(Game&, const RankListEntry&);
