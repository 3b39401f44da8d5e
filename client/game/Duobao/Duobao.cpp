/*
 * Opens a popup on the book's row in the item table.
 */
#include "game/Duobao/Duobao.h"

#include "data/data_item_item.h"
#include "game/popups/BaseEquipInfoLayer.h"

void openBookInfo(Game&, int book, std::function<void()> closed)
{
    openPopup(std::make_unique<BaseEquipInfoLayer>(table<data_item_item>().get(book)), std::move(closed));
}
