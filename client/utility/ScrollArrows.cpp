#include "utility/ScrollArrows.h"

#include "engine/Scroll.h"

void showArrows(Scroll& list, Node& up, Node& down)
{
    // Rows come and go without a word, so it is looked at now and then.
    const auto look = [&list, &up, &down] {
        constexpr float nearly = 4;
        up.setVisible(list.offset().y > list.leastOffset().y + nearly);
        down.setVisible(list.offset().y < list.mostOffset().y - nearly);
    };
    list.every(200ms, look);
    look();
}
