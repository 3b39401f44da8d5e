/*
 * Shows a large picture in a frame chosen by kind and star. show() picks the files and the
 * proportions, setSize() the room, and both end in fit(), which computes the sizes anew from
 * m_shape and m_filled. The two can therefore be called in either order.
 */
#include "utility/LargeCard.h"

#include "engine/Layout.h"
#include "utility/Things.h"

static const LayoutWidget<LargeCard> widget("LargeCard");

LargeCard::LargeCard()
    : m_frame(add<Image>())
    , m_picture(add<Image>())
{
    for (Image* part : {&m_frame, &m_picture})
        part->setAnchor(0.5f, 0.5f);
    setSize(m_shape);
}

void LargeCard::show(ITEM_TYPE type, int64_t id, int cls)
{
    const ResMgr::IconKind kind = ResMgr::getResType(type);
    const std::string star = std::to_string(ResMgr::getItemStar(type, id, cls));
    const std::string large = ResMgr::getLargeImage(type, id, cls);
    // Things of kind ITEM, and others without a large file, get their icon at three quarters of
    // the frame's width.
    const bool drawn = kind != ResMgr::ITEM && Pictures::exists(large);
    m_frame.setPicture((kind == ResMgr::HERO ? "card_ui_bg_" : "item_card_bg_") + star + ".png");
    const std::string picture = drawn ? large : ResMgr::getIconImage(type, id, cls);
    m_picture.setVisible(Pictures::exists(picture));
    if (m_picture.visible())
        m_picture.setPicture(picture);
    m_shape = kind == ResMgr::HERO ? Size{400, 560} : Size{240, 300};
    m_filled = drawn ? 1 : 0.75f;
    fit();
}

void LargeCard::setSize(Size size)
{
    Node::setSize(size);
    fit();
}

void LargeCard::fit()
{
    // The smaller ratio keeps the frame inside the node: 204 x 286 with the shape 240 x 300 gives
    // 0.85, a frame of 204 x 255 and an icon 153 wide.
    const float scale = std::min(size().width / m_shape.width, size().height / m_shape.height);
    const Size frame{m_shape.width * scale, m_shape.height * scale};
    m_frame.setSize(frame);
    m_picture.setSize(m_filled == 1 ? frame : Size{frame.width * m_filled, frame.width * m_filled});
    for (Image* part : {&m_frame, &m_picture})
        part->setPosition(size().width / 2, size().height / 2);
}
