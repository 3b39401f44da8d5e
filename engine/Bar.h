// A bar that fills from left to right: life, experience, progress.
#pragma once

#include "engine/Image.h"

class Bar : public Node {
public:
    explicit Bar(std::string_view track = "theme/bar.png", std::string_view filling = "theme/bar_jade.png");

    void setPictures(std::string_view track, std::string_view filling);
    void setPart(float part, Seconds time = {});
    float part() const { return m_part; }
    void setSize(Size) override;
    using Node::setSize;

private:
    Image &m_track, &m_filling;
    float m_part = 0;
    int m_growing = 0;
};
