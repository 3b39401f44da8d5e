/*
 * Draws the field screen, the popup of a stage and the star box from the real tables but with
 * made-up progress, and registers them as samples. FieldScreen lists stages and boxes of one
 * field; StagePopup builds a GradeRow for each grade of a stage, and StarBox shows the first
 * reward of a field. openField puts the screen on the stage and returns the sample game, so a
 * sample calls it before its popup is opened.
 */
#include "constant/GameState.h"
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_item_item.h"
#include "data/data_item_money.h"
#include "data/data_world_world.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "game/popups/RewardItem.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/battle/level_grade.h"
#include "layouts/fuben/sub_map_info.h"
#include "layouts/fuben/sub_map_item.h"
#include "layouts/fuben/sub_map_layer.h"
#include "layouts/fuben/sub_map_reward_layer.h"

namespace {

// The screen shows places 0 to 7, so arr_battle of this field must hold at least eight stages.
constexpr int field = 1305, reached = 8;

// The best grade of a stage, by its place in the field.
int gradeOf(int place)
{
    // Places 0 to 3 give 3, place 4 gives 2, places 5 and 6 give 1, and the last, 7, gives 0, so
    // each look of a row appears.
    return place < 4 ? 3 : place < 5 ? 2 : place < reached - 1 ? 1 : 0;
}

class StageRow final : public Node {
public:
    void refresh(const data_battle_battle& stage, int best)
    {
        m_layout.bossIcon.show(stage.icon, stage.type);
        m_layout.nameLabel.setText(stage.name);
        // The grade stands in for the tries used: with 10 tries and grade 3 it reads "7/10".
        m_layout.restNum.setText(std::to_string(stage.number - best) + "/" + std::to_string(stage.number));
        // gradeOf knows nothing of the stage, so a stage with a single star would otherwise show 3
        // of 1.
        m_layout.starNode.show(std::min(best, stage.star), stage.star);
    }

private:
    FubenSubMapItemLayout m_layout{*this};
};

struct FieldScreen final : BaseScene {
    explicit FieldScreen(Game& game)
        : BaseScene(game, {.isOther = true, .isHideBottom = true})
    {
        const data_field_field& row = table<data_field_field>()[field];
        m_layout.mapPicture.setPicture(
            "ui/jpg_bg/bigmap/" + table<data_world_world>()[row.world].background + ".jpg");
        m_layout.fieldIcon.setPicture("lvl/" + row.icon + ".png");
        m_layout.fieldName.setText(row.name);
        m_layout.starNum.setText("17/24");
        addRows<StageRow>(m_layout.listView, reached, [&row](StageRow& cell, int index) {
            // The list runs backwards: row 0 shows place 7, the furthest stage, and row 7 shows
            // place 0.
            const int place = reached - 1 - index;
            cell.refresh(table<data_battle_battle>()[row.arr_battle[size_t(place)]], gradeOf(place));
        });
        // All three are read without a check, so the chosen field must have three boxes.
        showBoxes({*row.star1, *row.star2, *row.star3}, 17, row.star);
    }

private:
    void showBoxes(const std::vector<int>& needs, int stars, int most)
    {
        // Divided as floats, since whole numbers would give 0 until the bar is full. most must not
        // be 0.
        m_layout.starBar.setPart(float(stars) / float(most));
        for (size_t i = 0; i < needs.size(); i++) {
            const bool ready = needs[i] <= stars;
            const char* state = ready ? "open" : "close";
            // A box stands on the bar where its need is met: 8 of 24 lies at a third of the width.
            // The third is drawn back by 14, as a need equal to most would put it at the very end.
            m_layout.box[i]->setPosition(m_layout.starBar.position().x
                    + m_layout.starBar.size().width * float(needs[i]) / float(most) - (i == 2 ? 14 : 0),
                0);
            m_layout.boxIcon[i]->setPicture(
                "submap_box_" + std::string(state) + "_" + std::to_string(i + 1) + ".png");
            m_layout.needStar[i]->setText(std::to_string(needs[i]));
            m_layout.glow[i]->setVisible(ready);
            m_layout.boxDot[i]->setVisible(ready);
        }
    }

