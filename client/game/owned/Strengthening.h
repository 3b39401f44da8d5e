// Silver that lies idle although it would strengthen what the line-up wears. Only whoever is stuck in the
// campaign is told of it: others may save it for something dear. Red dots lead there:
//
//     m_layout.silverDot.setVisible(waitsForSilver(m_game, piece));
#pragma once

#include "network/messages/Records.h"

class Game;

bool waitsForSilver(Game&, const EquipRecord&);
// The one whose turn it is. 0 for none, or when something else helps first: with a full bag he can't fight.
ObjectId nextForSilver(Game&);
