/*
 * Shows one reward in a row and keeps its entry for the press on the icon.
 */
#include "game/popups/RewardInfoCell.h"

#include "data/Texts.h"
#include "game/popups/ItemInformation.h"
#include "utility/TouchListener.h"

RewardInfoCell::RewardInfoCell(Game& game)
{
    // Set once, yet it reads m_entry at the press, so a refreshed row opens what it shows now.
    addPressListener(m_layout.itemIcon, [this, &game] { ItemInformation::open(game, m_entry); });
}

void RewardInfoCell::refresh(const RewardEntry& entry)
{
    m_entry = entry;
    m_layout.itemIcon.refreshIcon({.type = entry.type, .id = entry.id, .hideCorner = entry.hideCorner});
    showName(m_layout.name_lbl, entry);
    m_layout.num_lbl.setText("×" + std::to_string(entry.num));
    const std::string about = entry.shownDescribe();
    m_layout.itemDesLbl.setText(about.empty() ? common::getLanguageString("@Holyshit") : about);
}
