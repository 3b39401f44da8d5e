#include "game/Spirit/Spirit.h"

#include "data/data_item_item.h"
#include "game/popups/BaseEquipInfoLayer.h"

void openSpiritInfo(Game&, int orb, std::function<void()> closed)
{
    openPopup(std::make_unique<BaseEquipInfoLayer>(table<data_item_item>().get(orb)), std::move(closed));
}
