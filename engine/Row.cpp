/*
 * Lines up the visible children along one way, and sets its own size from theirs. Each change of
 * length, breadth or children ends in arrange, which first lets fitNames cut labels, then
 * measures, then places. The order matters, since cutting changes the widths that are measured.
 */
#include "engine/Row.h"

#include "engine/Label.h"

void Row::setLength(float length, Align within)
{
    m_length = length;
    m_within = within;
    arrange();
}

void Row::setSize(Size size)
{
    m_breadth = m_down ? size.width : size.height;
    Node::setSize(size);
    arrange();
}

static float share(Row::Align align)
{
    return align == Row::Align::Start ? 0 : align == Row::Align::Middle ? 0.5f : 1;
}

// Mirrored nodes have a negative scale but take up room all the same.
static Size box(const Node& node)
{
    return {node.size().width * std::abs(node.scaleX()), node.size().height * std::abs(node.scaleY())};
}

void Row::fitNames(const std::vector<Node*>& shown) const
{
    std::vector<Label*> names;
    // One gap is added because the loop takes one off for each child. A length of 210, a gap of
    // 10, an icon of 40 and names of 100 and 200 leave 150, so the names get 50 and 100.
    float room = m_length + m_gap, wanted = 0;
    for (Node* child : shown) {
        auto* label = dynamic_cast<Label*>(child);
        const bool isName = label && label->mayBeCut();
        room -= m_gap + (isName ? 0 : box(*child).width);
        if (isName) {
            names.push_back(label);
            wanted += label->fullWidth();
        }
    }
    // 0 lifts the limit, so a name without any room gets 1 instead.
    for (Label* name : names)
        name->setMostWidth(wanted > room ? std::max(1.f, room * name->fullWidth() / wanted) : 0);
}

void Row::arrange()
{
    // Moving or cutting children below can call childChanged, which would begin this anew.
    if (m_arranging)
        return;
    m_arranging = true;
    float length = 0, breadth = 0;
    const auto shown = [&] {
        std::vector<Node*> nodes;
        eachChild([&](Node& child) {
            if (child.visible())
                nodes.push_back(&child);
        });
        return nodes;
    }();
    if (m_length > 0 && !m_down)
        fitNames(shown);
    for (const Node* child : shown) {
        length += (m_down ? box(*child).height : box(*child).width) + m_gap;
        breadth = std::max(breadth, m_down ? box(*child).width : box(*child).height);
    }
    length = std::max(0.f, length - m_gap);
    const float whole = m_length > 0 ? m_length : length;
    breadth = std::max(breadth, m_breadth);
    // The base's setSize, since the row's own would keep this breadth as the least one and arrange
    // again.
    Node::setSize(m_down ? Size{breadth, whole} : Size{whole, breadth});
    float at = (whole - length) * share(m_within);
    for (Node* child : shown) {
        const Size own = box(*child);
        const Vec2 a = child->anchor();
        if (m_down) {
            const float x = (size().width - own.width) * share(m_align);
            // Heights count from below, but the first child stands at the top: 30 high in 100,
            // with its anchor in the middle, it is placed at 85.
            child->setPosition(x + own.width * a.x, whole - at - own.height * (1 - a.y));
            at += own.height + m_gap;
        } else {
            const float y = (size().height - own.height) * (1 - share(m_align));
            child->setPosition(at + own.width * a.x, y + own.height * a.y);
            at += own.width + m_gap;
        }
    }
    m_arranging = false;
}
