// Places its visible children one behind the other and grows with them, so that a longer value pushes what
// follows.
#pragma once

#include "engine/Node.h"

class Row : public Node {
public:
    enum class Align { Start, Middle, End };  // Across the way; children keep their own place along it.

    explicit Row(bool down = false, float gap = 0, Align align = Align::Middle)
        : m_gap(gap)
        , m_align(align)
        , m_down(down)
    {
    }
    void setGap(float gap) { m_gap = gap, arrange(); }
    void setAlign(Align align) { m_align = align, arrange(); }
    // Rows are as long as their children. With a fixed length these stand at its start, in its middle or at
    // its end, and labels that may be cut share what the others leave.
    void setLength(float length, Align within);
    void arrange();
    void setSize(Size) override;  // Across its way it is never smaller than this.
    using Node::setSize;

protected:
    void childChanged() override { arrange(); }

private:
    void fitNames(const std::vector<Node*>& shown) const;

    float m_gap, m_length = 0, m_breadth = 0;
    Align m_align, m_within = Align::Start;
    bool m_down, m_arranging = false;
};
