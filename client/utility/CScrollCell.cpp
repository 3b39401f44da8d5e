/*
 * Wraps a node so that it can be tapped, and shows its state by tint alone. A touch is claimed and
 * darkens the content; its end first undoes that and then tells the listener, unless the finger
 * was dragged or the cell has been turned off meanwhile.
 */
#include "utility/CScrollCell.h"

static constexpr Color off{160, 156, 150}, pressed{215, 210, 200};

CScrollCell::CScrollCell(std::unique_ptr<Node> content)
    : m_content(add(std::move(content)))
{
    setSize(m_content.size());
    setAnchor(0.5f, 0.5f);
    m_content.setAnchor(0, 0);
    m_content.setPosition(0, 0);
    setTouchable(true);
}

void CScrollCell::setEnable(bool on)
{
    m_enabled = on;
    m_content.setTint(on ? Color{} : off);
}

Touched CScrollCell::touchBegan(const Touch&)
{
    if (!m_enabled)
        return Touched::No;
    m_content.setTint(pressed);
    return Touched::Claimed;
}

void CScrollCell::touchEnded(const Touch& touch)
{
    touchCancelled();
    const auto listener = m_listener;  // It may take the cell away.
    if (listener && m_enabled && !touch.dragged)
        listener(*this);
}

void CScrollCell::touchCancelled()
{
    // A cell turned off under the finger has the other tint by now, and keeps it.
    if (m_content.tint() == pressed)
        m_content.setTint({});
}
