// A strike in the guild's dungeon as it is watched, and what it has brought.
#include "game/Battle/Battle.h"
#include "game/Guild/GuildDungeon.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/guild/guild_fuben_result_layer.h"

namespace {

// Stands over the field and goes with it.
class StruckLayer final : public ShadeLayer {
public:
    StruckLayer(Game& game, const GuildStrike& strike)
    {
        // The damage and the rewards come from the strike alone; the layer asks nothing of the
        // server.
        m_layout.hurtLabel.setText(std::to_string(strike.damage));
        for (const RewardEntry& thing : rewardEntries(strike.rewards))
            m_layout.listView.add<RewardItem>(game, thing);
        // Both buttons go through back(), so putting the result away ends the battle instead of
        // only closing this layer.
        m_layout.confirmBtn.onTap([this] { back(); });
        m_layout.tag_close.onTap([this] { back(); });
        popUp(m_window);
    }

protected:
    void back() override { leaveBattle(); }

private:
    // Stands before m_layout because members are initialised in this order and the layout is built
    // into the frame.
    Node& m_window{addFrame({})};
    GuildGuildFubenResultLayerLayout m_layout{m_window};
};

}

void watchStrike(Game& game, const data_union_fuben_union_fuben& boss, const GuildStrike& strike)
{
    // The strike is already known, so ask ignores its number and hands the captured copy straight
    // to play.
    openBattle<GuildStrike>(game,
        {.kind = GUILD_FUBEN,
            .id = boss.id,
            .ask = [strike](int, auto play) { play(strike); },
            .ended
            = [&game](
                  const GuildStrike& fought) { openPopup(std::make_unique<StruckLayer>(game, fought)); }});
}
