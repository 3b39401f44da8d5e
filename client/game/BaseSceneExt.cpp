/*
 * Builds a frame whose bars have no height of their own: it is read from named nodes in the
 * layouts that the screen puts into them. content() takes the room between on its first call and
 * keeps it, so both bars must be filled before.
 */
#include "game/BaseSceneExt.h"

#include "game/ScreenBars.h"

// One number is both anchor and position: 1 hangs the bar from the upper edge, 0 stands it on the
// lower.
static Node& bar(Node& scene, float part)
{
    Node& bar = scene.add(std::make_unique<Node>(), 2);  // Takes the size of what is built into it.
    bar.setAnchor(0, part);
    bar.setPosition(0, scene.size().height * part);
    return bar;
}

// The first name wins over the second. A bar with neither, such as one still empty, counts as 0
// high.
static float heightOf(const Node& bar, std::string_view measure, std::string_view otherwise)
{
    const Node* node = bar.find(measure);
    if (!node)
        node = bar.find(otherwise);
    return node ? node->size().height : 0;
}

BaseSceneExt::BaseSceneExt(Game& game, Size adjustSize)
    : m_game(game)
    , m_adjustSize(adjustSize)
    , m_top(bar(*this, 1))
    , m_bottom(bar(*this, 0))
{
    add<ScreenBars>(game, m_top, m_bottom, ScreenBars::Kind::Light);
}

float BaseSceneExt::getTopHeight() const
{
    return heightOf(m_top, "topNodeHeight", "topFrameNode");
}

float BaseSceneExt::getBottomHeight() const
{
    return heightOf(m_bottom, "bottomNodeHeight", "bottomMenuNode");
}

Node& BaseSceneExt::content()
{
    if (!m_content) {
        m_content = &add(std::make_unique<Node>(), 1);
        m_content->setSize(size().width + m_adjustSize.width, getContentHeight() + m_adjustSize.height);
        m_content->setAnchor(0.5f, 0);
        m_content->setPosition(size().width / 2, getBottomHeight());
    }
    return *m_content;
}
