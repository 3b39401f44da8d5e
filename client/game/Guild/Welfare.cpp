// What the guild does for its members.
#include "game/Guild/GuildScene.h"
#include "utility/TipLabel.h"

void openWelfare(Game&)
{
    tellClosed({});
}
