// The guilds of the server. Who has none applies to some of them or founds his own; members only look.
#include "data/data_config_union_config_union.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildList.h"
#include "game/Guild/GuildScene.h"
#include "game/OnTheWay.h"
#include "game/common.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"

#include "layouts/guild/guild_guildList_item.h"
#include "layouts/guild/guild_guildList_up_tab.h"
#include "layouts/guild/guild_list_bg.h"

namespace {

using common::getLanguageString;

// Shows guilds page by page and lets a player without one apply or take an application back. There
// are two ways in: showGuilds uses what the server has already sent, while the screen state for
// members asks for a first page itself. Rows draw from m_guilds by index and give only a guild's
// id back to the scene, so each change of that list is followed by a reset or reload of the table.
// While applications are pending, a refresher keeps asking, and compare works the answers in. The
// limits used throughout are row 1 of their table.
const data_config_union_config_union& limits()
{
    return table<data_config_union_config_union>()[1];
}

class GuildRow final : public Node {
public:
    explicit GuildRow(std::function<void(int guild)> apply)
    {
        // Both buttons do the same; whether it means applying or taking back is decided in the
        // scene by the guild's applied flag. The id is read at the tap, since the row may show
        // another guild by then.
        for (Button* button : {&m_layout.apply_btn, &m_layout.cancel_btn})
            button->onTap([this, apply] { apply(m_id); });
    }
    void refresh(const ListedGuild& guild, bool mayApply)
    {
        m_id = guild.id;
        // The same row may have offered more before, so both nodes are set here and in
        // refreshAsMore.
        m_layout.guild_node.show();
        m_layout.get_more_tag.hide();
        m_layout.rank_lbl.setFontSize(guild.rank < 10 ? 42.f : guild.rank < 100 ? 32.f : 26.f);
        m_layout.rank_lbl.setText(std::to_string(guild.rank));
        m_layout.name_lbl.setText(guild.name);
        m_layout.level_lbl.setText("LV." + std::to_string(guild.level));
        m_layout.leader_lbl.setText(guild.leader);
        m_layout.leaderLevel_lbl.setText("LV." + std::to_string(guild.leaderLevel));
        m_layout.num_lbl.setText(std::to_string(guild.members) + "/" + std::to_string(guild.room));
        m_layout.power_lbl.setText(std::to_string(guild.power));
        // A guild without a manifesto gets the standard text from the limits.
        m_layout.des_lbl.setText(getLanguageString("@GuildAnoncement") + ": "
            + (guild.manifesto.empty() ? limits().guild_note_msg : guild.manifesto));
        m_layout.apply_btn.setVisible(mayApply && !guild.applied);
        m_layout.cancel_btn.setVisible(mayApply && guild.applied);
    }
    void refreshAsMore()
    {
        m_layout.guild_node.hide();
        m_layout.get_more_tag.show();
    }

private:
    int m_id = 0;
    GuildGuildGuildListItemLayout m_layout{*this};
};

class GuildListScene final : public BaseScene {
public:
    // What both ways in hand over. The one for members leaves applications at 0, the other leaves
    // isMember false.
    struct First {
        std::vector<ListedGuild> guilds;
        int total = 0;
        bool isMember = false;
        int applications = 0;  // Guilds that the player waits for.
    };
    GuildListScene(Game& game, First first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .ownBottom = first.isMember})
        , m_isMember(first.isMember)
        , m_applications(first.applications)
        , m_list(addRows<GuildRow>(
              listPlace(), 0, [this](GuildRow& row, int index) { showRow(row, index); },
              [this] { return std::make_unique<GuildRow>([this](int guild) { apply(guild); }); }))
    {
        if (m_isMember)
            bottom().add<GuildBar>(game);
        m_tabs.tab_1.setSelected(true);
        m_tabs.create_btn.setVisible(!m_isMember);
        m_tabs.create_btn.onTap([this] { openFounding(m_game); });
        m_tabs.rank_btn.onTap([this] { openGuildRanking(m_game); });
        m_tabs.back_btn.onTap([this] {
            ChangeState(m_game, m_isMember ? GAME_STATE::STATE_GUILD : GAME_STATE::STATE_MAIN_MENU);
        });
        m_layout.search_btn.onTap([this] { search(); });
        m_list.tapped.connect(*this, [this](Node&, int index) {
            // The index just behind the last guild is the row that offers more; taps on guilds do
            // nothing here.
            if (index == int(m_guilds.size()))
                askMore();
        });
        game.server.onReply<GuildEntered>(*this, [this](const GuildEntered& now) { compare(now); });
        show({.list = std::move(first.guilds), .total = first.total});
        awaitAnswers();
    }

private:
    // Call it once only, as each call shortens the list again by the height of the search field.
    Node& listPlace()
    {
        m_layout.search_node.show();
        Node& place = m_layout.list_node;
        place.setSize(place.size().width, place.size().height - m_layout.search_node.size().height);
        return place;
    }
    void showRow(GuildRow& row, int index)
    {
        if (index < int(m_guilds.size()))
            row.refresh(m_guilds[size_t(index)], !m_isMember);
        else
            row.refreshAsMore();
    }
    void show(const GuildPage& page)
    {
        m_guilds = page.list;
        m_total = page.total;
        m_list.resetCellNum(rows(), false);
    }
    // Adds one row as long as the server has more than is loaded: 20 of 45 give 21 rows, 45 of 45
    // give 45.
    int rows() const { return int(m_guilds.size()) + (int(m_guilds.size()) < m_total); }

