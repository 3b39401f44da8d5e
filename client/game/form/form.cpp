#include "game/form/form.h"

#include "utility/TipLabel.h"

void openLineUp(Game&, const std::string&, std::function<void()> closed)
{
    show_tip_label("@HintPause");
    if (closed)
        closed();
}
