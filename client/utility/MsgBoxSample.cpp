#include "engine/Sample.h"
#include "utility/MsgBox.h"
#include "utility/MsgBoxEx.h"
#include "utility/TipLabel.h"

namespace {

void ask(Scene& scene, MsgBox::Params params)
{
    scene.add<Image>("ui/jpg_bg/gamelogo.jpg").cover(scene.size());
    scene.add<MsgBox>(std::move(params));
}

const std::string s_long = "行囊已满，装不下这一战的收获。先去整理行囊、卖掉用不上的兵器，再来取走剩下的礼物"
                           "，还是花费 50 元宝开启五个道具背包格？";

const Sample box("MsgBox", [](Scene& scene) {
    ask(scene,
        {.content = "开启五个道具背包格？\n需要 50 元宝",
            .leftBtnName = "取消",
            .rightBtnName = "确定",
            .rightBtnFunc = [] { show_tip_label("元宝不足，请先充值"); },
            .showClose = true});
});

const Sample one("MsgBox, one answer", [](Scene& scene) { ask(scene, {.content = s_long}); });

const Sample three("MsgBox, three long answers", [](Scene& scene) {
    ask(scene,
        {.content = s_long,
            .leftBtnName = "先去整理行囊",
            .midBtnName = "扩充",
            .rightBtnName = "不再提醒我了",
            .showClose = true});
});

std::unique_ptr<Node> words(std::string_view text)
{
    return std::make_unique<Label>(text, textStyle("question"));
}

void askEx(Scene& scene, int rows)
{
    scene.add<Image>("ui/jpg_bg/gamelogo.jpg").cover(scene.size());
    MsgBoxEx::Params params{.showClose = true};
    for (int i = 0; i < rows; i++) {
        MsgBoxEx::Row row;
        row.push_back(words("花费"));
        row.push_back(std::make_unique<Image>("theme/gold.png"));
        row.push_back(words("50"));
        row.push_back(words("开启 5 个道具背包格？"));
        params.resTable.push_back(std::move(row));
    }
    scene.add<MsgBoxEx>(std::move(params));
}

const Sample price("MsgBoxEx", [](Scene& scene) { askEx(scene, 1); });
const Sample rows("MsgBoxEx, four rows", [](Scene& scene) { askEx(scene, 4); });

}
