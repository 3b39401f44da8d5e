// The strongest guilds, and where the player's own stands.
#include "data/Texts.h"
#include "game/Game.h"
#include "game/Guild/GuildList.h"
#include "game/Guild/RankGround.h"
#include "game/Refresher.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/guild/guild_rank_item.h"
#include "layouts/guild/guild_rank_layer.h"

namespace {

class RankRow final : public Node {
public:
    // RankGround gets references to the row's own widgets, is used for one call and then dropped.
    // The place counts from 1.
    void refresh(const ListedGuild& guild, int place)
    {
        RankGround{m_layout.itemBg, m_layout.topBg, m_layout.topLvBg, m_layout.markBg, m_layout.rank_lbl}
            .show(place);
        m_layout.name_lbl.setText(guild.name);
        m_layout.level_lbl.setText("LV." + std::to_string(guild.level));
        m_layout.leader_lbl.setText(guild.leader);
        m_layout.leaderLevel_lbl.setText("LV." + std::to_string(guild.leaderLevel));
        m_layout.power_lbl.setText(std::to_string(guild.power));
    }

private:
    GuildGuildRankItemLayout m_layout{*this};
};

class GuildRankLayer final : public ShadeLayer {
public:
    // The popup opens without rows. Its labels and list are filled only when the ranking arrives
    // and show() runs.
    explicit GuildRankLayer(Game& game)
    {
        m_layout.tag_close.onTap([this] { close(); });
        popUp(m_frame);
        add<Refresher>(game)
            .keep(Guild::rank(), [this](const GuildRanking& ranking) { show(ranking); })
            .ask();
    }

private:
    void show(const GuildRanking& ranking)
    {
        // The flag is inverted: 0 means that the player has a guild. With any other value both
        // labels show words in place of numbers.
        const bool hasGuild = ranking.hasNone == 0;
        m_layout.myRank_lbl.setText(
            hasGuild ? std::to_string(ranking.rank) : common::getLanguageString("@NoGuild"));
        m_layout.myPower_lbl.setText(
            hasGuild ? std::to_string(ranking.power) : common::getLanguageString("@NotHave"));
        // The list is copied because rows are filled from m_guilds by index, also after the reply
        // has gone. It must be replaced before the new row count is set, so that no index points
        // past its end.
        m_guilds = ranking.list;
        m_list.resetListByNumChange(int(m_guilds.size()));
        m_list.reloadData();
    }

    std::vector<ListedGuild> m_guilds;
    // The order of these members matters: the layout is built in the frame, and the rows are put
    // into the layout's list_node.
    Node& m_frame{addFrame({616, Stage::get().size().height - 130})};
    GuildGuildRankLayerLayout m_layout{m_frame};
    // The index counts from 0 and the place from 1, so m_guilds[0] is shown as place 1.
    TableViewExt& m_list = addRows<RankRow>(m_layout.list_node, 0,
        [this](RankRow& row, int index) { row.refresh(m_guilds[size_t(index)], index + 1); });
};

}

void openGuildRanking(Game& game)
{
    openPopup(std::make_unique<GuildRankLayer>(game));
}
