/*
 * Puts both kinds of question box on a scene for looking at, each over the same background
 * picture. ask() shows a MsgBox from its parameters, and askEx() shows a MsgBoxEx from rows of
 * nodes. The samples range from a short question to long words that strain the layout.
 */
#include "engine/Sample.h"
#include "utility/MsgBox.h"
#include "utility/MsgBoxEx.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"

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

// Only the content is given, so this shows what the box does when no button is named.
const Sample alone("MsgBox, one answer", [](Scene& scene) { ask(scene, {.content = s_long}); });

// Long content together with three named buttons, two of them with long names, is the tightest
// case for the width.
const Sample three("MsgBox, three long answers", [](Scene& scene) {
    ask(scene,
        {.content = s_long,
            .leftBtnName = "先去整理行囊",
            .midBtnName = "扩充",
            .rightBtnName = "不再提醒我了",
            .showClose = true});
});

void askEx(Scene& scene, std::vector<MsgBoxEx::Row> rows)
{
    scene.add<Image>("ui/jpg_bg/gamelogo.jpg").cover(scene.size());
    scene.add<MsgBoxEx>(MsgBoxEx::Params{.resTable = std::move(rows), .showClose = true});
}

const Sample one("MsgBoxEx", [](Scene& scene) {
    // The inner rowOf joins nodes into one row, the outer one collects rows into the table, so
    // even a single row needs both.
    askEx(scene,
        rowOf(rowOf(words("花费"), picture("theme/gold.png"), words("50"), words("开启 5 个道具背包格？"))));
});

const Sample four("MsgBoxEx, four rows", [](Scene& scene) {
    askEx(scene,
        rowOf(rowOf(words("@IsCost"), words("50元宝", "accent"), words("@BuyOne")),
            rowOf(words("五毒岭", "accent"), words("@AttackNumber")),
            rowOf(words("@AlreadyBuy"), words("1", "good"), words("@Next")),
            rowOf(words("@YouAre"), vipBadge(6), words("@UserBuy"), words("3", "good"), words("@Next"))));
});

}
