/*
 * Registers a sample scene that fills one layout with fixed values over a covering background.
 * Neighbours get contrasting states, so that disabled shows beside selected, 0.7 beside 0.3 and
 * ready beside taken.
 */
#include "engine/Sample.h"

#include "layouts/samples/elements.h"

static const Sample elements("Elements", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    SamplesElementsLayout layout(scene);
    layout.off_1.disable();
    layout.on_1.setSelected(true);
    for (Image* dot : layout.dot)
        dot->show();
    layout.icon_1.refreshIcon({.type = ITEM_TYPE::xiake, .id = 101});
    layout.thing_1.refresh({.type = ITEM_TYPE::canhun, .id = 101, .iconNum = 20});
    layout.bar[0]->setPart(0.7f);
    layout.bar[1]->setPart(0.3f);
    layout.stars_1.show(3, 5);
    layout.claim[0]->show(Claim::Ready);
    layout.claim[1]->show(Claim::Taken);
});
