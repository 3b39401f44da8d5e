/*
 * Shows what one step of the elite ladder holds, its boss, silver and possible drops, and starts
 * the fight for it. The box is sized for its rows of icons before anything is put into it.
 */
#include "game/challenge/EliteBox.h"

#include "data/data_item_item.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "game/challenge/Fights.h"
#include "game/popups/ItemInformation.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TouchListener.h"

#include "layouts/challenge/jingying_fuben_infoBox.h"

namespace {

using Step = data_jingyingfuben_jingyingfuben;

class EliteBox final : public ShadeLayer {
public:
    EliteBox(Game& game, const Step& step)
        : m_window(addFrame(sizeOf(step)))
    {
        m_layout.fuben_title.setText(step.name);
        m_layout.boss_icon.show(step.boss, BossIcon::Gold);
        m_layout.label_silver.setText(std::to_string(step.silver));
        m_layout.label_xiahun.setText(std::to_string(step.xiahun));
        for (size_t i = 0; i < m_layout.reward_icon.size(); i++) {
            IconSprite& place = *m_layout.reward_icon[i];
            place.setVisible(i < step.arr_icon.size());
            if (!place.visible())
                continue;
            const int item = step.arr_icon[i];
            const RewardEntry drop{.type = ITEM_TYPE(table<data_item_item>()[item].type), .id = item};
            place.refresh(drop);
            // The drop is copied into the listener, as the local one is gone when the icon is
            // pressed.
            addPressListener(place, [&game, drop] { ItemInformation::open(game, drop); });
        }
        Node& flames = m_layout.upper_node;
        flames.add(ResMgr::createArma({.armaName = "jingyingguankajiemiantexiao", .isRetain = true}))
            .setPosition(flames.size().width / 2, 0);
        m_layout.backBtn.onTap([this] { close(); });
        m_layout.to_battle_btn.onTap([this, &game, id = step.id] {
            // Closed before the fight begins, so that the ladder and not this box is underneath
            // when the fight ends.
            close();
            climbElite(game, id);
        });
        popUp(m_window);
        after(0s, screenReady);
    }

private:
    // Static, because it is called while the members are still being initialised.
    static Size sizeOf(const Step& step)
    {
        constexpr int s_inRow = 5;
        // Rounds up to whole rows: 7 drops give (7 + 4) / 5 = 2 rows and a height of 366 + 284 =
        // 650. Without drops it stays at 366.
        const int rows = (int(step.arr_icon.size()) + s_inRow - 1) / s_inRow;
        return {616, float(366 + rows * 142)};
    }

    Node& m_window;
    // Built into m_window, which therefore has to be declared before it.
    ChallengeJingyingFubenInfoBoxLayout m_layout{m_window};
};

}

void openElite(Game& game, int step)
{
    openPopup(std::make_unique<EliteBox>(game, table<Step>()[step]));
}
