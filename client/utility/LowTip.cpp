#include "utility/LowTip.h"

#include "engine/Action.h"
#include "engine/Stage.h"
#include "utility/TipLabel.h"

void show_low_tip(std::string_view wordsOrKey, Seconds delayTime)
{
    Scene* scene = Stage::get().scene();
    if (!scene)
        return;
    if (Node* before = scene->find("lowTip"))  // Only the newest can be read.
        before->remove();
    Node& lower = scene->add(std::make_unique<Node>(), 3000000);
    lower.setName("lowTip");
    lower.setPosition(0, scene->size().height * -0.49f);
    lower.add(std::make_unique<TipLabel>(common::wordsOf(wordsOrKey), delayTime));
    lower.run(delay(delayTime + 3s).then(removeSelf()));
}
