#include "utility/ScrollArrows.h"

#include "engine/Scroll.h"

void showArrows(Scroll& list, Node& back, Node& on)
{
    // Rows come and go without a word, so it is looked at now and then.
    const auto look = [&list, &back, &on] {
        constexpr float nearly = 4;
        const Vec2 at = list.offset(), least = list.leastOffset(), most = list.mostOffset();
        back.setVisible(at.y > least.y + nearly || at.x < most.x - nearly);
        on.setVisible(at.y < most.y - nearly || at.x > least.x + nearly);
    };
    list.every(200ms, look);
    look();
}
