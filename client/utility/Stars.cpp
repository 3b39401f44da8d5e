/*
 * Reuses the images already in the row and adds only those it lacks, so show() may be called
 * again.
 */
#include "utility/Stars.h"

#include "engine/Image.h"
#include "engine/Layout.h"

static const LayoutWidget<Stars> widget("Stars");

void Stars::show(int lit, int of)
{
    constexpr int most = 10;  // A server may name any number.
    const int count = std::min(most, std::max(lit, of));
    const float side = size().height;
    const std::vector<Node*> stars = children();
    // Runs over surplus stars too: show(3) after show(5) hides the last two.
    for (int i = 0; i < std::max(count, int(stars.size())); i++) {
        Image& star = i < int(stars.size()) ? static_cast<Image&>(*stars[size_t(i)]) : add<Image>();
        star.setVisible(i < count);
        star.setPicture(i < lit ? "theme/star.png" : "theme/star_off.png");
        star.setSize(side, side);
    }
}
