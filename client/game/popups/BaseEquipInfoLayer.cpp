/*
 * Turns an item's table row into the content of an info window, made whole before the base class
 * is constructed. The level is fixed at 0 and the values come straight from the row, so nothing
 * here depends on a player.
 */
#include "game/popups/BaseEquipInfoLayer.h"

#include "data/data_item_item.h"
#include "game/popups/InfoRows.h"

namespace {

std::string titleOf(ITEM_TYPE type)
{
    return type == ITEM_TYPE::wuxue ? "@KungfuInfo" : "@EquitInfo";
}

InfoWindow::Params contents(const data_item_item& item, ItemInformation::Counter counter)
{
    const ITEM_TYPE type = ITEM_TYPE(item.type);
    InfoWindow::Params all{.title = titleOf(type),
        .type = type,
        .id = item.id,
        .name = item.name,
        .level = "0",
        .counter = counter};
    InfoWindow::Facts natures{1};
    // Natures and values are paired by index, so arr_value needs at least as many entries as
    // arr_nature.
    for (size_t i = 0; i < item.arr_nature.size(); i++)
        natures.facts.push_back({ResMgr::getNatureName(item.arr_nature[i]),
            "+" + ResMgr::getNatureValue(item.arr_nature[i], item.arr_value[i])});
    if (!natures.facts.empty())
        all.facts.push_back(std::move(natures));
    all.sections.push_back(InfoWindow::text("@Abstract", item.describe));
    // Without a suit the description is the last section.
    if (item.Suit) {
        const auto& suit = table<data_taozhuang_taozhuang>()[*item.Suit];
        all.sections.push_back({suit.name, suitRows(suit)});
    }
    return all;
}

}

BaseEquipInfoLayer::BaseEquipInfoLayer(const data_item_item& item, ItemInformation::Counter counter)
    : InfoWindow(contents(item, counter))
{
}
