#include "game/form/form.h"

#include "game/common.h"
#include "utility/TipLabel.h"

void openLineUp(Game&, const std::string&, std::function<void()> closed)
{
    show_tip_label(common::getLanguageString("@HintPause"));
    if (closed)
        closed();
}
