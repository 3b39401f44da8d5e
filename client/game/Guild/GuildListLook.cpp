// The guilds one can join, how one is founded, and their ranking.
#include "game/Guild/GuildLook.h"

#include "layouts/guild/guild_create_guild_msgBox.h"
#include "layouts/guild/guild_guildList_item.h"
#include "layouts/guild/guild_guildList_up_tab.h"
#include "layouts/guild/guild_list_bg.h"
#include "layouts/guild/guild_rank_item.h"
#include "layouts/guild/guild_rank_layer.h"

namespace {

// Shows the guild list, the founding popup and the ranking with made-up guilds from one constant
// table. A sample calls showList, which puts a ListLook on the stage, and the table there draws
// its rows by index. The member flag passes from showList through the scene into each row and
// decides about the bottom frame and the buttons for founding and applying. The popup samples call
// showList first to have something to lie over.
struct Guild {
    std::string name, leader, about;
    int level = 1, leaderLevel = 1, members = 0, room = 0, power = 0, rank = 0;
    bool applied = false;
};
// The entries are chosen for their edge cases: ranks of one, two and three digits, a full guild, a
// very long leader's name and announcement, and one guild already applied to. Where the last value
// is left out, applied stays false.
const std::vector<Guild> guilds{
    {"听涛阁", "沈青崖", "潮来潮去，灯火不灭，同舟的人都进来", 12, 68, 60, 60, 8203440, 1},
    {"长河镖局", "江晚照", "有镖同押，有酒同喝", 9, 61, 48, 55, 5120880, 2, true},
    {"青云帮", "顾长河", "欢迎大家一起建造帮派", 5, 58, 32, 40, 1203440, 3},
    {"四海一家亲", "一蓑烟雨任平生不见旧渡口", "每晚八点青龙堂，风雨无阻，新人老人都带着走，来了就是一家", 4,
        52, 21, 35, 986400, 12},
    {"晚灯", "何不归", "欢迎大家一起建造帮派", 2, 40, 6, 25, 186520, 128}};

// More digits get a smaller font: rank 3 is written at 42, rank 12 at 32 and rank 128 at 26.
void showRank(Label& label, int rank)
{
    label.setFontSize(rank < 10 ? 42.f : rank < 100 ? 32.f : 26.f);
    label.setText(std::to_string(rank));
}

struct GuildRow final : Node {
    // A null guild stands for the row that offers more, so it has to return before the first use
    // of the pointer.
    void refresh(const Guild* guild, bool member)
    {
        m_layout.guild_node.setVisible(guild);
        m_layout.get_more_tag.setVisible(!guild);
        if (!guild)
            return;
        showRank(m_layout.rank_lbl, guild->rank);
        m_layout.name_lbl.setText(guild->name);
        m_layout.level_lbl.setText("LV." + std::to_string(guild->level));
        // Drops the size left by an earlier name before the new text is set and fitted to 240.
        m_layout.leader_lbl.setSize({});
        m_layout.leader_lbl.setText(guild->leader);
        fit(m_layout.leader_lbl, 240);
        m_layout.leaderLevel_lbl.setText("LV." + std::to_string(guild->leaderLevel));
        m_layout.num_lbl.setText(std::to_string(guild->members) + "/" + std::to_string(guild->room));
        m_layout.des_lbl.setText(getLanguageString("@GuildAnoncement") + ": " + guild->about);
        m_layout.power_lbl.setText(std::to_string(guild->power));
        // A member sees neither button; for others the applied flag picks exactly one.
        m_layout.apply_btn.setVisible(!member && !guild->applied);
        m_layout.cancel_btn.setVisible(!member && guild->applied);
    }
    GuildGuildGuildListItemLayout m_layout{*this};
};

struct ListLook final : GuildLook {
    explicit ListLook(bool member)
        : GuildLook({.bottom = member ? "guild/guild_bottom_frame" : "public/bottom_frame"})
    {
        tabs.tab_1.setSelected(true);
        tabs.create_btn.setVisible(!member);
        layout.search_node.show();
        Node& list = layout.list_node;
        // The search field takes its height from the list: 800 with a field of 70 leaves 730. This
        // comes before the rows are added.
        list.setSize(list.size().width, list.size().height - layout.search_node.size().height);
        // There is one row more than guilds. With five guilds the indices 0 to 4 pass a guild and
        // index 5 passes null. The pointers stay good because the table is constant and lives as
        // long as the program.
        addRows<GuildRow>(list, int(guilds.size()) + 1, [member](GuildRow& row, int index) {
            row.refresh(size_t(index) < guilds.size() ? &guilds[size_t(index)] : nullptr, member);
        });
    }
    GuildGuildGuildListUpTabLayout tabs{subTop};
    // content() measures subTop, so the tabs that are built on it have to be declared before this.
    GuildGuildListBgLayout layout{content()};
};

void showList(bool member = false)
{
    Stage::get().replace(std::make_unique<ListLook>(member));
}

const Sample list("look: guild list", [](Scene&) { showList(); });
const Sample others("look: guild list of a member", [](Scene&) { showList(true); });

const Sample create("look: guild founded", [](Scene&) {
    showList();
    auto popup = std::make_unique<PopupLook<GuildGuildCreateGuildMsgBoxLayout>>(Size{520, 330});
    popup->layout.cost_lbl.setText("500");
    openPopup(std::move(popup));
});

struct RankRow final : Node {
    void refresh(const Guild& guild, int place)
    {
        // The first three places have pictures of their own and all later ones share the fourth:
        // place 2 takes "2.png", place 12 takes "4.png". Only from place 4 on is the number
        // written as well.
        const std::string look = std::to_string(std::min(place, 4)) + ".png";
        m_layout.itemBg.setPicture("guild_cbg_itemBg_" + look);
        m_layout.topBg.setPicture("guild_cbg_itemTopBg_" + look);
        m_layout.topLvBg.setPicture("guild_cbg_itemTopLvBg_" + look);
        m_layout.markBg.setPicture("guild_cbg_markBg_" + look);
        m_layout.rank_lbl.setText(place < 4 ? "" : std::to_string(place));
        m_layout.name_lbl.setText(guild.name);
        m_layout.level_lbl.setText("LV." + std::to_string(guild.level));
        m_layout.leader_lbl.setSize({});
        m_layout.leader_lbl.setText(guild.leader);
        fit(m_layout.leader_lbl, 170);
        m_layout.leaderLevel_lbl.setText("LV." + std::to_string(guild.leaderLevel));
        m_layout.power_lbl.setText(std::to_string(guild.power));
    }
    GuildGuildRankItemLayout m_layout{*this};
};

const Sample ranking("look: guild ranking", [](Scene& scene) {
    // Measured before showList replaces the scene on the stage, after which this reference should
    // not be relied on.
    const float height = scene.size().height - 130;
    showList(true);
    auto popup = std::make_unique<PopupLook<GuildGuildRankLayerLayout>>(Size{616, height});
    popup->layout.myRank_lbl.setText("3");
    popup->layout.myPower_lbl.setText("1203440");
    // Twelve rows are made from five guilds by starting over: index 7 shows the guild at 2 on
    // place 8. The place comes from the index, not from the guild's own rank.
    addRows<RankRow>(popup->layout.list_node, 12,
        [](RankRow& row, int index) { row.refresh(guilds[size_t(index) % guilds.size()], index + 1); });
    openPopup(std::move(popup));
});

}
