#include "engine/Sample.h"
#include "utility/MsgBox.h"
#include "utility/TipLabel.h"

static const Sample box("MsgBox", [](Scene& scene) {
    scene.add<Image>("ui/jpg_bg/gamelogo.jpg").cover(scene.size());
    scene.add<MsgBox>(MsgBox::Params{.content = "开启五个道具背包格？\n需要 50 元宝",
        .leftBtnName = "取消",
        .rightBtnName = "确定",
        .rightBtnFunc = [] { show_tip_label("元宝不足，请先充值"); },
        .showClose = true});
});
