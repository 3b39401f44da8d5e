#include "utility/Covered.h"

#include "utility/ShadeLayer.h"

#include <algorithm>

bool isCovered(const Node& node)
{
    for (const Node* part = &node; part->parent(); part = part->parent()) {
        const auto all = part->parent()->children();
        if (std::any_of(std::ranges::find(all, part), all.end(), [part](const Node* above) {
                return above != part && dynamic_cast<const ShadeLayer*>(above);
            }))
            return true;
    }
    return false;
}
