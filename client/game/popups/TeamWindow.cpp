/*
 * Fills a board with a team's heroes, each in the slot that his position names. The constructor
 * writes the heading, hides all slots and then lets show() bring back those that are taken, so
 * free places stay empty.
 */
#include "game/popups/TeamWindow.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "rules/HeroRules.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/Things.h"

TeamWindow::TeamWindow(const Team& team)
{
    m_layout.titleLabel.setText(common::wordsOf(team.title));
    m_layout.enemyName.setText(team.name);
    // The colour follows the first hero in the list, whatever his position; a team without heroes
    // gets that of 3 stars.
    m_layout.enemyName.setColor(ResMgr::getNameColor(team.heroes.empty() ? 3 : team.heroes[0].star));
    m_layout.combatLabel.setText(std::to_string(team.power));
    for (Node* slot : m_layout.slot)
        slot->hide();
    // Positions count from 1. Others are skipped here because show() subtracts 1 and uses the
    // result as an index unchecked: 0 would become a huge number.
    for (const ShownHero& hero : team.heroes)
        if (hero.pos >= 1 && hero.pos <= int(m_layout.slot.size()))
            show(hero, team.name);
    m_layout.closeBtn.onTap([this] { close(); });
    popUp(m_window);
}

void TeamWindow::show(const ShownHero& hero, const std::string& name)
{
    const auto i = size_t(hero.pos) - 1;
    const data_card_card& card = ResMgr::getCardData(hero.resId);
    m_layout.slot[i]->show();
    m_layout.heroIcon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = hero.resId, .cls = hero.cls});
    m_layout.jobIcon[i]->setPicture(ResMgr::getJobImage(card.job));
    m_layout.jobIcon[i]->setSize(27, 27);
    m_layout.lvLabel[i]->setText(std::to_string(hero.level));
    // The lead hero goes by the name of his team, the others by that of their card.
    m_layout.nameLabel[i]->setText(HeroRules::isLead(hero.resId) ? name : card.name);
    m_layout.nameLabel[i]->setColor(ResMgr::getNameColor(hero.star));
    m_layout.clsLabel[i]->setText(hero.cls > 0 ? "+" + std::to_string(hero.cls) : "");
}
