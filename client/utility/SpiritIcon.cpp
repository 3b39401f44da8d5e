/*
 * Builds its layout inside one inner node at the natural size, so a resize only has to scale that
 * node. refresh() sets each part anew from the look and the item's row, so nothing of an earlier
 * orb stays. clear() brings back the empty bowl, and both constructors pass through it.
 */
#include "utility/SpiritIcon.h"

#include "data/data_item_item.h"
#include "utility/Effects.h"
#include "utility/Things.h"

static const LayoutWidget<SpiritIcon> widget("SpiritIcon");

SpiritIcon::SpiritIcon()
    : m_inside(add<Node>())
    , m_layout(m_inside)
{
    setSize(natural);
    clear();
}

SpiritIcon::SpiritIcon(const Look& look)
    : SpiritIcon()
{
    refresh(look);
}

void SpiritIcon::refresh(const Look& look)
{
    const data_item_item& kind = table<data_item_item>().get(look.resId);
    m_layout.board.setPicture("spirit_board_" + std::to_string(kind.quality) + ".png");
    const std::string picture = kind.icon.value_or("");
    // exchange() stores the new name and returns the old one. clear() has to empty m_picture too,
    // or the same orb shown afterwards would be taken as unchanged and its figure stay away.
    if (std::exchange(m_picture, picture) != picture) {  // Another level leaves it playing.
        m_layout.orb.removeChildren();
        if (!picture.empty())
            m_layout.orb.add(ResMgr::createArma({.armaName = picture, .isRetain = true}));
    }
    m_layout.badge.setVisible(look.level.has_value());
    m_layout.level.setText(std::to_string(look.level.value_or(0)));

    m_text = look.hasName ? kind.name : "";
    if (look.num > 1)
        m_text += "x" + std::to_string(look.num);
    m_layout.name.setText(m_text);
    m_layout.name.setColor(ResMgr::getNameColor(kind.quality, ResMgr::Ground::Dark));
    m_layout.nameBg.setVisible(look.hasNameBg && !m_text.empty());
}

void SpiritIcon::clear()
{
    m_layout.board.setPicture("spirit_board_1.png");
    m_layout.orb.removeChildren();
    m_layout.badge.hide();
    m_layout.nameBg.hide();
    m_layout.name.setText("");
    m_picture.clear();
    m_text.clear();
}

void SpiritIcon::setSize(Size size)
{
    Node::setSize(size);
    // The smaller ratio keeps the proportions: 70 x 88 gives 0.636 and 0.638, so the width
    // decides.
    m_inside.setScale(std::min(size.width / natural.width, size.height / natural.height));
}
