// The player's people: friends, strangers, gifts, requests, and those he doesn't want to hear.
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/friend/friend_apply_box.h"
#include "layouts/friend/friend_apply_cell.h"
#include "layouts/friend/friend_cell.h"
#include "layouts/friend/friend_list_bg.h"
#include "layouts/friend/friend_manage_box.h"
#include "layouts/friend/friend_up_tab.h"

namespace {

enum Tab { Friends, Meet, Gifts, Requests, Black };

struct Person {
    std::string name;
    int hero, cls, level;
    int64_t power;
    int charm, daysAway;  // -1: here.
    std::string words;
};
const std::vector<Person> s_people{{"叶红绫", 102, 3, 44, 201300, 1280, -1, "渡口见过你，交个朋友吧。"},
    {"沈青崖", 103, 5, 58, 386400, 5210, -1, "同在江湖，交个朋友吧。"},
    {"摆渡的老周头家的小满", 201, 1, 42, 186520, 640, -1,
        "上回在雪地里多谢你分我半个热包子，这份人情我一直记着，往后有事只管开口。"},
    {"顾长河", 301, 4, 51, 298700, 2025, 0, "一起去烛龙殿？"}, {"江晚照", 105, 2, 47, 243900, 980, 1, "你好"},
    {"聂无舟", 401, 0, 23, 48200, 12, 6, "同在江湖，交个朋友吧。"},
    {"听雨客", 108, 6, 60, 1264000, 9999, 31, "请教剑法。"}};

void showAway(Label& label, int days)
{
    using common::getLanguageString;
    label.setText(days < 0 ? getLanguageString("@OnTime")
                           : getLanguageString("@OffTime")
                + (days ? std::to_string(days) + getLanguageString("@OfflineForDays") : ""));
    label.setColor(textStyle(days < 0 ? "good" : "quiet").color);
}

template <class Layout> void showPerson(const Layout& layout, const Person& person)
{
    layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = person.hero, .cls = person.cls});
    layout.heroName.setText(person.name);
    layout.level.setText("LV." + std::to_string(person.level));
    layout.zhanli_num.setText(std::to_string(person.power));
}

struct Cell final : Node {
    void show(Tab tab, int index)
    {
        const Person& person = s_people[size_t(index)];
        showPerson(m_layout, person);
        m_layout.charm_num.setText(std::to_string(person.charm));
        showAway(m_layout.name_status, person.daysAway);
        m_layout.bubble_node.setVisible(tab == Friends && index == 0);
        for (size_t i = 0; i < m_layout.node_group.size(); i++)
            m_layout.node_group[i]->setVisible(i == size_t(tab));
        m_layout.send_naili.setVisible(index != 1);
        m_layout.send_ttf.setVisible(index == 1);
        m_layout.apply_btn.setVisible(index != 1 && index != 3);
        m_layout.apply_ttf.setVisible(index == 1);
        m_layout.add_ttf.setVisible(index == 3);
        if (tab == Gifts)
            m_layout.name_status.setText(
                index < 2 ? common::getLanguageString("@JinDay") : common::getLanguageString("@XDay", index));
    }
    FriendFriendCellLayout m_layout{*this};
};

struct Request final : Node {
    void show(const Person& person)
    {
        showPerson(m_layout, person);
        showAway(m_layout.name_status, person.daysAway);
        m_layout.desc_ttf.setText(person.words);
    }
    FriendFriendApplyCellLayout m_layout{*this};
};

struct Screen final : BaseScene {
    Screen(Game& game, Tab tab, int count)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        CtrlBtnGroupAsMenu({&m_tabs.tab1, &m_tabs.tab2, &m_tabs.tab3, &m_tabs.tab4, &m_tabs.tab5}, {}, tab);
        for (const auto& [badge, number] : {std::pair{0, "1"}, {2, "3"}, {3, "12"}}) {
            m_tabs.redBg[size_t(badge)]->show();
            m_tabs.num[size_t(badge)]->setText(number);
        }
        m_layout.curNum.setText("28");
        m_layout.maxNum.setText("/100");
        m_layout.rest_claim_time.setText("15");
        m_layout.requestNum.setText("12");
        m_layout.search[0]->setSelected(true);
        for (size_t i = 0; i < m_layout.strip.size(); i++)
            m_layout.strip[i]->setVisible(i == size_t(tab));
        m_layout.emptyLabel.setVisible(!count);
        if (tab == Black)
            m_layout.list_view.setSize(616, content().size().height - 10);
        if (tab == Requests)
            addRows<Request>(m_layout.list_view, count,
                [](Request& row, int index) { row.show(s_people[size_t(index)]); });
        else
            addRows<Cell>(m_layout.list_view, count, [tab](Cell& row, int index) { row.show(tab, index); });
    }
    FriendFriendUpTabLayout m_tabs{subTop()};
    FriendFriendListBgLayout m_layout{content()};
};

void open(Tab tab, int count = 7)
{
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    Stage::get().replace(std::make_unique<Screen>(game, tab, count));
}

struct FriendBox final : ShadeLayer {
    FriendBox()
    {
        showPerson(m_layout, s_people[0]);
        m_layout.charm_num.setText("1280");
        m_layout.pk_btn.setTitle(common::getLanguageString("@Qiecuo") + "(3)");
    }
    FriendFriendManageBoxLayout m_layout{addFrame({560, 344})};
};

struct ApplyBox final : ShadeLayer {
    ApplyBox() { m_layout.edit.setText(common::getLanguageString("@ContentTxt")); }
    FriendFriendApplyBoxLayout m_layout{addFrame({560, 280})};
};

const Sample friends("look: friends", [](Scene&) { open(Friends); });
const Sample meet("look: friends, search", [](Scene&) { open(Meet, 6); });
const Sample gifts("look: friends, gifts", [](Scene&) { open(Gifts, 3); });
const Sample requests("look: friends, requests", [](Scene&) { open(Requests); });
const Sample black("look: friends, black list", [](Scene&) { open(Black, 1); });
const Sample nobody("look: friends, nobody", [](Scene&) { open(Gifts, 0); });
const Sample box("look: friends, one of them", [](Scene&) {
    open(Friends);
    openPopup(std::make_unique<FriendBox>());
});
const Sample apply("look: friends, asking", [](Scene&) {
    open(Meet, 6);
    openPopup(std::make_unique<ApplyBox>());
});

}
