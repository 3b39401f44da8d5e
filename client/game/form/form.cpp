#include "game/form/form.h"

#include "utility/TipLabel.h"

void openLineUp(Game&, const std::string&, std::function<void()> closed)
{
    tellClosed(closed);
}

void openPicker(Game&, const LineUpChoice&, std::function<void()> closed)
{
    tellClosed(closed);
}
