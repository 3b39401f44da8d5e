/*
 * Opens the question at three lengths: a short line, a price of nine digits, and a tip long enough
 * to try the wrapping. The scene is the owner, agreeing only shows a tip, and refusing just closes
 * the box.
 */
#include "data/Texts.h"
#include "engine/Image.h"
#include "engine/Sample.h"
#include "utility/CostTipMsgBox.h"
#include "utility/TipLabel.h"

static void ask(Scene& scene, int64_t cost, const std::string& tip)
{
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    CostTipMsgBox::open(cost, tip, scene, [] { show_tip_label("元宝不足，请先充值"); });
}

static const Sample box(
    "CostTipMsgBox", [](Scene& scene) { ask(scene, 50, common::getLanguageString("@OpenLocation", 5)); });
static const Sample longBox(
    "CostTipMsgBox, long", [](Scene& scene) { ask(scene, 999999999, "@ResetSuperSkillConfirm"); });
static const Sample longerBox("CostTipMsgBox, longer", [](Scene& scene) {
    ask(scene, 50, "把这一位侠客的全部神通重新来过，退还用掉的所有神通点，并保留他的等级？");
});
