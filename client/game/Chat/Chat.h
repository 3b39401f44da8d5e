// Talk with a friend. What everybody and the guild hear is opened as RewardLayerMgrType::chat and chatGuild.
#pragma once

#include "network/messages/friend.h"

class Game;
struct Player;

void openChat(Game&, const friend_::Entry& with);

// What he has said to everybody and to the guild is gone from this device.
void forgetSpeaker(const Player&, const std::string& account);
