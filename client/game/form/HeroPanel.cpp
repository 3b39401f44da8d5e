/*
 * Draws one hero between two columns of worn places, or a silhouette to tap where nobody stands.
 * The constructor scales the layout and builds the places once; show() then only fills them and
 * can be called again for each hero. Taps on places are reported counted from 0, those on the
 * figure go to the Swipe.
 */
#include "game/form/HeroPanel.h"

#include "data/data_card_card.h"
#include "network/messages/fmt.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/Things.h"

// The comma sets the size before the layout is built into this node.
HeroPanel::HeroPanel(Size size, int places, std::function<void(int)> placeTapped, Swipe swipe)
    : m_layout((setSize(size), *this))
{
    const float scale = std::clamp((size.height - 37) / 432, 0.75f, 1.4f);
    m_layout.heroImg.setScale(scale);
    m_layout.silhouette.setScale(scale);
    breathe(m_layout.figureNode);

    constexpr float gap = 8, highest = 122;
    const int half = places / 2;
    // Six places in a column 390 high: room is 398 / 3, about 132.7, so the gap grows to 10.7 and
    // a place is 122 high.
    const float room = (m_layout.left.size().height + gap) / float(half);  // High screens spread the places.
    for (Row* side : {&m_layout.left, &m_layout.right})
        side->setGap(std::max(gap, room - highest));
    for (int place = 0; place < places; place++)
        m_places.push_back(&(place < half ? m_layout.left : m_layout.right)
                                .add<WornPlace>(std::min(highest, room - gap),
                                    [placeTapped, place] { placeTapped(place); }));
    // tapped is copied here because swipe is moved away below.
    m_layout.emptyNode.setTouchHandler({.began = [](const Touch&) { return Touched::Claimed; },
        .ended = [tapped = swipe.tapped](const Touch&) { tapped(); }});
    addSwipe(m_layout.touchArea, m_layout.slideNode, std::move(swipe));
}

void HeroPanel::guideHere()
{
    guided(m_layout.touchArea, "zhenrong_hero_image");
    guided(m_layout.waitsForSoul, "zhenrong_xiahun_xiake");
    guided(m_layout.emptyNode, "zhenrong_anniu_yinying");
    // Indices 1 and 4 are subpositions 2 and 5, so this needs a panel of at least five places.
    guided(*m_places[1], "equip_weapon_btn");
    guided(*m_places[4], "equip_waigong_btn");
}

void HeroPanel::guideToOrb()
{
    guided(*m_places[0], "zhenrong_zhenqi_wei");
}

// worn needs an entry for every place if there is a hero; without one it isn't read.
void HeroPanel::show(const LineupHeroEntry* hero, const std::vector<Worn>& worn, bool waitsForSoul)
{
    for (Node* node : std::initializer_list<Node*>{&m_layout.waitsForSoul, &m_layout.nameDot})
        node->setVisible(waitsForSoul);
    m_layout.emptyNode.setVisible(!hero);
    for (Node* node : std::initializer_list<Node*>{
             &m_layout.nameBoard, &m_layout.touchArea, &m_layout.left, &m_layout.right})
        node->setVisible(hero);
    if (!hero)
        return m_layout.silhouette.setPicture("hero/large/hero_1.png");
    m_layout.heroImg.setPicture(ResMgr::getLargeImage(ITEM_TYPE::xiake, hero->resId, hero->cls));
    m_layout.jobImg.setPicture(ResMgr::getJobImage(ResMgr::getCardData(hero->resId).job));
    m_layout.nameLabel.setText(hero->name.empty() ? ResMgr::getCardData(hero->resId).name : hero->name);
    m_layout.nameLabel.setColor(ResMgr::getNameColor(hero->star, ResMgr::Ground::Dark));
    m_layout.clsLabel.setVisible(hero->cls > 0);
    m_layout.clsLabel.setText("+" + std::to_string(hero->cls));
    m_layout.stars.show(hero->star);
    for (size_t i = 0; i < m_places.size(); i++)
        m_places[i]->show(worn[i]);
}
