/*
 * Climbs from the node to the root and looks on each level for a popup among the later siblings,
 * which lie above. A popup that contains the node is on the path itself and doesn't count.
 */
#include "utility/Covered.h"

#include "utility/CountBox.h"

#include <algorithm>

bool isCovered(const Node& node, Cover by)
{
    for (const Node* part = &node; part->parent(); part = part->parent()) {
        const auto all = part->parent()->children();
        // The search begins at the part itself, hence above != part.
        if (std::any_of(std::ranges::find(all, part), all.end(), [part, by](const Node* above) {
                return above != part && dynamic_cast<const ShadeLayer*>(above)
                    && (by == Cover::Everything || !dynamic_cast<const CountBox*>(above));
            }))
            return true;
    }
    return false;
}
