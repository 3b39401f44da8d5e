// Things in a row that scrolls; a tap on one tells what it is.
#pragma once

#include "game/popups/RewardItem.h"
#include "utility/TableViewExt.h"

class ItemList : public TableViewExt {
public:
    static constexpr float height = RewardItem::cellSize.height;
    ItemList(Game&, float width, std::vector<RewardEntry>);

    // For a place that holds nothing else. The same things, shown again, stay where the player has scrolled
    // them.
    static ItemList& fill(Game&, Node& place, float width, std::vector<RewardEntry>);
    static void fill(Game& game, Node& place, std::vector<RewardEntry> things)
    {
        fill(game, place, place.size().width, std::move(things));
    }

private:
    bool shows(const std::vector<RewardEntry>&) const;
    std::vector<RewardEntry> m_things;
};
