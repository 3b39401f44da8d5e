#include "game/settings/settings.h"

#include "utility/TipLabel.h"

void openPlayerInfo(Game&, std::function<void()> closed)
{
    tellClosed(closed);
}

void openSettings(Game&, std::function<void()> closed)
{
    tellClosed(closed);
}

std::unique_ptr<Node> developerMenu(Game&)
{
    return std::make_unique<Node>();
}
