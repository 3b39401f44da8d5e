// Talk with a friend. What everybody and the guild hear is opened as RewardLayerMgrType::chat and chatGuild.
#pragma once

#include "network/messages/friend.h"

class Game;

void openChat(Game&, const friend_::Entry& with);
