// The large picture of a hero, a thing or a pet in the frame of its star, as high and wide as the node lets
// it.
//     card picture at 28,46        m_layout.picture.show(ITEM_TYPE::xiake, 101, cls);
#pragma once

#include "constant/Things.h"
#include "engine/Image.h"

class LargeCard : public Node {
public:
    LargeCard();
    void show(ITEM_TYPE, int64_t id, int cls = 0);

    void setSize(Size) override;
    using Node::setSize;

private:
    void fit();

    Image &m_frame, &m_picture;
    Size m_shape{204, 286};
    float m_filled = 1;  // What part of the frame the picture takes.
};
