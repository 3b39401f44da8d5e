/*
 * Opens the general popup for a kind of equipment. The view's id is looked up among the owned
 * pieces first, then its place in the line-up; if neither holds a piece, kind 0 is looked up.
 */
#include "game/Equip/Equip.h"

#include "data/data_item_item.h"
#include "game/owned/EquipModel.h"
#include "game/popups/BaseEquipInfoLayer.h"
#include "utility/TipLabel.h"

void openEquipInfo(Game& game, const ThingView& view, std::function<void()> closed)
{
    int kind = 0;
    if (const EquipRecord* own = game.get<EquipModel>().find(view.id))
        kind = own->resId;
    else if (const WornItem* worn = view.lineUp ? view.lineUp->item(view.pos, view.subpos) : nullptr)
        kind = worn->resId;
    openPopup(std::make_unique<BaseEquipInfoLayer>(table<data_item_item>().get(kind)), std::move(closed));
}
