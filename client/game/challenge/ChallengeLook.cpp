/*
 * Draws the challenge screens with fixed numbers and rows from the data tables, so that their look
 * can be judged without a server's answer. The samples at the end call openChallenges(), which
 * replaces the scene with a Challenges for one tab; two of them then lay a popup over it. Elites
 * and activities share BannerRow, which differs by the method that fills it, while the third tab
 * uses PortraitRow.
 */
#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_item_item.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "data/data_zhenshenfuben_zhenshenfuben.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/MsgBoxEx.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Words.h"

#include "layouts/challenge/challenge_bg.h"
#include "layouts/challenge/challenge_up_tab.h"
#include "layouts/challenge/challenge_zhenshen_item.h"
#include "layouts/challenge/jingying_fuben_infoBox.h"
#include "layouts/challenge/jingying_item.h"

namespace {

// Both kinds use the same layout. The private show() sets picture and frame, and the public
// methods hide or fill what differs.
class BannerRow final : public Node {
public:
    void showElite(const data_jingyingfuben_jingyingfuben& stage, bool open)
    {
        m_layout.indexLabel.hide();
        m_layout.timesNode.hide();
        m_layout.itemNode.hide();
        show("ui/ui_jingying_fb/" + stage.icon, open);
    }
    void showActivity(const data_huodongfuben_huodongfuben& dungeon, bool open, bool ticket)
    {
        // Passes true even for a closed dungeon, so picture and frame keep their colours; open
        // decides about the shade, the tries and the ticket instead.
        show("ui/ui_huodong_fb/" + dungeon.icon, true);
        m_layout.shade.setVisible(open);
        m_layout.indexLabel.setText(dungeon.index.value_or(""));
        m_layout.timesNode.setVisible(open);
        m_layout.restLabel.setText(common::getLanguageString("@ToDayNumber", 2));
        m_layout.plusBtn.setVisible(dungeon.isbuy);
        m_layout.itemNode.setVisible(open && ticket);
        // Name, icon and number are filled even when the node is hidden, which costs nothing in a
        // row that is merely looked at.
        const RewardEntry item{.id = 4029};
        m_layout.itemName.setText(item.shownName());
        m_layout.itemIcon.setPicture(ResMgr::getIconImage(item.type, item.id));
        m_layout.itemIcon.setSize(26, 26);
        m_layout.haveLabel.setText(common::getLanguageString("@ChallengeHave", 3));
    }

private:
    void show(const std::string& picture, bool open)
    {
        m_layout.picture.setPicture(picture + ".png");
        m_layout.picture.setGrey(!open);
        m_layout.picture.setTint(Color::hex(open ? 0xffffff : 0x8c8c8c));
        m_layout.frame.setPicture(
            open ? "ui/ui_huodong/ui_huodong_cover.png" : "ui/ui_huodong/ui_huodong_cover_gray.png");
        // Set after the picture, so that both frames end up at the same size.
        m_layout.frame.setSize(580, 190);
    }
    ChallengeJingyingItemLayout m_layout{*this};
};

// One list row holds two table rows, first and first + 1, so both ids must exist in the table.
class PortraitRow final : public Node {
public:
    void refresh(int first)
    {
        for (size_t i = 0; i < 2; i++) {
            const auto& row = table<data_zhenshenfuben_zhenshenfuben>()[first + int(i)];
            m_layout.name[i]->setText(row.name);
            // The ids up to 105 are shown without the layer. In the row that starts at 105 the
            // left half is free and the right half, 106, is covered.
            m_layout.layer[i]->setVisible(row.id > 105);
            const Size window = m_layout.portrait[i]->size();
            // The figure is placed from the middle of its window and moved by the offsets of its
            // table row: a window of 200 by 300 with cutX 10 and cutY -20 puts it at 110, 130.
            m_layout.hero[i]->setPicture("hero/large/" + row.icon + ".png");
            m_layout.hero[i]->setPosition(
                window.width / 2 + float(row.cutX), window.height / 2 + float(row.cutY));
        }
    }

private:
    ChallengeChallengeZhenshenItemLayout m_layout{*this};
};

struct Challenges final : BaseScene {
    Challenges(Game& game, int tab)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
    {
        // No handlers are given: the tab comes from the constructor's argument, and the one list
        // that belongs to it is built below.
        CtrlBtnGroupAsMenu({&m_tabs.tab1, &m_tabs.tab2, &m_tabs.tab3}, {}, tab);
        m_tabs.jingying_num.setText("3");
        m_tabs.huodong_num.setText("6");
        m_tabs.zhenshen_num.setText("2");
        m_tabs.today_rest_num.setText("3");
        m_tabs.today_rest_node.setVisible(tab == 0);
        m_layout.zhenShenNode.setVisible(tab == 2);
        m_layout.zhenshen_label[1]->setText("2");
        if (tab == 0)
            addRows<BannerRow>(m_layout.listView, 7, [](BannerRow& row, int index) {
                row.showElite(table<data_jingyingfuben_jingyingfuben>()[index + 1], index < 6);
            }).toTop();
        else if (tab == 1)
            addRows<BannerRow>(m_layout.listView, 6, [](BannerRow& row, int index) {
                // Open dungeons stand first, as in the game: indexes 0 to 3 show 1, 2, 4 and 6 as
                // open, then 3 and 5 as closed. Index 0 alone has a ticket.
                const int order[]{1, 2, 4, 6, 3, 5};
                row.showActivity(
                    table<data_huodongfuben_huodongfuben>()[order[index]], index < 4, index == 0);
            });
        else
            addRows<PortraitRow>(m_layout.zhenShenListView, 8,
                [](PortraitRow& row, int index) { row.refresh(101 + index * 2); });
    }

