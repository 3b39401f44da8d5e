/*
 * Turns a hero's card into the content of an info window: two blocks of facts, then talents,
 * skills, fates and the description. The helpers each build one block or section, and contents()
 * puts them in order before the base class is constructed. From the player comes only the level,
 * shown as the upper number.
 */
#include "game/popups/BaseHeroInfoLayer.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "game/Game.h"
#include "game/popups/InfoRows.h"
#include "rules/Fighter.h"

namespace {

using Section = InfoWindow::Section;

InfoWindow::Facts facts(int across, const std::vector<int>& natures, const Values<int>& values)
{
    // Names and values are paired by index, so values must reach as far as natures.
    InfoWindow::Facts all{across};
    for (size_t i = 0; i < natures.size(); i++)
        all.facts.push_back({ResMgr::getNatureName(natures[i]), std::to_string(values[i])});
    return all;
}

Section talents(const data_card_card& card)
{
    Section section{"@Talents"};
    for (const int tree : card.talent)
        section.rows.push_back(std::make_unique<TalentRow>(tree, 5, InfoWindow::rowWidth));
    return section;
}

Section skills(const data_card_card& card)
{
    Section section{"@Skills"};
    // An id of 0 means there is no such skill, and its row is left out. Only the first entry of
    // each list is shown.
    if (card.skill[0])
        section.rows.push_back(skillRow(card.skill[0], false, InfoWindow::rowWidth));
    if (card.angerSkill[0])
        section.rows.push_back(skillRow(card.angerSkill[0], true, InfoWindow::rowWidth));
    return section;
}

Section fates(const data_card_card& card)
{
    constexpr size_t most = 6;
    Section section{"@Fates"};
    // A card with eight fates shows the first six.
    for (size_t i = 0; i < std::min(most, card.fate1.size()); i++)
        section.rows.push_back(fateRow(card.fate1[i], false, InfoWindow::rowWidth));
    return section;
}

InfoWindow::Params contents(const Game& game, const data_card_card& card, ItemInformation::Counter counter)
{
    InfoWindow::Params all{.title = "@HeroInfo",
        .type = ITEM_TYPE::xiake,
        .id = card.id,
        .name = card.name,
        .level = "1/" + std::to_string(game.player.m_level),
        .counter = counter};
    all.facts.push_back(facts(3, {11, 12, 13}, card.lead));
    // Four facts, two across, make two lines. The order of the names has to match that of
    // card.base.
    all.facts.push_back(
        facts(2, {Fighter::Life, Fighter::Attack, Fighter::Defence, Fighter::MagicDefence}, card.base));
    if (!card.talent.empty())
        all.sections.push_back(talents(card));
    all.sections.push_back(skills(card));
    if (!card.fate1.empty())
        all.sections.push_back(fates(card));
    all.sections.push_back(InfoWindow::text("@Abstract", card.describe));
    return all;
}

}

BaseHeroInfoLayer::BaseHeroInfoLayer(
    const Game& game, const data_card_card& card, ItemInformation::Counter counter)
    : InfoWindow(contents(game, card, counter))
{
}
