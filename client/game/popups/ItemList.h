// Things in a row that scrolls; a tap on one tells what it is.
#pragma once

#include "game/popups/RewardItem.h"
#include "utility/TableViewExt.h"

class ItemList : public TableViewExt {
public:
    static constexpr float height = RewardItem::cellSize.height;
    ItemList(Game&, float width, std::vector<RewardEntry>);
};
