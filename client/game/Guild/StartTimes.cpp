// When the guild's feasts start by themselves.
#include "game/Guild/GuildScene.h"
#include "utility/TipLabel.h"

void openStartTimes(Game&)
{
    tellClosed({});
}