    void search()
    {
        enum : int { NoName = 2900009, NoneFound = 2900038 };
        const std::string name = common::trim(m_layout.searchBox.text());
        if (name.empty())
            return ResMgr::showErr(NoName);
        m_game.server.send(
            Guild::search{name, 0, limits().guild_return_num}, *this,
            [this, name](const GuildPage& found) {
                // Remembered only when the answer is there. If the search fails, the old guilds
                // stay and askMore still goes on with the name they belong to.
                m_searched = name;
                show(found);
                if (found.list.empty())
                    ResMgr::showErr(NoneFound);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void askMore()
    {
        m_game.server.send(
            Guild::search{m_searched, int(m_guilds.size()), limits().guild_return_num}, *this,
            [this](const GuildPage& more) {
                const int before = int(m_guilds.size());
                for (const ListedGuild& guild : more.list)  // One may have come down a place meanwhile.
                    if (!find(guild.id))
                        m_guilds.push_back(guild);
                // An empty page ends the list whatever total was named. With 44 loaded of 45,
                // because one came twice, the total becomes 44 and the row that offers more goes
                // away.
                m_total = more.list.empty() ? int(m_guilds.size()) : more.total;
                m_list.resetCellNum(rows());
                // Puts the last of the old guilds on top, so the new ones follow it: with 20
                // before, that is index 19.
                m_list.showFromTop(before - 1);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    // The pointer goes into m_guilds and holds only until that list changes. So the callbacks keep
    // the id and look it up again.
    ListedGuild* find(int id)
    {
        const auto guild = std::ranges::find(m_guilds, id, &ListedGuild::id);
        return guild == m_guilds.end() ? nullptr : &*guild;
    }
    void apply(int id)
    {
        enum : int { Full = 2900001, TooMany = 2900002, Sent = 2900036, TakenBack = 2900075 };
        const ListedGuild& guild = *find(id);
        const bool takesBack = guild.applied;
        // The two limits concern new applications only. With 3 allowed and 3 pending, a fourth is
        // refused, but taking one back still works.
        if (!takesBack && m_applications >= limits().apply_max_num)
            return ResMgr::showErr(TooMany);
        if (!takesBack && guild.members >= guild.room)
            return ResMgr::showErr(Full);
        m_game.server.send(
            Guild::apply{id, takesBack}, *this,
            [this, id, takesBack](const GuildDone& done) {
                if (done.success != 0)
                    return;
                // The count changes even if another search has removed the guild from the list,
                // since the application exists all the same.
                m_applications += takesBack ? -1 : 1;
                awaitAnswers();
                if (ListedGuild* guild = find(id))
                    guild->applied = !takesBack;
                m_list.reloadData();
                ResMgr::showErr(takesBack ? TakenBack : Sent);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    // To be called after each change of m_applications. Every answer leads through compare back to
    // here, so the asking goes on until nothing is pending.
    void awaitAnswers()
    {
        if (m_applications > 0)
            m_refresher.askIn(OTHERS_ACT);
    }
    // What is known anew: perhaps he is in one by now.
    void compare(const GuildEntered& now)
    {
        // Joining makes this list pointless for him, so the rest is skipped and the state changes
        // by way of whenHeStays.
        if (now.isMember && !m_isMember)
            return whenHeStays(
                m_game, *this, [this] { ChangeState(m_game, GAME_STATE::STATE_GUILD_MAINSCENE); });
        m_applications = now.applications;
        // Only guilds already shown are renewed and none are added, so the result of a search
        // stays as it is. An answer without a list changes just the count.
        for (const ListedGuild& listed : now.list.value_or(std::vector<ListedGuild>()))
            if (ListedGuild* guild = find(listed.id))
                *guild = listed;
        m_list.reloadData();
        awaitAnswers();
    }

    const bool m_isMember;
    std::vector<ListedGuild> m_guilds;
    int m_total = 0, m_applications = 0;
    Refresher& m_refresher{add<Refresher>(m_game, Guild::main())};
    std::string m_searched;  // More of the same come below.
    GuildGuildGuildListUpTabLayout m_tabs{subTop()};
    GuildGuildListBgLayout m_layout{content()};
    // Declared behind m_layout, because its initializer calls listPlace, which already uses that
    // layout.
    TableViewExt& m_list;
};

// For members: enterGuild comes first, then the first page, and only its answer builds the scene.
const StateScreen list(GAME_STATE::STATE_GUILD_GUILDLIST, [](StateChange& change) {
    enterGuild(change, [&change] {
        change.ask(Guild::search{"", 0, limits().guild_return_num}, [&change](const GuildPage& first) {
            change.show(std::make_unique<GuildListScene>(change.game,
                GuildListScene::First{.guilds = first.list, .total = first.total, .isMember = true}));
        });
    });
});

}

// Needs no request of its own, as the answer at entering already holds guilds, total and
// applications. A missing list is shown as an empty one.
void showGuilds(StateChange& change, const GuildEntered& entered)
{
    change.show(std::make_unique<GuildListScene>(change.game,
        GuildListScene::First{.guilds = entered.list.value_or(std::vector<ListedGuild>()),
            .total = entered.total,
            .applications = entered.applications}));
}
