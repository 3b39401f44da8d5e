/*
 * Puts screens about fragments on the stage with fixed contents: two popups over the books, a list
 * of holders, and the outcome of ten tries. Each Sample pairs a name with a function that builds
 * its screen. The popup samples first prepare the scene below, either by running another sample
 * found by its name or through showHolders, and only then open the popup over it. No button gets a
 * handler here, so the windows are only for looking at.
 */
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_ui_ui.h"
#include "engine/Figure.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/IconSprite.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/duobao/duobao_debris_info.h"
#include "layouts/duobao/duobao_mianzhan_bg.h"
#include "layouts/duobao/duobao_qiangduo_bg.h"
#include "layouts/duobao/duobao_qiangduo_item.h"
#include "layouts/duobao/duobao_qiangduo_up_tab.h"
#include "layouts/huodong/huodong_rob_10_result.h"
#include "layouts/huodong/huodong_rob_10_result_item.h"

namespace {

using common::getLanguageString;

constexpr int fragment = 50173;

// The inner call looks up the word for the number first, since the outer text takes it as an
// argument. The fragment popup, the holders' bar and the successful ten tries all show this title.
std::string title()
{
    return getLanguageString("@Fragment", "夜雨刀法", getLanguageString("@ThreeTxt"));
}

// --- The shield and a fragment, over the books ---

struct Shield final : ShadeLayer {
    Shield()
    {
        Node& window = addFrame({520, 400});
        // The layout object is local and ends with the constructor, so the nodes that it fills
        // must belong to the window.
        DuobaoDuobaoMianzhanBgLayout it(window);
        it.itemIcon.refreshIcon({.id = 4015});
        showName(it.itemName, {.id = 4015});
        it.countLabel.setText("3");
        popUp(window);
    }
};

struct Fragment final : ShadeLayer {
    explicit Fragment(int have)
    {
        Node& window = addFrame({520, 400});
        DuobaoDuobaoDebrisInfoLayout it(window);
        it.itemIcon.refreshIcon({.type = ITEM_TYPE::waigong_suipian, .id = fragment});
        it.titleLabel.setText(title());
        it.titleLabel.setColor(ResMgr::getItemNameColor(fragment));
        it.descLabel.setText(table<data_item_item>()[fragment].describe);
        it.hintLabel.setText(table<data_ui_ui>()[3].content);
        // The count and the button exclude each other: with 0 held the count is hidden and the
        // button shown, with 2 it is the other way round.
        it.countNode.setVisible(have > 0);
        it.countLabel.setText(getLanguageString("@CurrentNumber", have));
        it.snatchBtn.setVisible(have == 0);
        popUp(window);
    }
};

const Sample shield("look: shield", [](Scene& scene) {
    Sample::all().at("look: snatching, four fragments")(scene);
    openPopup(std::make_unique<Shield>());
});
const Sample missing("look: fragment", [](Scene& scene) {
    Sample::all().at("look: snatching, four fragments")(scene);
    openPopup(std::make_unique<Fragment>(0));
});
const Sample held("look: fragment, held", [](Scene& scene) {
    Sample::all().at("look: snatching, four fragments")(scene);
    openPopup(std::make_unique<Fragment>(2));
});

// --- Whom it can be taken from ---

struct Holder {
    std::string_view name;
    int level, easy;
    bool player;
    std::vector<int64_t> heroes;
};
const std::vector<Holder> s_holders{{"沈青崖", 44, 4, true, {407, 105, 203}},
    {"听涛阁主夜归人", 41, 3, true, {301, 158}}, {"赶路的书生", 40, 2, false, {112, 452, 206}},
    {"卖伞人", 38, 1, false, {107, 401, 310}}, {"守门大叔", 36, 1, false, {110}}};

class HolderRow final : public Node {
public:
    // Each icon place is set to shown or hidden, so a row that is filled again keeps nothing of
    // the holder before. For the heroes {301, 158} places 0 and 1 are shown and any further ones
    // hidden; heroes beyond the last place are left out.
    void refresh(const Holder& holder)
    {
        m_layout.nameLabel.setText(holder.name);
        m_layout.lvLabel.setText("LV." + std::to_string(holder.level));
        // The number becomes part of the picture's name, 4 giving db_probability_4.png, so a new
        // value needs a picture to go with it.
        m_layout.chance.setPicture("db_probability_" + std::to_string(holder.easy) + ".png");
        for (size_t i = 0; i < m_layout.heroIcon.size(); i++) {
            m_layout.heroIcon[i]->setVisible(i < holder.heroes.size());
            if (i < holder.heroes.size())
                m_layout.heroIcon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = holder.heroes[i]});
        }
        // Ten tries are offered only against holders who are not players, here the last three of
        // the list.
        m_layout.tenBtn.setVisible(!holder.player);
    }

