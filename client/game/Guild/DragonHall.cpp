// Where the green dragon comes.
#include "game/Guild/GuildScene.h"
#include "utility/TipLabel.h"

void openDragonHall(Game&)
{
    tellClosed({});
}