    ChallengeChallengeUpTabLayout m_tabs{subTop()};
    ChallengeChallengeBgLayout m_layout{content()};
};

// The player's numbers are set before the scene is made, so that it finds them when it is built.
void openChallenges(int tab)
{
    Game& game = SampleGame::get();
    game.player.m_battlepoint = 186520;
    game.player.m_strength = 86;
    game.player.m_energy = 24;
    Stage::get().replace(std::make_unique<Challenges>(game, tab));
}

class EliteBox final : public ShadeLayer {
public:
    explicit EliteBox(int id)
    {
        const auto& stage = table<data_jingyingfuben_jingyingfuben>()[id];
        // Rounds up to full rows of five: 5 icons give 1 row, 6 give 2, none gives 0. With 2 rows
        // the frame is 266 + 284 + 100 = 650 high.
        const int rows = (int(stage.arr_icon.size()) + 4) / 5;
        Node& window = addFrame({616, float(266 + rows * 142 + 100)});
        ChallengeJingyingFubenInfoBoxLayout layout(window);
        layout.fuben_title.setText(stage.name);
        layout.boss_icon.show(stage.boss, BossIcon::Gold);
        layout.label_silver.setText(std::to_string(stage.silver));
        layout.label_xiahun.setText(std::to_string(stage.xiahun));
        // Runs over the slots of the layout, not over the rewards: slots beyond arr_icon are
        // hidden and skipped before the index is used, and rewards beyond the slots aren't shown.
        for (size_t i = 0; i < layout.reward_icon.size(); i++) {
            const bool there = i < stage.arr_icon.size();
            layout.reward_icon[i]->setVisible(there);
            if (!there)
                continue;
            const int item = stage.arr_icon[i];
            // The stage lists bare item ids, so the type that RewardEntry also needs is looked up
            // in the item table.
            layout.reward_icon[i]->refresh(
                RewardEntry{.type = ITEM_TYPE(table<data_item_item>()[item].type), .id = item});
        }
        auto& light = layout.upper_node.add(
            ResMgr::createArma({.armaName = "jingyingguankajiemiantexiao", .isRetain = true}));
        light.setPosition(layout.upper_node.size().width / 2, 0);
        popUp(window);
    }
};

// The question as rows of differently styled words, with invented values: a price of 40, 2 tries
// bought, VIP level 6 and 3 tries allowed.
std::unique_ptr<MsgBoxEx> triesQuestion()
{
    return std::make_unique<MsgBoxEx>(MsgBoxEx::Params{
        .resTable = rowOf(rowOf(words("@IsCost"), words(common::getLanguageString("@Money", 40), "accent"),
                              words("@BuyOne")),
            rowOf(words("@Elite", "accent"), words("@AttackNumber")),
            rowOf(words("@AlreadyBuy"), words("2", "good"), words("@Next")),
            rowOf(words("@YouAre"), vipBadge(6), words("@UserBuy"), words("3", "good"), words("@Next")))});
}

const Sample elites("look: elites", [](Scene&) { openChallenges(0); });
const Sample activities("look: activities", [](Scene&) { openChallenges(1); });
const Sample trueBodies("look: true bodies", [](Scene&) { openChallenges(2); });
const Sample elite("look: elite", [](Scene&) {
    // The scene is replaced first, so that the popup comes to lie over the new one.
    openChallenges(0);
    openPopup(std::make_unique<EliteBox>(5));
});
const Sample tries("look: more tries for elites", [](Scene&) {
    openChallenges(0);
    openPopup(triesQuestion());
});

}
