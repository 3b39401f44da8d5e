#include "game/Spirit/Spirit.h"

#include "data/data_item_item.h"
#include "game/owned/SpiritModel.h"
#include "game/popups/BaseEquipInfoLayer.h"
#include "utility/TipLabel.h"

void openSpiritInfo(Game&, int orb, std::function<void()> closed)
{
    openPopup(std::make_unique<BaseEquipInfoLayer>(table<data_item_item>().get(orb)), std::move(closed));
}

void openSpirit(Game& game, const ThingView& view, std::function<void()> closed)
{
    int kind = 0;
    if (const SpiritRecord* own = game.get<SpiritModel>().find(view.id))
        kind = own->resId;
    else if (const WornSpirit* worn = view.lineUp ? view.lineUp->spirit(view.pos, view.subpos) : nullptr)
        kind = worn->resId;
    openSpiritInfo(game, kind, std::move(closed));
}

void openSpiritUpgrade(Game&, ObjectId, std::function<void()> closed)
{
    tellClosed(closed);
}
