// The hero list with heroes of a player at level 42: at home, on its second tab, and selling.
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/SellFrame.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/hero/hero_list_bg.h"
#include "layouts/hero/hero_list_item.h"
#include "layouts/hero/hero_soul_item.h"
#include "layouts/hero/hero_up_tab.h"

namespace {

// What a row shows of a hero. All but the card and the level have defaults, so the samples name
// only what stands out.
struct Hero {
    int resId, level, cls = 0;
    bool inForm = false, locked = false, fate = false, inUse = false, chosen = false;
};
// Between them the rows show the marks alone and together: one in the formation, one also locked,
// one with fate only, and one of class 9 that is locked, fated and in use. The last two are plain,
// at class 0, and so have no class label.
const std::vector<Hero> heroes{{1, 42, 6, true}, {103, 42, 4, true, true}, {102, 38, 2, false, false, true},
    {112, 31, 9, false, true, true, true}, {403, 25, 1}, {601, 8}, {702, 1}};
// The heroes on sale. Three are chosen, which must agree with the number set by hand in
// showSale().
const std::vector<Hero> spare{{.resId = 403, .level = 12}, {.resId = 405, .level = 1, .chosen = true},
    {.resId = 601, .level = 8}, {.resId = 603, .level = 1, .chosen = true},
    {.resId = 702, .level = 3, .chosen = true}, {.resId = 801, .level = 1}};

const std::string player = "燕归来";

// Narrows a name only if it is wider than the room; shorter ones keep their natural size.
void fit(Label& name, float room)  // The player's own name may have twelve letters.
{
    if (name.size().width > room)
        name.setSize(room, name.size().height);
}

// Uses the layout of the real row but takes its values from the samples above, and wires no
// buttons.
class HeroRow final : public Node {
public:
    void refresh(const Hero& hero, bool sells)
    {
        const data_card_card& card = ResMgr::getCardData(hero.resId);
        // The star is read from the card by class, as there is no hero record here to hold it.
        const int star = card.star[size_t(hero.cls)];
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = hero.resId, .cls = hero.cls});
        m_layout.jobIcon.setPicture(ResMgr::getJobImage(card.job));
        // Cards 1 and 2 stand for the player himself and bear his name. The same bound decides
        // below who gets a button for enhancing.
        m_layout.heroName.setText(hero.resId <= 2 ? player : card.name);
        m_layout.heroName.setColor(ResMgr::getNameColor(star));
        // Has to follow setText(), since it measures the text just set.
        fit(m_layout.heroName, 250);
        m_layout.clsLabel.setText(hero.cls ? "+" + std::to_string(hero.cls) : "");
        m_layout.lvLabel.setText("LV." + std::to_string(hero.level));
        m_layout.quality.setText(
            common::getLanguageString("@Quolity") + std::to_string(card.arr_zizhi[size_t(hero.cls)]));
        m_layout.star.show(star);
        m_layout.inForm.setVisible(hero.inForm);
        m_layout.locked.setVisible(hero.locked);
        m_layout.inUse.setVisible(hero.inUse);
        m_layout.fate.setVisible(hero.fate);
        m_layout.raise.setVisible(!sells);
        m_layout.qianghuaBtn.setVisible(hero.resId > 2);
        m_layout.jinjieBtn.setVisible(card.advance);
        // Price and choice are filled in for every row, but the part for the sale appears only
        // while selling.
        m_layout.sale.setVisible(sells);
        m_layout.price.setText(std::to_string(card.price));
        m_layout.selectBtn.setSelected(hero.chosen);
    }

private:
    HeroHeroListItemLayout m_layout{*this};
};

