/*
 * Shows reward entries as a scrolling row of cells that read from the list's own vector, and
 * rebuilds a place only when its things have changed.
 */
#include "game/popups/ItemList.h"

// The base is built before m_things, and its functions read that vector. So the count is set in
// the body, when the things are there.
ItemList::ItemList(Game& game, float width, std::vector<RewardEntry> things)
    : TableViewExt({.size = {width, height},
        .createFunc
        = [this, &game](int i) { return std::make_unique<RewardItem>(game, m_things[size_t(i)]); },
        .refreshFunc
        = [this](Node& cell, int i) { static_cast<RewardItem&>(cell).refresh(m_things[size_t(i)]); },
        .cellSize = RewardItem::cellSize})
    , m_things(std::move(things))
{
    setCount(int(m_things.size()));
}

// Compares in order, by type, id, number and name; the same things in another order count as
// different.
bool ItemList::shows(const std::vector<RewardEntry>& things) const
{
    return std::ranges::equal(m_things, things, [](const RewardEntry& one, const RewardEntry& other) {
        return one.type == other.type && one.id == other.id && one.num == other.num && one.name == other.name;
    });
}

ItemList& ItemList::fill(Game& game, Node& place, float width, std::vector<RewardEntry> things)
{
    const auto before = place.children();
    // Only the first child is looked at. An equal list is returned untouched, and with it the
    // scroll position.
    if (auto* list = before.empty() ? nullptr : dynamic_cast<ItemList*>(before[0]);
        list && list->shows(things))
        return *list;
    place.removeChildren();
    return place.add<ItemList>(game, width, std::move(things));
}
