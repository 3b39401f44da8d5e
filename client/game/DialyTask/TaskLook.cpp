// The missions: those of the day with their chests, and those of the road to growth.
#include "data/data_jifenjiangli_jifenjiangli.h"
#include "data/data_missiondefine_missiondefine.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/task/task_item.h"
#include "layouts/task/task_popup.h"

Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

using common::getLanguageString;

// Whole ten thousands, cut and not rounded: 9999 stays as it is, 18652 becomes 1 and 186520
// becomes 18, each with the text of "@Wan" behind it.
std::string shortNumber(int64_t number)
{
    return number < 10000 ? std::to_string(number)
                          : std::to_string(number / 10000) + getLanguageString("@Wan");
}

struct Row final : Node {
    // The status decides what stands at the end of the row. For a daily mission 1 shows the way
    // there and 3 the mark that it is complete; on the road 2 shows the claim button. Other pairs
    // leave all three hidden.
    void show(int id, int64_t done, int64_t goal, int status)
    {
        const auto& mission = table<data_missiondefine_missiondefine>()[id];
        const bool daily = mission.category == 1;
        const std::string quality = std::to_string(mission.quality.value_or(2));
        m_layout.iconBg.setPicture("icon_frame_bg_" + quality + ".png");
        m_layout.icon.setPicture("items/icon/" + mission.icon + ".png");
        m_layout.iconBoard.setPicture("icon_frame_board_" + quality + ".png");
        m_layout.nameLabel.setText(mission.name);
        m_layout.doneLabel.setText(shortNumber(done));
        m_layout.doneLabel.setColor(textStyle(done < goal ? "accent" : "good").color);
        m_layout.totalLabel.setText("/" + shortNumber(goal));
        m_layout.disLabel.setText(mission.description);
        m_layout.scoreNode.setVisible(daily);
        m_layout.scoreLabel.setText(std::to_string(mission.jifen));
        m_layout.rewardNode.setVisible(!daily);
        m_layout.goBtn.setVisible(daily && status == 1);
        m_layout.complete.setVisible(daily && status == 3);
        m_layout.rewardBtn.setVisible(!daily && status == 2);
        m_layout.rewardBtn.show(Claim::Ready);
        // The layout has a fixed number of places, and those without a reward are hidden. Types,
        // ids and numbers are read with the same index, so the three lists of a mission must be
        // equally long.
        for (size_t i = 0; i < m_layout.reward.size(); i++) {
            const bool there = i < mission.rewardIds.size();
            m_layout.reward[i]->setVisible(there);
            if (!there)
                continue;
            const RewardEntry thing{.type = ITEM_TYPE(mission.rewardTypes[i]), .id = mission.rewardIds[i]};
            // Ids up to 13 show the coin picture, those from 14 on their name instead.
            m_layout.coin[i]->setVisible(thing.id <= 13);
            m_layout.rewardName[i]->setVisible(thing.id > 13);
            showName(*m_layout.rewardName[i], thing);
            m_layout.rewardNum[i]->setText(std::to_string(mission.rewardNums[i]));
        }
    }
    TaskTaskItemLayout m_layout{*this};
};

struct Missions final : ShadeLayer {
    explicit Missions(bool daily)
    {
        // The bool serves as the index of the tab: 0 for the day, 1 for the road.
        CtrlBtnGroupAsMenu({&m_layout.tab1, &m_layout.tab2}, {}, !daily);
        for (Node* tip : m_layout.tip)
            tip->show();
        m_layout.scoreNode.setVisible(daily);
        m_layout.dailyList.setVisible(daily);
        m_layout.roadList.setVisible(!daily);
        if (daily)
            showDay();
        else
            addRows<Row>(m_layout.roadList, 7, [](Row& row, int index) {
                // The three arrays belong together by index, and the status has to agree with
                // them: the first three are reached, as 42 of 35, and the other four under way, as
                // 88 of 150.
                const int ids[]{107, 126, 137, 119, 108, 131, 116}, done[]{42, 18652, 61, 88, 36, 186520, 42},
                    goals[]{35, 10000, 60, 150, 40, 400000, 90};
                row.show(ids[index], done[index], goals[index], index < 3 ? 2 : 1);
            });
    }

private:
    void showDay()
    {
        m_layout.scoreLabel.setText("70");
        m_layout.scoreMax.setText("/180");
        // The bar has another whole than the label: 70 of 150 fills a bit less than half, though
        // the label says 180. TaskPopup does likewise, with the last chest for the bar and the sum
        // of the missions for the label.
        m_layout.scoreBar.setPart(70.f / 150);
        for (size_t i = 0; i < m_layout.box.size(); i++) {
            const auto& chest = table<data_jifenjiangli_jifenjiangli>()[int(i) + 1];
            m_layout.boxScore[i]->setText(getLanguageString("@XXScore", chest.jifen));
            // The pictures match the states in TaskPopup: the first chest is taken, the second can
            // be opened and glows, and the rest are closed.
            m_layout.boxIcon[i]->setPicture(i == 0 ? "gold_none.png"
                    : i == 1                       ? "gold_open.png"
                                                   : "gold_close.png");
            m_layout.glow[i]->setVisible(i == 1);
        }
        addRows<Row>(m_layout.dailyList, 8, [](Row& row, int index) {
            // Five missions under way, then three that are taken and therefore have done equal to
            // goal.
            const int ids[]{2, 4, 5, 16, 7, 1, 3, 6}, done[]{12, 3, 0, 0, 0, 1, 2, 5},
                goals[]{20, 5, 3, 1, 1, 1, 2, 5};
            row.show(ids[index], done[index], goals[index], index < 5 ? 1 : 3);
        });
    }
    TaskTaskPopupLayout m_layout{*this};
};

template <bool daily> void open(Scene& scene)
{
    // Home comes first, so that the popup opens over it.
    showHomeLook(scene);
    openPopup(std::make_unique<Missions>(daily));
}

const Sample day("look: missions", open<true>);
const Sample road("look: missions, growth", open<false>);

}
