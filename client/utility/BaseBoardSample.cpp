/*
 * Shows the grounds over a common background: a band along the upper edge with a titled board and
 * its sheet, and a popup without a title.
 */
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "utility/BaseBoard.h"

namespace {

void room(Scene& scene)
{
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
}

const Sample board("BaseBoard", [](Scene& scene) {
    room(scene);
    HorizonListBg& band = scene.add<HorizonListBg>();
    band.setPosition(0, scene.size().height - band.size().height);
    BaseBoard& board = scene.add<BaseBoard>("选择要出售的侠客");
    // Leaves 30 free on either side, 40 below and 50 above for the title.
    InnerBoard& sheet = board.add<InnerBoard>(Size{board.size().width - 60, board.size().height - 90});
    sheet.setPosition(30, 40);
});

const Sample popup("BasePopUpLayer", [](Scene& scene) {
    room(scene);
    scene.add<BasePopUpLayer>(Size{scene.size().width * 0.7f, scene.size().height * 0.68f});
});

}
