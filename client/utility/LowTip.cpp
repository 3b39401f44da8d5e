#include "utility/LowTip.h"

#include "engine/Stage.h"
#include "utility/TipLabel.h"

void show_low_tip(std::string_view wordsOrKey, Seconds delay)
{
    show_tip_label(wordsOrKey, delay);
    Scene* scene = Stage::get().scene();
    if (!scene)
        return;
    Node& tip = *scene->children().back();  // It lies on top of everything.
    tip.setPosition(tip.position().x, scene->size().height * 0.05f);
}
