/*
 * Puts the guild dungeon's screens on the stage with made-up values, for looking at their layouts
 * without a server. The dungeon itself replaces the scene; the boss, the result, the reward box,
 * the rules and the ranking are popups that over() opens on top of it. Bosses, rewards and long
 * texts come from the data tables by fixed ids, so those rows must exist. The popups keep no
 * layout, because they are filled once in their constructors, while the rows of lists keep theirs
 * to be filled again.
 */
#include "data/data_item_item.h"
#include "data/data_ui_ui.h"
#include "data/data_union_fuben_union_fuben.h"
#include "data/data_union_fubenui_union_fubenui.h"
#include "game/Guild/GuildLook.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"
#include "utility/richtext/richText.h"

#include "layouts/guild/guild_fuben_bg.h"
#include "layouts/guild/guild_fuben_dynamic_item.h"
#include "layouts/guild/guild_fuben_help_layer.h"
#include "layouts/guild/guild_fuben_info.h"
#include "layouts/guild/guild_fuben_item.h"
#include "layouts/guild/guild_fuben_rank_item.h"
#include "layouts/guild/guild_fuben_result_layer.h"
#include "layouts/guild/guild_fuben_reward_msgBox.h"
#include "layouts/guild/guild_fuben_top_item.h"
#include "layouts/guild/guild_fuben_up_tab.h"
#include "layouts/huodong/worldBoss_rank_layer.h"

namespace {

using Boss = data_union_fuben_union_fuben;

// A boss in the dungeon's list. One number decides the whole look, and refresh() sets each part
// for both outcomes, so nothing is left over when a row is used for another boss.
class BossRow final : public Node {
public:
    // 0: closed for all reasons, 1: alive, 2: felled and his box taken, 3: felled
    void refresh(const Boss& boss, int state)
    {
        m_layout.bossPic.setPicture("ui/ui_guild_fb/" + boss.icon + ".png");
        m_layout.bossPic.setGrey(state == 0);
        m_layout.bossPic.setTint(Color::hex(state == 0 ? 0x8c8c8c : 0xffffff));
        m_layout.hp_node.setVisible(state > 0);
        m_layout.open_node.setVisible(state == 0);
        m_layout.passed_icon.setVisible(state > 1);
        // The share fits the label below: 150486400 of 242200000 is about 0.62. A boss in another
        // state than 1 has an empty bar and a life of 0.
        m_layout.addBar.setPart(state == 1 ? 0.62f : 0);
        // The second part must be a std::string, because the choice in brackets yields a plain
        // character pointer and two of those can't be added.
        m_layout.blood_lbl.setText((state == 1 ? "150486400" : "0") + std::string("/242200000"));
        m_layout.preTxt.setText(boss.preTxt.value_or(""));
        m_layout.lvTxt.setText(boss.lvTxt);
        m_layout.battleTxt.setText(boss.battleTxt);
        // The picture numbers don't follow the states: state 3, a box still to be taken, has
        // picture 2, state 2, a box already taken, has picture 3, and the rest have picture 1.
        m_layout.reward_box.setPicture("guild_fuben_box_"
            + std::to_string(state == 3 ? 2
                    : state == 2        ? 3
                                        : 1)
            + ".png");
        m_layout.boxDot.setVisible(state == 3);
    }

private:
    GuildGuildFubenItemLayout m_layout{*this};
};

// The dungeon's map, with the chapter tabs in the top area and the bosses in the content area. The
// flag decides the bottom bar and whether the upgrade button shows.
struct Dungeon final : GuildLook {
    explicit Dungeon(bool leader)
        : GuildLook({.bottom = leader ? "guild/guild_bottom_frame" : "guild/guild_bottom_frame_normal"})
    {
        // Five tabs, 122 apart from x 0 to x 488, with the second drawn as selected.
        for (int chapter = 1; chapter <= 5; chapter++) {
            Node& cell = m_tabs.topListView.add<Node>();
            GuildGuildFubenTopItemLayout layout(cell);
            cell.setPosition(float(chapter - 1) * 122, 0);
            layout.tag_btn.setPicture((chapter == 2 ? "guild_fuben_select_" : "guild_fuben_unselect_")
                + std::to_string(chapter) + ".png");
        }
        m_layout.cur_level_lbl.setText("LV.4");
        m_layout.cur_coin_lbl.setText("186400");
        m_layout.cost_coin_lbl.setText("24000");
        m_layout.levelup_btn.setVisible(leader);
        m_layout.today_left_num.setText("2");
        // The index serves twice, as the state and for the boss, counted down from 1010. So row 0
        // is boss 1010 closed, row 1 is 1009 alive, row 2 is 1008 with its box taken and row 3 is
        // 1007 with its box waiting. Row 4, boss 1006, counts as passed too, with box picture 1
        // and no dot.
        addRows<BossRow>(m_layout.listView, 5,
            [](BossRow& row, int index) { row.refresh(table<Boss>()[1010 - index], index); });
    }

