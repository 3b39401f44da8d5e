// What each difficulty of an activity dungeon may drop.
#include "data/data_huodongfuben_huodongfuben.h"
#include "game/challenge/DungeonLayer.h"
#include "game/popups/ItemInformation.h"
#include "utility/IconSprite.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/challenge/challengeFuben_reward_item.h"
#include "layouts/challenge/challengeFuben_reward_layer.h"

namespace {

using Activity = data_huodongfuben_huodongfuben;

// One difficulty with up to five possible drops. The press listeners are added once and look up
// m_drops[i] at the moment of the press, so a row that is refreshed for another difficulty opens
// the right item without new listeners.
class DropRow final : public Node {
public:
    explicit DropRow(Game& game)
    {
        for (size_t i = 0; i < m_drops.size(); i++)
            addPressListener(
                *m_layout.icon[i], [this, i, &game] { ItemInformation::open(game, m_drops[i]); });
    }
    void refresh(const Activity& activity, size_t difficulty)
    {
        m_layout.titleLabel.setText(activity.arr_diff[difficulty]);
        const std::vector<int>&ids = activity.dropid[difficulty], &types = activity.droptype[difficulty];
        // ids and types belong together by index. With three ids, icons 0 to 2 are filled and 3
        // and 4 hidden; ids beyond the fifth have no icon.
        for (size_t i = 0; i < m_drops.size(); i++) {
            m_layout.icon[i]->setVisible(i < ids.size());
            if (i >= ids.size())
                continue;
            m_drops[i] = {.type = ITEM_TYPE(types[i]), .id = ids[i]};
            m_layout.icon[i]->refresh(m_drops[i]);
        }
    }

private:
    std::array<RewardEntry, 5> m_drops;
    ChallengeChallengeFubenRewardItemLayout m_layout{*this};
};

class DropsLayer final : public ShadeLayer {
public:
    DropsLayer(Game& game, const Activity& activity)
    {
        Node& window = addFrame({size().width, std::min(size().height, 960.f)});
        ChallengeChallengeFubenRewardLayerLayout layout(window);
        layout.closeBtn.onTap([this] { close(); });
        // The index counts from 0 and is used directly for the activity's arrays. The callback
        // keeps a reference to the activity, which therefore has to outlive this layer. Rows need
        // the game, hence the factory.
        addRows<DropRow>(
            layout.listView, activity.diff_cnt,
            [&activity](DropRow& row, int index) { row.refresh(activity, size_t(index)); },
            [&game] { return std::make_unique<DropRow>(game); });
        popUp(window);
    }
};

}

void openDrops(Game& game, int activity)
{
    openPopup(std::make_unique<DropsLayer>(game, table<Activity>()[activity]));
}
