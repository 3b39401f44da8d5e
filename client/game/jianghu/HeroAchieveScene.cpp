// What the favour of all heroes together brings.
#include "data/data_starachieve_starachieve.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/jianghu/Register.h"
#include "utility/Func.h"
#include "utility/TableViewExt.h"

#include "layouts/jianghulu/jianghulu_chengjiu_item.h"
#include "layouts/jianghulu/jianghulu_chengjiu_top.h"
#include "layouts/jianghulu/jianghulu_xiake_scene.h"

namespace {

// Shows one goal against the sum of favour. A reached goal takes its own quality for the frame and
// shows item_1, an open one takes quality 1 and item_2; a sum equal to the goal counts as reached.
class GoalRow final : public Node {
public:
    void refresh(const data_starachieve_starachieve& goal, int sum)
    {
        const bool reached = sum >= goal.good;
        const std::string quality = std::to_string(reached ? goal.quality : 1);
        m_layout.iconBg.setPicture("icon_frame_bg_" + quality + ".png");
        m_layout.iconBoard.setPicture("icon_frame_board_" + quality + ".png");
        m_layout.loveIcon.setPicture(reached ? "jianghulu_love.png" : "jianghulu_love_1.png");
        m_layout.nameLabel.setText(goal.name);
        m_layout.targetLabel.setText(goal.condition);
        m_layout.tagetNumLabel.setText(std::to_string(goal.good));
        m_layout.effectLabel.setText(goal.effect);
        m_layout.item_1.setVisible(reached);
        m_layout.item_2.setVisible(!reached);
        // Capped because the sum goes on past a reached goal: 70 against 50 would fill 1.4 of the
        // bar. The label still reads 70/50.
        m_layout.barBg.setPart(std::min(1.f, float(sum) / float(goal.good)));
        m_layout.expLabel.setText(std::to_string(sum) + "/" + std::to_string(goal.good));
    }

private:
    JianghuluJianghuluChengjiuItemLayout m_layout{*this};
};

class HeroAchieveScene final : public BaseScene {
public:
    HeroAchieveScene(Game& game, int sum)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        m_top.backBtn.onTap(pop_scene);
        m_layout.allLoveLabel.setText(std::to_string(sum));
        const auto& goals = table<data_starachieve_starachieve>();
        // Goals are taken by place and not by number, so gaps in their numbering do no harm. The
        // table is held by reference and has to outlive the rows.
        addRows<GoalRow>(m_layout.scrollListView, int(goals.count()),
            [&goals, sum](GoalRow& row, int i) { row.refresh(goals.begin()[i], sum); });
    }

private:
    JianghuluJianghuluChengjiuTopLayout m_top{subTop()};
    JianghuluJianghuluXiakeSceneLayout m_layout{content()};
};

}

// The sum is copied, so an open scene keeps the value it was given.
void showGoals(Game& game, int sum)
{
    push_scene(std::make_unique<HeroAchieveScene>(game, sum));
}
