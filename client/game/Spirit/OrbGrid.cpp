/*
 * Lays orbs out in rows of five in a scrolling list whose cells are filled again as needed. A new
 * set of orbs is compared with the last one by id, and those that were not there are remembered as
 * new. When a row is filled it shows its orbs, ticks the chosen ones and lets the new ones grow,
 * which also strikes them off that memory. So the new ids must be known before the list reloads.
 */
#include "game/Spirit/OrbGrid.h"

#include "utility/SpiritIcon.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/spirit/spirit_show_item.h"

#include <cmath>
#include <span>

namespace {

constexpr size_t s_across = 5;

class OrbRow final : public Node {
public:
    OrbRow(const std::function<void(ObjectId)>& tapped, float height)
    {
        setSize(size().width, height);
        for (size_t i = 0; i < s_across; i++) {
            Node& head = *m_layout.headIcon[i];
            head.setPosition(head.position().x, height / 2);
            m_icons[i] = &head.add<SpiritIcon>();
            m_icons[i]->setAnchor(0.5f, 0.5f);
            m_icons[i]->setPosition(head.size().width / 2, head.size().height / 2);
            m_ticks[i] = &m_icons[i]->add<Image>("spirit_list_gou.png");
            m_ticks[i]->setAnchor(0.5f, 0.5f);
            m_ticks[i]->setPosition(55, 83);
            addPressListener(*m_icons[i], [this, i, tapped] { tapped(m_ids[i]); });
        }
    }
    void show(std::span<const SpiritRecord> orbs)
    {
        for (size_t i = 0; i < s_across; i++) {
            m_icons[i]->setVisible(i < orbs.size());
            // A place that gets another orb drops the growing of the one before, or it might stay
            // small; the same orb goes on growing undisturbed. An empty place has id 0.
            if (const ObjectId id = i < orbs.size() ? orbs[i].id : 0; std::exchange(m_ids[i], id) != id) {
                m_icons[i]->stopActions();
                m_icons[i]->setScale(1);
            }
            if (i < orbs.size())
                m_icons[i]->refresh({.resId = orbs[i].resId, .level = orbs[i].level});
        }
    }
    void tick(const std::set<ObjectId>& ids)
    {
        for (size_t i = 0; i < s_across; i++)
            m_ticks[i]->setVisible(ids.contains(m_ids[i]));
    }
    // Takes its orbs out of the grid's own set, so that an orb grows once and not again whenever
    // its row is refilled.
    void rise(std::set<ObjectId>& ids)
    {
        for (size_t i = 0; i < s_across; i++) {
            if (!ids.erase(m_ids[i]))
                continue;
            m_icons[i]->setScale(0.2f);
            m_icons[i]->run(scaleTo(1, 300ms).ease(Ease::BackOut));
        }
    }

private:
    SpiritSpiritShowItemLayout m_layout{*this};
    std::array<ObjectId, s_across> m_ids{};
    std::array<SpiritIcon*, s_across> m_icons{};
    std::array<Image*, s_across> m_ticks{};
};

// At the list's end the uppermost row is whole, too: those that there is room for share it.
float rowHeight(float room)
{
    constexpr float s_least = 152, s_gap = 4;
    // A room of 500 holds floor(500 / 156) = 3 rows, each 500 / 3 - 4, about 162.7 high. Below 156
    // the max keeps one row and avoids a division by zero.
    return room / std::max(1.f, std::floor(room / (s_least + s_gap))) - s_gap;
}

int rowsOf(size_t orbs)
{
    return int((orbs + s_across - 1) / s_across);
}

}

OrbGrid::OrbGrid(Node& place, std::function<void(ObjectId)> tapped)
    : m_list(addRows<OrbRow>(
        place, 0,
        [this](OrbRow& row, int index) {
            // With 11 orbs there are three rows, and row 2 starts at 10 and gets a single orb.
            const auto orbs = std::span(m_orbs).subspan(size_t(index) * s_across);
            row.show(orbs.first(std::min(orbs.size(), s_across)));
            row.tick(m_ticked);
            // Comes last, since show may set the scale back to 1 and is what tells the row its
            // ids.
            row.rise(m_new);
        },
        [tapped = std::move(tapped), height = rowHeight(place.size().height)] {
            return std::make_unique<OrbRow>(tapped, height);
        }))
{
}

void OrbGrid::show(std::vector<SpiritRecord> orbs)
{
    std::set<ObjectId> before;
    for (const SpiritRecord& orb : m_orbs)
        before.insert(orb.id);
    m_new.clear();
    // At the first filling nothing counts as new, so the orbs stand there at once.
    for (const SpiritRecord& orb : orbs)
        if (m_filled && !before.contains(orb.id))
            m_new.insert(orb.id);
    m_orbs = std::move(orbs);
    m_list.resetListByNumChange(rowsOf(m_orbs.size()));
    m_list.reloadData();
    m_filled = true;
    // Rows filled so far have struck their orbs off; what is left has not been on show yet, and
    // the list scrolls to its end for it.
    if (!m_new.empty())
        toEnd(true);
}

void OrbGrid::toEnd(bool animated)
{
    // An empty list has no last row; the index would be -1.
    if (!m_orbs.empty())
        m_list.scrollTo(m_list.getCellNum() - 1, animated);
}

void OrbGrid::tick(std::set<ObjectId> ids)
{
    m_ticked = std::move(ids);
    // Rows without a cell get their ticks from m_ticked when they are filled.
    for (int row = 0; row < m_list.getCellNum(); row++)
        if (Node* cell = m_list.cellAtIndex(row))
            static_cast<OrbRow*>(cell)->tick(m_ticked);
}