    GuildGuildFubenUpTabLayout m_tabs{subTop};
    GuildGuildFubenBgLayout m_layout{content()};
};

void openDungeon(bool leader = true)
{
    Stage::get().replace(std::make_unique<Dungeon>(leader));
}

// Joins the table's parallel lists into entries. The types must be at least as long as the ids,
// and so must the numbers unless they are empty, which stands for one of each thing.
std::vector<RewardEntry> drops(
    const std::vector<int>& ids, const std::vector<int>& types, const std::vector<int>& nums)
{
    std::vector<RewardEntry> entries;
    for (size_t i = 0; i < ids.size(); i++)
        entries.push_back({.type = ITEM_TYPE(types[i]), .id = ids[i], .num = nums.empty() ? 1 : nums[i]});
    return entries;
}

void showRewards(Node& row, const std::vector<RewardEntry>& entries)
{
    for (const RewardEntry& entry : entries)
        row.add<RewardItem>(SampleGame::get(), entry);
}

// A line of the fight log, made from a table text with two "%s" places for the name and for what
// was done.
class LogRow final : public Node {
public:
    void refresh(int kind, const std::string& name, const std::string& what)
    {
        // A copy, because the places are filled in the string itself and the table must keep its
        // text.
        std::string line = table<data_union_fubenui_union_fubenui>()[kind].content;
        // Each turn fills the first "%s" still left, so the name goes into the first and the other
        // value into the second. The text needs both: if one is missing, find() gives npos and
        // replace() throws.
        for (const std::string& value : {name, what})
            line.replace(line.find("%s"), 2, value);
        // The row may be filled again, and without this the new line would lie over the old.
        m_layout.content_tag.removeChildren();
        auto& text = m_layout.content_tag.add(getRichText(line, m_layout.content_tag.size().width));
        text.setPosition(0, 8);
    }

private:
    GuildGuildFubenDynamicItemLayout m_layout{*this};
};

// A boss seen closely, alive or felled. The flag switches the life bar, the dead mark and the two
// buttons, and turns the top line of the log into the killing blow.
class Info final : public ShadeLayer {
public:
    Info(int id, bool dead)
    {
        const Boss& boss = table<Boss>()[id];
        Node& window = addFrame({});
        GuildGuildFubenInfoLayout layout(window);
        layout.title_lbl.setText(boss.bossname);
        layout.tag_bossIcon.show(boss.bossicon, BossIcon::Gold);
        layout.addBar.setPart(dead ? 0 : 0.62f);
        layout.blood_lbl.setText(dead ? "0/242200000" : "150486400/242200000");
        layout.attack_lbl.setText("3");
        layout.hurt_lbl.setText("12864000");
        layout.dead_icon.setVisible(dead);
        layout.enterBtn.setVisible(!dead);
        layout.closeBtn.setVisible(dead);
        const char* members[]{
            "沈青崖", "江上渔火不眠", "燕归来", "叶红绫", "顾长河", "江晚照", "铁山", "苏小棠"};
        // The names and the boss are captured by value, so the rows can be filled after the
        // constructor has ended. The array holds eight names, which is why there are eight rows.
        addRows<LogRow>(layout.top_listView, 8, [members, dead, boss](LogRow& row, int index) {
            // For a felled boss the top row takes text 2 with the boss's name. Other rows take
            // text 1 with a damage falling by 986400 a row, so index 2 shows 12864000 - 1972800 =
            // 10891200.
            const bool kill = dead && index == 0;
            row.refresh(kill ? 2 : 1, members[index],
                kill ? boss.bossname : std::to_string(12864000 - index * 986400));
        });
        // No numbers are passed, so the drops are shown as one of each.
        layout.bottom_listView.add<RewardItemGroup>(SampleGame::get(), layout.bottom_listView.size())
            .refresh(drops(boss.dropIds, boss.dropTypes, {}));
        popUp(window);
    }
};

// The result after a fight: the damage done and what the player brought home.
class Result final : public ShadeLayer {
public:
    Result()
    {
        const Boss& boss = table<Boss>()[1008];
        Node& window = addFrame({});
        GuildGuildFubenResultLayerLayout layout(window);
        layout.hurtLabel.setText("12864000");
        std::vector<RewardEntry> things = drops(boss.dropIds, boss.dropTypes, boss.dropNums);
        // Cuts the list to three things. If the boss had fewer, default entries would fill it up.
        things.resize(3);
        showRewards(layout.listView, things);
        popUp(window);
    }
};

// The box for those who helped to slay the boss. The same rewards are shown whatever the claim's
// state, which goes to the button alone.
class Box final : public ShadeLayer {
public:
    explicit Box(Claim state)
    {
        const Boss& boss = table<Boss>()[1008];
        Node& window = addFrame({});
        GuildGuildFubenRewardMsgBoxLayout layout(window);
        layout.topMsg.setText(table<data_ui_ui>()[15].content);
        showRewards(layout.listView, drops(boss.rewardIds, boss.rewardTypes, boss.rewardNums));
        layout.rewardBtn.show(state);
        popUp(window);
    }
};

class Rules final : public ShadeLayer {
public:
    Rules()
    {
        Node& window = addFrame({});
        GuildGuildFubenHelpLayerLayout layout(window);
        layout.msgLabel.setText(table<data_ui_ui>()[10].content);
        // The text must be set first, as the height to scroll through is that of the filled label.
        layout.scrollView.setContentSize({layout.scrollView.size().width, layout.msgLabel.size().height});
        // The fade hints that there is more below, so it is hidden when the text fits: a text 900
        // high in a view of 700 shows it, one of 600 doesn't.
        layout.fade.setVisible(layout.msgLabel.size().height > layout.scrollView.size().height);
        popUp(window);
    }
};

// A place in the ranking, counted from 1. The rank also indexes the twelve names, so it must lie
// between 1 and 12.
class RankRow final : public Node {
public:
    void refresh(int rank)
    {
        const char* members[]{"沈青崖", "江上渔火不眠", "顾长河", "燕归来", "叶红绫", "江晚照", "铁山",
            "苏小棠", "白鹤翁", "阿苇", "了尘", "岳沉舟"};
        // The first three places have pictures of their own and the rest share the fourth: rank 2
        // gives "2", rank 9 gives "4".
        const std::string look = std::to_string(std::min(rank, 4));
        // Changes a picture but keeps the space the layout gave it: the size is read before the
        // new picture is set and put back after, so a picture of other dimensions doesn't shift
        // the row.
        const auto dress = [](Image& image, const std::string& picture) {
            const Size size = image.size();
            image.setPicture(picture);
            image.setSize(size);
        };
        dress(m_layout.itemBg, "guild_cbg_itemBg_" + look + ".png");
        dress(m_layout.nameBg, "guild_cbg_itemTopBg_" + look + ".png");
        dress(m_layout.lvBg, "guild_cbg_itemTopLvBg_" + look + ".png");
        dress(m_layout.rankMark, "guild_cbg_markBg_" + look + ".png");
        // The first three get an empty text, leaving the mark's picture to show the place.
        m_layout.rankLabel.setText(rank > 3 ? std::to_string(rank) : "");
        m_layout.nameLabel.setText(members[rank - 1]);
        m_layout.lvLabel.setText("LV." + std::to_string(64 - rank));
        // Falls with the rank, so the list looks sorted: rank 1 has 128640000 and rank 3 has
        // 42880000. A rank of 0 would divide by zero.
        m_layout.hurtLabel.setText(std::to_string(128640000 / rank));
        m_layout.numLabel.setText("12");
        m_layout.guildLabel.setText("[青云帮]");
    }

private:
    GuildGuildFubenRankItemLayout m_layout{*this};
};

class Ranking final : public ShadeLayer {
public:
    Ranking()
    {
        const Size screen = Stage::get().size();
        // As wide as the screen but at most 960 high: a screen of 1136 gives 960, one of 900 gives
        // 900.
        Node& window = addFrame({screen.width, std::min(screen.height, 960.f)});
        HuodongWorldBossRankLayerLayout layout(window);
        layout.msgLabel.setText(table<data_ui_ui>()[11].content);
        // List indexes start at 0 and ranks at 1.
        addRows<RankRow>(layout.listView, 12, [](RankRow& row, int index) { row.refresh(index + 1); });
        popUp(window);
    }
};

// Opens a popup of the given type over a fresh dungeon, seen as a leader. The dungeon goes first,
// because it replaces the scene the popup is to lie on. The parameters are passed on to the
// popup's constructor by value.
template <class Popup> void over(auto... params)
{
    openDungeon();
    openPopup(std::make_unique<Popup>(params...));
}

const Sample dungeon("look: guild dungeon", [](Scene&) { openDungeon(); });
const Sample member("look: guild dungeon, member", [](Scene&) { openDungeon(false); });
const Sample info("look: guild dungeon boss", [](Scene&) { over<Info>(1008, false); });
// Another boss than the one above, and felled, so the dead mark, the close button and the killing
// blow can be seen.
const Sample felled("look: guild dungeon boss, felled", [](Scene&) { over<Info>(1007, true); });
const Sample result("look: guild dungeon fought", [](Scene&) { over<Result>(); });
const Sample box("look: guild dungeon box", [](Scene&) { over<Box>(Claim::Ready); });
const Sample taken("look: guild dungeon box, taken", [](Scene&) { over<Box>(Claim::Taken); });
const Sample rules("look: guild dungeon rules", [](Scene&) { over<Rules>(); });
const Sample ranking("look: guild dungeon ranking", [](Scene&) { over<Ranking>(); });

}
