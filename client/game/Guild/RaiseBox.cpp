// Raises a building of the guild.
#include "game/Guild/GuildScene.h"
#include "rules/GuildRules.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"

#include "layouts/guild/guild_build_levelup_msgBox.h"

namespace {

using common::getLanguageString;

// Asks the player before a guild building is raised, then hands the go-ahead back to the caller.
// askToRaise turns away a building at its highest level and otherwise opens the box. There confirm
// checks the guild's funds first, then what GuildMgr says is lacking, and calls the callback when
// both pass. The box itself sends nothing.
class RaiseBox final : public ShadeLayer {
public:
    RaiseBox(Game& game, GUILD_BUILD_TYPE building, std::function<void()> raise)
        : m_guild(game.get<GuildMgr>())
        , m_building(building)
        , m_level(m_guild.level(building))
        , m_raise(std::move(raise))
    {
        m_layout.need_coin_lbl.setText(std::to_string(cost()));
        m_layout.msg_lbl.setText(
            getLanguageString(buildingName(building)) + getLanguageString("@Hint_Upgrade"));
        m_layout.level_lbl.setText(std::to_string(m_level + 1));
        m_layout.confirmBtn.onTap([this] { confirm(); });
        for (Button* refuse : {&m_layout.cancelBtn, &m_layout.tag_close})
            refuse->onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    // m_level is fixed at opening, so the price that confirm() checks is the price shown.
    int64_t cost() const { return GuildRules::cost(m_building, m_level); }
    void confirm()
    {
        if (m_guild.guild().funds < cost())
            return show_tip_label(
                getLanguageString("@GuildGoldNotEnough") + getLanguageString(buildingName(m_building)));
        if (const std::string lacking = m_guild.lacking(m_building); !lacking.empty())
            return show_tip_label(lacking);
        // Copied to the stack, so that nothing of the box is read after close().
        const auto raise = m_raise;
        close();
        raise();
    }

    const GuildMgr& m_guild;
    const GUILD_BUILD_TYPE m_building;
    const int m_level;  // That the player reads.
    const std::function<void()> m_raise;
    Node& m_frame{addFrame({520, 320})};
    GuildGuildBuildLevelupMsgBoxLayout m_layout{m_frame};
};

}

void askToRaise(Game& game, GUILD_BUILD_TYPE building, const Node& owner, std::function<void()> raise)
{
    constexpr int s_highest = 2900021;
    if (game.get<GuildMgr>().level(building) >= GuildRules::highest(building))
        return ResMgr::showErr(s_highest);
    // Bound to the owner's life, because raiseBuilding's callback holds the owner by reference.
    openPopup(std::make_unique<RaiseBox>(game, building, owner.life().bind(std::move(raise))));
}
