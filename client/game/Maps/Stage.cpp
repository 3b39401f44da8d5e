#include "game/Maps/Maps.h"
#include "utility/TipLabel.h"

void openStage(Game&, int, std::function<void()> closed)
{
    show_tip_label("@HintPause");
    if (closed)
        closed();
}