private:
    DuobaoDuobaoQiangduoItemLayout m_layout{*this};
};

struct Holders final : BaseScene {
    explicit Holders(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
    {
        m_bar.titleLabel.setText(title());
        m_layout.costLabel.setText("2");
        m_layout.enduranceLabel.setText("18/50");
        addRows<HolderRow>(m_layout.listView, int(s_holders.size()),
            [](HolderRow& row, int index) { row.refresh(s_holders[size_t(index)]); });
    }

private:
    // Members are built in the order of their declaration, so subTop() is called before content(),
    // and both before the constructor's body fills them.
    DuobaoDuobaoQiangduoUpTabLayout m_bar{subTop()};
    DuobaoDuobaoQiangduoBgLayout m_layout{content()};
};

void showHolders()
{
    Game& game = SampleGame::get();
    // Set before the scene is built, so that anything reading it during construction already finds
    // this value.
    game.player.m_battlepoint = 186520;
    Stage::get().replace(std::make_unique<Holders>(game));
}

const Sample holders("look: snatching from", [](Scene&) { showHolders(); });

// --- Ten tries at once ---

class TryRow final : public Node {
public:
    // Both tables have four entries and are read with index % 4, so longer lists start over: the
    // fifth row has index 4 and is titled like the first. In the list of four the last row, index
    // 3, is the one that brings the fragment.
    void refresh(int index)
    {
        static constexpr std::string_view s_numbers[]{"@OneTxt", "@TwoTxt", "@ThreeTxt", "@FourTxt"};
        static const RewardEntry s_things[]{{.id = 4012, .num = 2}, {.id = 4007}, {.id = 4407, .num = 3},
            {.type = ITEM_TYPE::waigong_suipian, .id = fragment}};
        m_layout.titleLabel.setText(
            getLanguageString("@DI") + getLanguageString(s_numbers[index % 4]) + getLanguageString("@Next"));
        // The silver differs from row to row, from +1240 at index 0 to +1420 at index 9.
        m_layout.silverNum.setText("+" + std::to_string(1240 + index * 20));
        m_layout.expNum.setText("+42");
        m_layout.enduranceNum.setText("-2");
        m_layout.item.refresh(s_things[index % 4]);
    }

private:
    HuodongHuodongRob10ResultItemLayout m_layout{*this};
};

struct TenTries final : ShadeLayer {
    // The flag chooses the heading and the length of the list together: on success the heading
    // says 4 and names the fragment above four rows, otherwise it says 10 above ten rows and the
    // name stays empty.
    explicit TenTries(bool got)
    {
        const Size screen = Stage::get().size();
        // As wide as the stage but never higher than 960, so on a taller stage some of the scene
        // below is left uncovered.
        Node& window = addFrame({screen.width, std::min(screen.height, 960.f)});
        HuodongHuodongRob10ResultLayout it(window);
        it.first[0]->setText(getLanguageString(got ? "@DI" : "@Deprive2"));
        it.first[1]->setText(got ? "4" : "10");
        it.first[2]->setText(
            getLanguageString(got ? "@Deprive" : "@CI") + (got ? "" : getLanguageString("@NoFragment")));
        it.first[3]->setText(got ? title() : "");
        it.first[3]->setColor(ResMgr::getItemNameColor(fragment));
        it.result[1]->setVisible(got);
        it.second[0]->setText(getLanguageString("@TotalDeprive"));
        it.second[1]->setText("4");
        it.second[2]->setText(getLanguageString("@DepriveEnd"));
        addRows<TryRow>(it.listView, got ? 4 : 10, [](TryRow& row, int index) { row.refresh(index); });
        popUp(window);
    }
};

const Sample ten("look: ten tries", [](Scene&) {
    // This replaces the whole scene, so it has to run before the popup is opened over it.
    showHolders();
    openPopup(std::make_unique<TenTries>(true));
});
const Sample tenInVain("look: ten tries in vain", [](Scene&) {
    showHolders();
    openPopup(std::make_unique<TenTries>(false));
});

}
