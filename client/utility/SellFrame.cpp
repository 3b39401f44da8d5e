/*
 * Fills the selling bar and sets it at the middle of the screen's lower edge. The words, icon and
 * sale action are fixed at construction, while the owner sets both numbers whenever the choice
 * changes.
 */
#include "utility/SellFrame.h"

#include "data/Texts.h"
#include "engine/Stage.h"
#include "utility/Attention.h"
#include "utility/ResMgr.h"

SellFrame::SellFrame(Params params)
    : m_layout(*this)
{
    setAnchor(0.5f, 0);
    setPosition(Stage::get().size().width / 2, 0);
    setZ(1);
    setTouchHandler({.began = [](const Touch&) { return Touched::Claimed; }});  // Not for the list below.
    m_layout.leftTitle.setText(common::wordsOf(params.leftTitle));
    m_layout.rightTitle.setText(common::wordsOf(params.rightTitle));
    if (!params.icon.empty()) {
        m_layout.sellIcon.setPicture(params.icon);
        m_layout.sellIcon.show();
    }
    // The default interval applies, so a double tap sells once.
    ResMgr::setControlBtnEvent(m_layout.sellBtn, std::move(params.sellFunc));
}

void SellFrame::setLeftNum(int64_t count)
{
    m_layout.sellNum.setText(std::to_string(count));
}

void SellFrame::setRightNum(int64_t price)
{
    m_layout.totalNum.setText(std::to_string(price));
}

void SellFrame::pointToSale(bool on)
{
    pointAt(m_layout.sellBtn, on);
}
