// The guild's workshop.
#include "game/Guild/GuildScene.h"
#include "utility/TipLabel.h"

void openWorkshop(Game&)
{
    tellClosed({});
}
