#include "game/Maps/Maps.h"
#include "utility/TipLabel.h"

void openStamina(Game&)
{
    show_tip_label("@StaminaShort");
}
