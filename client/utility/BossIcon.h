// The head of a stage's boss in a metal frame. Layouts hold it too:
//     boss head at 12,10        m_layout.head.show(stage.icon, stage.type);
#pragma once

#include "engine/Image.h"

class BossIcon : public Node {
public:
    enum Cover { Copper = 1, Silver, Gold };  // Any other: a plain one.
    static constexpr float side = 118;

    BossIcon();
    void show(std::string_view icon, int cover);

    void setSize(Size) override;
    using Node::setSize;

private:
    Node& m_inside;  // At its natural size.
    Image &m_ground, &m_picture, &m_cover;
};
