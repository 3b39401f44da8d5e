/*
 * Fills a small popup from the entry handed in and gives its buttons their work: one asks the
 * player for friendship, one opens his line-up, one closes the box. openRankDetail is the way in,
 * and it hands the finished box over to the popup layer.
 */
#include "game/Arena/RankDetailBox.h"

#include "game/Friend/Friend.h"
#include "game/Game.h"
#include "game/form/form.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/rankList/rank_detail_box.h"

namespace {

class RankDetailBox final : public ShadeLayer {
public:
    RankDetailBox(Game& game, const RankListEntry& entry)
    {
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = entry.resId, .cls = entry.cls});
        m_layout.nameLabel.setText(entry.name);
        m_layout.levelLabel.setText(std::to_string(entry.level));
        m_layout.powerLabel.setText(std::to_string(entry.power));
        // Nobody can befriend himself, so the button is hidden when the entry is the player's own.
        m_layout.friendBtn.setVisible(!game.player.checkIsSelfByAcc(entry.account));
        // The account is copied into the handler, since entry is a mere reference and may be gone
        // by the time of the tap; game has to outlive the box.
        m_layout.friendBtn.onTap([&game, account = entry.account] { askFriendship(game, account); });
        m_layout.formBtn.onTap([&game, account = entry.account] { openLineUp(game, account); });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    // Has to stand before m_layout, which is built inside this frame.
    Node& m_frame{addFrame({500, 300})};
    RankListRankDetailBoxLayout m_layout{m_frame};
};

}

void openRankDetail(Game& game, const RankListEntry& entry)
{
    openPopup(std::make_unique<RankDetailBox>(game, entry));
}
