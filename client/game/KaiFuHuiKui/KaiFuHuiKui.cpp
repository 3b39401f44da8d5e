#include "game/KaiFuHuiKui/KaiFuHuiKui.h"

#include "utility/TipLabel.h"

void openCarnival(Game&, KUANGHUAN_TYPE, std::function<void()> closed)
{
    tellClosed(closed);
}