    FubenSubMapLayerLayout m_layout{content()};
};

Game& openField()
{
    // The values are set before the scene is built, so whatever it reads from the player is
    // already there.
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    game.player.m_battlepoint = 186520;
    game.player.m_strength = 86;
    game.player.m_energy = 24;
    Stage::get().replace(std::make_unique<FieldScreen>(game));
    return game;
}

class GradeRow final : public Node {
public:
    // grade counts from 1, best is the highest grade won or 0, and wait is only tested for being 0
    // or not.
    GradeRow(const data_battle_battle& stage, int grade, int best, int wait)
    {
        const std::string names[]{
            common::wordsOf("@GradeEasy"), common::wordsOf("@GradeNormal"), common::wordsOf("@GradeHard")};
        // The second and third lists are optional and are read only for their own grade.
        // StagePopup stops at stage.star, so a stage with one star does not touch them.
        const std::vector<int> coins = grade == 1 ? stage.num1 : grade == 2 ? *stage.num2 : *stage.num3;
        m_layout.gradeIcon.setPicture("theme/grade_" + std::to_string(grade) + ".png");
        m_layout.gradeLabel.setText(names[grade - 1]);
        m_layout.grayLabel.setText(names[grade - 1]);
        // One grade past the best is open. With best 1, grade 1 is cleared, grade 2 can be fought
        // and grade 3 is covered.
        const bool open = grade <= best + 1, cleared = grade <= best;
        m_layout.grayCover.setVisible(!open);
        m_layout.fightBtn.setEnabled(open);
        for (size_t i = 0; i < 2; i++) {
            // The kinds of coin are shared by all grades; only the amounts differ.
            m_layout.coinName[i]->setText(table<data_item_money>()[stage.coin1[i]].name + ":");
            m_layout.coinNum[i]->setText(std::to_string(coins[i]));
        }
        m_layout.descLabel.setText(grade == 1 ? stage.describe1
                : grade == 2                  ? *stage.describe2
                                              : *stage.describe3);
        m_layout.lianzhanBtn.setVisible(cleared);
        m_layout.lianzhanBtn.setTitle(wait ? "01:15" : common::getLanguageString("@FightTime", 8));
        // Gold is asked for only where the button for repeated fights is shown and still waiting.
        m_layout.needGoldNode.setVisible(cleared && wait);
        m_layout.needGold.setText("20");
    }

private:
    BattleLevelGradeLayout m_layout{*this};
};

class StagePopup final : public ShadeLayer {
public:
    StagePopup(Game& game, int id, int best, int wait)
    {
        const data_battle_battle& stage = table<data_battle_battle>()[id];
        // Each grade takes 126 on top of 404 for the rest: one grade makes 530, three make 782.
        Node& window = addFrame({616, float(174 + stage.star * 126 + 230)});
        FubenSubMapInfoLayout layout(window);
        layout.titleLabel.setText(stage.name);
        layout.bossIcon.show(stage.icon, stage.type);
        layout.powerLabel.setText(std::to_string(stage.power));
        layout.restNum.setText("8/" + std::to_string(stage.number));
        // Stars fill from the middle: the first goes to slot 1, then slot 0, then slot 2. A stage
        // with one star shows just the middle one, and with best 2 of 3 the last slot stays dark.
        const int order[]{1, 0, 2};
        for (int i = 0; i < 3; i++) {
            Image& star = *layout.star[size_t(order[i])];
            star.setVisible(i < stage.star);
            star.setPicture(i < best ? "star.png" : "submap_star_dark.png");
            star.setSize(36, 36);
        }
        for (int grade = 1; grade <= stage.star; grade++)
            layout.gradeList.add<GradeRow>(stage, grade, best, wait);
        std::vector<RewardEntry> drops;
        // The table of drops has ids alone, so the type comes from the item's own row.
        for (const int item : stage.arr_dropid)
            drops.push_back({.type = ITEM_TYPE(table<data_item_item>()[item].type), .id = item});
        layout.dropList.add<RewardItemGroup>(game, Size{560, 150}).refresh(drops);
        popUp(window);
    }
};

class StarBox final : public ShadeLayer {
public:
    StarBox(int box, Claim state)
    {
        Node& window = addFrame({560, 406});
        FubenSubMapRewardLayerLayout layout(window);
        // Any box but 0 takes field 1101 instead of 1305; both show their first reward.
        const data_field_field& row = table<data_field_field>()[box ? 1101 : field];
        const auto& things = *row.arr_reward1;
        layout.needStar.setText(std::to_string(*row.star1));
        // Spare slots are hidden, and things beyond the last slot are not shown. arr_num1 runs
        // parallel to arr_reward1 and must be as long.
        for (size_t i = 0; i < layout.reward.size(); i++) {
            layout.reward[i]->setVisible(i < things.size());
            if (i < things.size())
                layout.reward[i]->refresh(
                    Icon::Look{.type = ITEM_TYPE(table<data_item_item>()[things[i]].type),
                        .id = things[i],
                        .iconNum = (*row.arr_num1)[i]});
        }
        layout.rewardBtn.show(state);
        popUp(window);
    }
};

const Sample fieldScreen("look: field", [](Scene&) { openField(); });

// openField stands among the arguments, so the field is on the stage before openPopup runs and the
// popup comes over it.
const Sample stagePopup(
    "look: stage", [](Scene&) { openPopup(std::make_unique<StagePopup>(openField(), 130506, 2, 0)); });
// With best 1, the first grade shows the countdown and its price while the second is open without
// them.
const Sample waiting("look: stage, waiting",
    [](Scene&) { openPopup(std::make_unique<StagePopup>(openField(), 130506, 1, 75)); });
// Nothing is won here, so the first grade is open and has no button for repeated fights.
const Sample first("look: stage, one grade",
    [](Scene&) { openPopup(std::make_unique<StagePopup>(openField(), 110101, 0, 0)); });

const Sample starBox("look: star box", [](Scene&) {
    openField();
    openPopup(std::make_unique<StarBox>(0, Claim::Ready));
});
const Sample takenBox("look: star box, taken", [](Scene&) {
    openField();
    openPopup(std::make_unique<StarBox>(1, Claim::Taken));
});

}
