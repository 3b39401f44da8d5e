// The fight that a new player sees before he has a role. It is written, not rolled: the lines between its
// events (content/world/story.txt) speak of what has just happened.
#pragma once

#include "network/messages/BattleRecord.h"

BattleRecord prologue();
