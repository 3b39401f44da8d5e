/*
 * Shows scroll layers on a stage: a vertical list with 3 cells, one with 40, and a grid turned by
 * pages. The numbered panels come from one builder, are collected in the params and move into the
 * layer with them. In the lists a tapped cell is taken out at once, so closing up can be tried at
 * both lengths.
 */
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "utility/PageScrollLayer.h"

namespace {

std::unique_ptr<CScrollCell> cell(int number, Size size)
{
    auto panel = std::make_unique<Image>("theme/panel.png");
    panel->setSize(size);
    Label& name = panel->add<Label>("第 " + std::to_string(number) + " 位", textStyle("name"));
    name.setAnchor(0.5f, 0.5f);
    name.setPosition(size.width / 2, size.height / 2 + 2);
    return std::make_unique<CScrollCell>(std::move(panel));
}

// The second cell can't be tapped; the others go when they are.
void list(Scene& scene, int count, float y, float height)
{
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    CScrollLayer::Params params{.x = 12,
        .y = y,
        .width = 616,
        .height = height,
        .bVertical = true,
        .displayStyle = DisplayStyle::ONE_BY_ONE_FROM_BOTTOM};
    for (int i = 0; i < count; i++)
        params.nodes.push_back(cell(i + 1, {616, 120}));
    // A list of one cell has no nodes[1].
    if (count > 1)
        params.nodes[1]->setEnable(false);
    // The params are moved away here, so the listeners below reach the cells through the layer's
    // content.
    CScrollLayer& made = scene.add<CScrollLayer>(std::move(params));
    for (Node* node : made.content().children())
        static_cast<CScrollCell*>(node)->setTouchListener([&made](CScrollCell& tapped) {
            // The mark comes first: removeFromBorder() takes out the cells that bear it.
            tapped.setDel();
            made.removeFromBorder();
        });
}

const Sample few(
    "CScrollLayer, 3 cells", [](Scene& scene) { list(scene, 3, 120, scene.size().height - 200); });
const Sample many(
    "CScrollLayer, 40 cells", [](Scene& scene) { list(scene, 40, 120, scene.size().height - 200); });

const Sample pages("PageScrollLayer", [](Scene& scene) {
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    // Rows of 3 and pages of 6 make three pages of the 14 cells, with 6, 6 and 2. Three cells of
    // 190 take 570 of the 616 in width, two rows take 380 of the 400 in height.
    CScrollLayer::Params params{.x = 12, .y = 300, .width = 616, .height = 400, .rowSize = 3, .pageSize = 6};
    for (int i = 0; i < 14; i++)
        params.nodes.push_back(cell(i + 1, {190, 190}));
    scene.add<PageScrollLayer>(std::move(params));
});

}
