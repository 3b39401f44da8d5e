/*
 * Opens no window: openRecharge hands its callback straight to tellClosed.
 */
#include "game/shop/shop.h"

#include "utility/TipLabel.h"

void openRecharge(Game&, std::function<void()> closed)
{
    tellClosed(closed);
}
