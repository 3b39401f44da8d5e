#include "game/Spirit/Spirit.h"

#include "game/popups/BaseEquipInfoLayer.h"

void openSpiritInfo(Game&, int orb, std::function<void()> closed)
{
    openPopup(std::make_unique<BaseEquipInfoLayer>(orb), std::move(closed));
}
