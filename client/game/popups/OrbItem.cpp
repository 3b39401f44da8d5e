/*
 * Fills one cell of an orb list from a record: icon, frame, name and colour by quality, level,
 * properties and wearer. Cells are used again for other orbs, so each refresh writes to the same
 * labels anew, with empty text where there is nothing to say.
 */
#include "game/popups/OrbItem.h"

#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/Game.h"
#include "rules/OrbRules.h"
#include "utility/ExactValue.h"
#include "utility/Things.h"

// The icon hangs in the layout, which is declared before it and so exists by now.
OrbItem::OrbItem(Game& game)
    : m_game(game)
    , m_icon(m_layout.iconSprite.add<SpiritIcon>())
{
}

void OrbItem::refresh(const SpiritRecord& orb)
{
    m_orb = orb;
    const data_item_item& kind = table<data_item_item>().get(orb.resId);
    m_icon.refresh({.resId = orb.resId, .level = orb.level, .hasName = false, .hasNameBg = false});
    m_layout.qualitySprite.setPicture("item_board_num_" + std::to_string(kind.quality) + ".png");
    m_layout.itemNameLabel.setText(kind.name);
    m_layout.itemNameLabel.setColor(ResMgr::getNameColor(kind.quality));
    m_layout.lvLabel.setText("LV." + std::to_string(orb.level));
    // An orb with one property fills the first label and empties the others.
    for (size_t i = 0; i < m_layout.propLabel.size(); i++)
        m_layout.propLabel[i]->setText(i < orb.props.size() ? ResMgr::getNatureName(orb.props[i].idx) + "+"
                    + ResMgr::getExactValue(orb.props[i].idx, orb.props[i].val)
                                                            : "");
    // Comes after the loop because it replaces the first label: an orb that only feeds others
    // shows the experience it gives, taken from its price field.
    if (OrbRules::onlyFeeds(orb.resId))
        m_layout.propLabel[0]->setText(common::getLanguageString("@jingyan1") + std::to_string(kind.price));
    // A cid of 0 means that nobody wears it.
    m_layout.equipHeroName.setText(
        orb.cid ? common::getLanguageString("@EquipAt", m_game.player.getHeroName(orb.cid)) : "");
}
