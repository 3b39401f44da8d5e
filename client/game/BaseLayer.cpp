/*
 * Builds the frame of a screen: two bands of fixed height at its edges, and between them the tabs
 * and the content, which are made when first asked for. The tabs must be filled before content()
 * is called, because it measures what is left and keeps that result. The bands and tabs lie at
 * depth 2, above the content at 1.
 */
#include "game/BaseLayer.h"

#include "engine/Image.h"
#include "engine/Layout.h"
#include "game/ScreenBars.h"

constexpr float s_topHeight = 72, s_bottomHeight = 115.2f;

// Part 1 puts the band at the upper edge, 0 at the lower. It also sizes the layer, since it runs
// before the constructor's body.
static Node& band(Node& layer, float height, float part)
{
    layer.setSize(Stage::get().size());
    Node& band = layer.add(std::make_unique<Node>(), 2);
    band.setSize(layer.size().width, height);
    band.setPosition(0, (layer.size().height - height) * part);
    return band;
}

// A hidden bottom band has no height, which leaves its room to the content.
BaseLayer::BaseLayer(Game& game, const Params& params)
    : m_game(game)
    , m_params(params)
    , m_top(band(*this, s_topHeight, 1))
    , m_bottom(band(*this, params.isHideBottom ? 0 : s_bottomHeight, 0))
{
    if (!params.ownTop)
        Layout(m_top, params.isOther ? "public/top_frame_other" : "public/top_frame");
    if (!params.ownBottom && !params.isHideBottom)
        Layout(m_bottom, "public/bottom_frame");
    add<ScreenBars>(game, m_top, m_bottom);
}

Node& BaseLayer::subTop()
{
    if (!m_subTop) {
        m_subTop = &add(std::make_unique<Node>(), 2);  // Takes the size of what is built into it.
        m_subTop->setAnchor(0, 1);
        m_subTop->setPosition(0, m_top.position().y);
    }
    return *m_subTop;
}

Node& BaseLayer::content()
{
    if (m_content)
        return *m_content;
    // On a screen 960 high with tabs of 60, this leaves 960 - 72 - 115.2 - 60 = 712.8.
    const float width = size().width, height = getCenterHeightWithSubTop(), bottom = getBottomHeight();
    if (!m_params.bgImage.empty())  // Also behind tabs, and the bottom bar, whose upper edge is a shade.
        add<Image>(m_params.bgImage).cover({width, size().height - getTopHeight()});
    if (m_subTop) {
        Node& line = add(std::make_unique<Node>(), 1);
        line.setPosition(0, bottom + height);
        Layout(line, "public/sub_top_line");
    }
    m_content = &add(std::make_unique<Node>(), 1);
    m_content->setSize(width + m_params.adjustSize.width, height + m_params.adjustSize.height);
    // Extra width spreads to both sides, extra height only upwards.
    m_content->setAnchor(0.5f, 0);
    m_content->setPosition(width / 2, bottom);
    return *m_content;
}
