/*
 * Stacks ground, picture and cover in an inner node of fixed size and scales that node to whatever
 * size the icon is given. The parts are therefore laid out once, and show() merely swaps pictures.
 */
#include "utility/BossIcon.h"

#include "engine/Layout.h"

// Lets layouts name this class as a widget.
static const LayoutWidget<BossIcon> widget("BossIcon");

BossIcon::BossIcon()
    : m_inside(add<Node>())
    , m_ground(m_inside.add<Image>("icon_frame_bg_1.png"))
    , m_picture(m_inside.add<Image>())
    , m_cover(m_inside.add<Image>())
{
    m_inside.setSize(side, side);
    for (Image* part : {&m_ground, &m_picture, &m_cover}) {
        part->setAnchor(0.5f, 0.5f);
        part->setPosition(side / 2, side / 2);
    }
    Node::setSize({side, side});
}

void BossIcon::setSize(Size size)
{
    Node::setSize(size);
    // At 59 by 59 the inside is scaled by 0.5.
    m_inside.setScale(size.width / side, size.height / side);
}

void BossIcon::show(std::string_view icon, int cover)
{
    static constexpr std::string_view s_covers[]{
        "submap_icon_copper.png", "submap_icon_silver.png", "submap_icon_gold.png"};
    m_picture.setPicture("hero/icon/" + std::string(icon) + ".png");
    // The range check also guards the index: Copper is 1 and takes entry 0, Gold takes entry 2.
    m_cover.setPicture(
        cover >= Copper && cover <= Gold ? s_covers[cover - Copper] : "icon_frame_board_1.png");
}
