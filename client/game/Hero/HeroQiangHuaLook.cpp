// A hero is taught by others, or raised by soul.
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/SampleGame.h"
#include "utility/Func.h"
#include "utility/Things.h"

#include "layouts/hero/hero_qianghua.h"

namespace {

// The amounts are literals, while the name, job and star come from the card table. The constructor
// fills the feeding page in full; showNobody and showSouls then change only what differs, so they
// are called on a finished screen.
struct HeroQiangHua : BaseScene {
    explicit HeroQiangHua(int tab)
        : BaseScene(SampleGame::get(), {.bgImage = "ui_common/common_bg.png"})
    {
        constexpr int id = 103, cls = 6;
        const data_card_card& card = ResMgr::getCardData(id);
        CtrlBtnGroupAsMenu(layout.tab, {}, tab);
        layout.image.setPicture(ResMgr::getLargeImage(ITEM_TYPE::xiake, id, cls));
        // The picture grows with the stage: a height of 500 gives (500 - 80) / 420 = 1. Below 332
        // the scale stays at 0.6, and above 668 it stays at 1.4.
        layout.image.setScale(std::clamp((layout.stage.size().height - 80) / 420, 0.6f, 1.4f));
        layout.jobIcon.setPicture(ResMgr::getJobImage(card.job));
        layout.heroName.setText(card.name);
        layout.heroName.setColor(ResMgr::getNameColor(card.star[cls]));
        layout.clsLabel.setText("+" + std::to_string(cls));
        layout.star.show(card.star[cls]);
        layout.orLvNum.setText("38");
        layout.lvNum.setText("41");
        layout.expAfter.setPart(1);
        // The bar is set by hand to agree with the text below it: 4620 / 12800 is about 0.36.
        layout.expNow.setPart(0.36f);
        layout.expNum.setText("4620/12800");
        const char* const base[]{"12480", "3210", "1840", "1560"};
        const char* const add[]{"+225", "+45", "+15", "+15"};
        for (size_t i = 0; i < 4; i++) {
            layout.baseState[i]->setText(base[i]);
            layout.addState[i]->setText(add[i]);
        }
        layout.exp_label.setText("36480");
        layout.cost_label.setText("36480");
        const int food[]{601, 603, 702, 801};
        for (size_t i = 0; i < 4; i++) {
            layout.iconSprite[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = food[i]});
            layout.iconSprite[i]->show();
        }
    }
    // Takes back what the constructor showed for the four fed heroes: their icons, the gains, the
    // price and the bar of what is to come. The hero's own level, experience and base values stay.
    void showNobody()
    {
        layout.lvUp.hide();
        layout.expAfter.setPart(0);
        layout.exp_label.setText("0");
        layout.cost_label.setText("0");
        for (Icon* icon : layout.iconSprite)
            icon->hide();
        for (Label* gain : layout.addState)
            gain->hide();
    }
    void showSouls()
    {
        // A page and its buttons are separate nodes, so both pairs are switched here; changing one
        // alone would leave the buttons of feeding under the page of souls.
        layout.qianghuaPage.hide();
        layout.xiahunPage.show();
        layout.qianghua_btn_node.hide();
        layout.xiahun_btn_node.show();
        layout.lvNum.setText("39");
        layout.hunHeld.setText("12860");
        layout.hunNeeded.setText("/820");
    }

private:
    HeroHeroQianghuaLayout layout{content()};
};

const Sample feeding(
    "look: HeroQiangHua", [](Scene&) { Stage::get().replace(std::make_unique<HeroQiangHua>(0)); });
const Sample nobody("look: HeroQiangHua nobody", [](Scene&) {
    // Kept in a local first, because showNobody must run before the stage takes ownership.
    auto screen = std::make_unique<HeroQiangHua>(0);
    screen->showNobody();
    Stage::get().replace(std::move(screen));
});
const Sample souls("look: HeroQiangHua souls", [](Scene&) {
    auto screen = std::make_unique<HeroQiangHua>(1);
    screen->showSouls();
    Stage::get().replace(std::move(screen));
});

}
