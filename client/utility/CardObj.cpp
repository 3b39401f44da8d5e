/*
 * Fills a card's layout once, from the hero it is given; as the hero is const, another hero needs
 * another card. His picture is shown if there is one, else the first letter of his name.
 */
#include "utility/CardObj.h"

#include "data/data_card_card.h"
#include "engine/Utf8.h"
#include "utility/Things.h"

CardObj::CardObj(const Hero& whose)
    : hero(whose)
{
    const std::string picture = ResMgr::getMidImage(hero.id, hero.cls),
                      name = ResMgr::getCardData(hero.id).name;
    // The frame goes by the star that ResMgr gives for the card, the row of stars by the hero's
    // own.
    m_layout.frame.setPicture(
        "zhenxing_card_" + std::to_string(ResMgr::getItemStar(ITEM_TYPE::xiake, hero.id, hero.cls)) + ".png");
    m_layout.star.show(hero.star);
    const bool drawn = Pictures::exists(picture);
    m_layout.picture.setVisible(drawn);
    m_layout.letter.setVisible(!drawn);
    if (drawn)
        m_layout.picture.setPicture(picture);
    else
        m_layout.letter.setText(Utf8::first(name, 1));
}
