/*
 * Fills a popup that sets a piece's class and four stats before a rise beside those one class
 * higher, both worked out from the same base.
 */
#include "game/Equip/QuenchClassUp.h"

#include "data/Texts.h"
#include "rules/QuenchRules.h"

QuenchClassUp::QuenchClassUp(const EquipRecord& piece, const zhuangbeiculian::QuenchRecord& before)
    : ShadeLayer({0, 0, 0, 200})
{
    constexpr std::array names{"@Life", "@Attack", "@ThingDefense", "@LawDefense"};
    m_layout.picture.show(ITEM_TYPE::zhuangbei, piece.resId);
    m_layout.grade.show(piece.star);
    show(0, "@Order", before.cls, before.cls + 1);
    // The new class is taken as before.cls + 1, so the record must date from before the rise: with
    // class 3 the first row reads 3 and 4.
    const auto was = QuenchRules::quenched(piece.base, before.pos, before.cls);
    const auto is = QuenchRules::quenched(piece.base, before.pos, before.cls + 1);
    for (size_t i = 0; i < names.size(); i++)
        show(i + 1, names[i], was[i], is[i]);
    setTouchFunc([this] { close(); });
}

void QuenchClassUp::show(size_t row, std::string_view name, int64_t before, int64_t after)
{
    m_layout.name[row]->setText(common::wordsOf(name));
    m_layout.before[row]->setText(std::to_string(before));
    m_layout.after[row]->setText(std::to_string(after));
    m_layout.up[row]->setVisible(after > before);
}
