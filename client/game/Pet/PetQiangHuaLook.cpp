// A pet is fed with others, or learns.
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "data/data_petskill_petskill.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/Things.h"

#include "layouts/pet/pet_qianghua.h"

namespace {

// The screen for raising a pet, filled with fixed figures. The constructor fills the page for
// feeding; showSkills then turns the same screen into the one for learning.
struct PetQiangHua : BaseScene {
    explicit PetQiangHua(int tab)
        : BaseScene(SampleGame::get(), {.bgImage = "ui_common/common_bg.png"})
    {
        CtrlBtnGroupAsMenu(layout.tab, {}, tab);
        layout.image.show(ITEM_TYPE::chongwu, pet.id);
        // The picture shrinks on a low stage and is never enlarged. A stage node 330 high leaves
        // 216 of 270 and so gives a scale of 0.8.
        layout.image.setScale(std::min(1.f, (layout.stage.size().height - 114) / 270));
        layout.pet_name.setText(pet.name);
        layout.pet_name.setColor(ResMgr::getNameColor(pet.star));
        layout.clsLabel.setText("+2");
        layout.star.show(pet.star);
        layout.orLvNum.setText("36");
        layout.lvNum.setText("36");
        layout.lvUp.hide();
        // Both bars fit the numbers below: 4620 of 12800 is 0.36, and with the 4600 to be gained
        // it is 0.72.
        layout.expAfter.setPart(0.72f);
        layout.expNow.setPart(0.36f);
        layout.expNum.setText("4620/12800");
        const char* const base[]{"3979", "2091", "630", "630"};
        for (size_t i = 0; i < 4; i++) {
            layout.baseState[i]->setText(base[i]);
            layout.addState[i]->hide();
        }
        layout.exp_label.setText("4600");
        layout.cost_label.setText("4600");
        const int food[]{10010, 10009, 10007};
        for (size_t i = 0; i < 3; i++) {
            layout.iconSprite[i]->refreshIcon({.type = ITEM_TYPE::chongwu, .id = food[i]});
            layout.iconSprite[i]->show();
        }
    }
    // Swaps the three nodes for feeding with the three for learning. The tab is not touched, so
    // the caller has to build the screen with tab 1 for it to match.
    void showSkills()
    {
        layout.qianghuaPage_0.hide();
        layout.qianghuaPage_1.hide();
        layout.qianghua_btn_node.hide();
        layout.xiahunPage_0.show();
        layout.xiahunPage_1.show();
        layout.xiahun_btn_node.show();
        // Three skills are known, at the levels 5, 4 and 3. The kind shown must have at least
        // three in its table, because they are read without asking.
        for (size_t i = 0; i < 3; i++) {
            layout.skillIcon[i]->showSkill(pet.skills[i]);
            layout.skillIcon[i]->show();
            layout.skillNote[i]->setText("LV." + std::to_string(5 - i));
        }
        // The fourth place names the class that opens it in place of a level.
        layout.skillNote[3]->setText(common::getLanguageString("@SkillJinJieUnlock", 4));
        layout.skillChosen[0]->show();
        const auto& skill = table<data_petskill_petskill>()[pet.skills[0]];
        layout.skill_5.showSkill(skill.id);
        layout.skill_6.showSkill(skill.id);
        layout.skillLv.setText("LV.5");
        layout.nextLv.setText("LV.6");
        layout.reward_skill_name.setText(skill.name);
        layout.shuxing.setText(ResMgr::getNatureName(skill.type));
        // The base is the value at level 1, and each further level adds the same, so level 5 has
        // four additions. A base of 100 with 20 a level gives 180, and "+20" for the step to level
        // 6.
        layout.shuxingbase.setText(std::to_string(skill.base + 4 * skill.add));
        layout.shuxingadd.setText("+" + std::to_string(skill.add));
        layout.spendtype[0]->setText(common::getLanguageString("@SilverCoin"));
        layout.spendvalue[0]->setText("100500");
        layout.spendtype[1]->setText("训宠手札");
        layout.spendvalue[1]->setText("128/125");
    }

private:
    // Declared with its value, so it is there before the constructor's body reads it. It is a
    // reference into the table and not a copy.
    const data_pet_pet& pet = table<data_pet_pet>()[10001];
    PetPetQianghuaLayout layout{content()};
};

const Sample feeding(
    "look: PetQiangHua", [](Scene&) { Stage::get().replace(std::make_unique<PetQiangHua>(0)); });
const Sample skills("look: PetQiangHua skills", [](Scene&) {
    auto screen = std::make_unique<PetQiangHua>(1);
    // This has to happen before the move, after which the pointer is empty.
    screen->showSkills();
    Stage::get().replace(std::move(screen));
});

}