class SoulRow final : public Node {
public:
    void refresh(int hero, int owned)
    {
        // The soul item has the same id as the hero card, so one number finds both name and icon.
        const data_item_item& soul = table<data_item_item>()[hero];
        const int needed = 30;
        // Exactly 30 is enough, while 29 still leads to the search button. Each of the two states
        // shows its own mark and button.
        const bool enough = owned >= needed;
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::canhun, .id = hero});
        m_layout.nameLabel.setText(soul.name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(soul.quality));
        m_layout.star.show(soul.quality);
        m_layout.curNum.setText(std::to_string(owned));
        m_layout.curNum.setColor(textStyle(enough ? "good" : "accent").color);
        m_layout.maxNum.setText("/" + std::to_string(needed));
        m_layout.notDone.setVisible(!enough);
        m_layout.done.setVisible(enough);
        m_layout.findBtn.setVisible(!enough);
        m_layout.hechengBtn.setVisible(enough);
    }

private:
    HeroHeroSoulItemLayout m_layout{*this};
};

// Builds the screen for the heroes at home. The sale is chosen on construction because BaseScene
// has to know at once whether the screen brings its own bottom; the souls are shown by a later
// call.
struct HeroList : BaseScene {
    HeroList(Game& game, bool sells = false)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .ownBottom = sells})
    {
        // Set on the game that was passed in, so it outlasts this screen.
        game.player.m_level = 42;
        CtrlBtnGroupAsMenu(m_tabs.tab);
        m_tabs.tip.show();
        m_layout.heroNum.setText("28");
        m_layout.maxNum.setText("/80");
        addRows<HeroRow>(m_layout.heroList, int(heroes.size()),
            [](HeroRow& row, int index) { row.refresh(heroes[size_t(index)], false); });
        if (sells)
            showSale();
    }
    // Turns a finished screen to its second tab: index 1 marks the tab, and the page of heroes
    // makes room for the souls.
    void showSouls()
    {
        CtrlBtnGroupAsMenu(m_tabs.tab, {}, 1);
        m_layout.heroPage.hide();
        m_layout.soulList.show();
        // Card and number owned. The numbers lie on both sides of the 30 needed: 30 just suffices,
        // 46 is more, and 29 is one short.
        const std::vector<std::pair<int, int>> souls{
            {104, 30}, {152, 46}, {108, 12}, {204, 7}, {405, 29}, {602, 1}, {701, 3}};
        // The souls are captured by value because rows may be filled after this method has
        // returned. The heroes above need no capture, being constants of the file.
        addRows<SoulRow>(m_layout.soulList, int(souls.size()), [souls](SoulRow& row, int index) {
            row.refresh(souls[size_t(index)].first, souls[size_t(index)].second);
        });
    }

private:
    // Swaps the tabs for the title of the sale and the heroes at home for the spare ones.
    void showSale()
    {
        m_tabs.tabs.hide();
        m_tabs.sale.show();
        m_layout.heroPage.hide();
        m_layout.saleList.show();
        addRows<HeroRow>(m_layout.saleList, int(spare.size()),
            [](HeroRow& row, int index) { row.refresh(spare[size_t(index)], true); });
        auto& bar = bottom().add<SellFrame>(
            {.leftTitle = "@Selected", .rightTitle = "@TotalSell", .icon = "theme/silver.png"});
        // Both numbers are fixed and not summed up from the rows, so they need changing by hand
        // along with the list.
        bar.setLeftNum(3);
        bar.setRightNum(4160);
    }

    // Both layouts are built after BaseScene and before the constructor's body, which already uses
    // them.
    HeroHeroUpTabLayout m_tabs{subTop()};
    HeroHeroListBgLayout m_layout{content()};
};

const Sample list(
    "look: HeroList", [](Scene&) { Stage::get().replace(std::make_unique<HeroList>(SampleGame::get())); });
// The tab is turned before the screen is put on the stage.
const Sample souls("look: HeroList souls", [](Scene&) {
    auto screen = std::make_unique<HeroList>(SampleGame::get());
    screen->showSouls();
    Stage::get().replace(std::move(screen));
});
const Sample sale("look: HeroList sale",
    [](Scene&) { Stage::get().replace(std::make_unique<HeroList>(SampleGame::get(), true)); });

}
