/*
 * Shows rewards as icons that can be tapped, alone or in a row. A group creates its items when
 * they are first needed and uses them again at later refreshes, so pointers from items() stay the
 * same while the group grows or shrinks.
 */
#include "game/popups/RewardItem.h"

#include "game/popups/ItemInformation.h"
#include "utility/TouchListener.h"

RewardItem::RewardItem(Game& game, const RewardEntry& entry)
{
    setSize(cellSize);
    refresh(entry);
    addTouchListener(*this, [this, &game](Node&, EventType type) {
        // Whatever follows the first touch brings back the full size.
        icon().setScale(type == EventType::began ? 0.95f : 1);
        if (type == EventType::ended)
            ItemInformation::open(game, m_entry);
    });
}

void RewardItem::refresh(const RewardEntry& entry)
{
    m_entry = entry;
    IconSprite::refresh(entry);
}

RewardItemGroup::RewardItemGroup(Game& game, Size size)
    : m_game(game)
{
    setSize(size);
}

RewardItemGroup::RewardItemGroup(Game& game, std::span<const RewardEntry> entries)
    : RewardItemGroup(game, {RewardItem::cellSize.width * most, RewardItem::cellSize.height})
{
    refresh(entries);
}

// Takes no more than five entries: with a width of 475 the pitch is 95 and the centres lie at
// 47.5, 142.5 and so on, so a sixth at 522.5 would stand outside.
void RewardItemGroup::refresh(std::span<const RewardEntry> entries)
{
    const float pitch = size().width / most;
    for (size_t i = 0; i < entries.size(); i++) {
        if (i < m_items.size()) {
            m_items[i]->refresh(entries[i]);
            continue;
        }
        m_items.push_back(&add<RewardItem>(m_game, entries[i]));
        m_items[i]->setSize(pitch, size().height);
        m_items[i]->setAnchor(0.5f, 0.5f);  // Where it grows from.
        m_items[i]->setPosition(pitch * (float(i) + 0.5f), size().height / 2);
    }
    // Items left over from a longer list are hidden, not removed, and return when it grows again.
    for (size_t i = 0; i < m_items.size(); i++)
        m_items[i]->setVisible(i < entries.size());
}
