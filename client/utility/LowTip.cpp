/*
 * Shows a single tip low on the screen by hanging it into a holder that is shifted down and found
 * again by its name.
 */
#include "utility/LowTip.h"

#include "engine/Action.h"
#include "engine/Stage.h"
#include "utility/TipLabel.h"

void show_low_tip(std::string_view wordsOrKey, Seconds delayTime)
{
    constexpr int belowAlerts = -1;
    Node& overlay = Stage::get().overlay();
    if (Node* before = overlay.find("lowTip"))  // Only the newest can be read.
        before->remove();
    Node& lower = overlay.add(std::make_unique<Node>(), belowAlerts);
    lower.setName("lowTip");
    lower.setPosition(0, overlay.size().height * -0.49f);
    lower.add(std::make_unique<TipLabel>(common::wordsOf(wordsOrKey), delayTime));
    // With a delayTime of 2s the holder goes after 5s.
    lower.run(delay(delayTime + 3s).then(removeSelf()));
}
