// Feeding books to a book, and choosing which.
#include "data/data_item_item.h"
#include "data/data_refine_refine.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/formation/formation_skill_sub_top.h"
#include "layouts/public/window_content_scene.h"
#include "layouts/skill/skill_choose_cell.h"
#include "layouts/skill/skill_qianghua.h"

namespace {

// Shows one fixed book either before or after food is put in. Whether food is empty picks between
// two sets of fixed texts; the amounts are not reckoned from the ids.
class SkillQiangHua final : public ShadeLayer {
public:
    explicit SkillQiangHua(const std::vector<int>& food)
        : m_layout(addFrame({616, std::min(734.f, size().height - 44)}))
    {
        // This level decides which unlocks are open, with or without food; the text of lvLabel is
        // written separately.
        constexpr int id = 5109, level = 18;
        const data_item_item& book = table<data_item_item>()[id];
        const data_refine_refine& refine = table<data_refine_refine>()[id];
        m_layout.skillImage.show(ITEM_TYPE::wuxue, id);
        m_layout.stars.show(book.quality);
        m_layout.itemNameLabel.setText(book.name);
        m_layout.itemNameLabel.setColor(ResMgr::getNameColor(book.quality));
        m_layout.lvLabel.setText(food.empty() ? "LV.18" : "LV.21");
        // 420 of 1200 is 0.35.
        m_layout.blueBar.setPart(0.35f);
        // With food the sum is 420 + 4300 = 4720, more than the 1200 needed, so the green bar is
        // full.
        m_layout.greenBar.setPart(food.empty() ? 0 : 1);
        m_layout.expLabel.setText(food.empty() ? "420/1200" : "4720/1200");
        for (size_t i = 1; i < 4; i++)
            m_layout.base[i]->hide();
        m_layout.baseName[0]->setText("生命");
        m_layout.baseValue[0]->setText("+14.00%");
        m_layout.baseAdd[0]->setText(food.empty() ? "" : "+1.50%");
        // Four lines at most, the rest hidden. Both colours are set here, so neither an open line
        // nor a closed one depends on the colour in the layout.
        for (size_t i = 0; i < 4; i++) {
            Label& line = *m_layout.unlock[i];
            line.setVisible(i < refine.arr_nature1.size());
            if (i >= refine.arr_nature1.size())
                continue;
            const bool open = level >= refine.arr_level[i];
            line.setText(ResMgr::getNatureName(refine.arr_nature1[i]) + " +"
                + ResMgr::getNatureValue(refine.arr_nature1[i], refine.arr_value1[i])
                + (open ? ""
                        : "(" + std::to_string(refine.arr_level[i]) + common::getLanguageString("@jiesuo")));
            line.setColor(open ? Color{147, 5, 0} : Color{137, 137, 137});
        }
        // There are five places for food; an id beyond the fifth would not be shown, and places
        // without food are hidden.
        for (size_t i = 0; i < 5; i++) {
            m_layout.food[i]->setVisible(i < food.size());
            if (i < food.size())
                m_layout.food[i]->refreshIcon({.type = ITEM_TYPE::wuxue, .id = food[i]});
        }
        m_layout.addExpLabel.setText(food.empty() ? "0" : "4300");
        // 86000 is 4300 times 20.
        m_layout.silverLabel.setText(food.empty() ? "0" : "86000");
    }

private:
    SkillSkillQianghuaLayout m_layout;
};

struct Food {
    int id, level, exp;
    bool chosen;
};

// A line of the list. refresh sets the parts that differ between foods in both directions, so a
// row that showed one food can be given another.
class FoodRow final : public Node {
public:
    void refresh(const Food& food)
    {
        const data_item_item& item = table<data_item_item>()[food.id];
        // The two tests overlap: 101 is notes and inner at once and gets no nature line, while 5
        // is inner but keeps it.
        const bool notes = item.pos > 100, inner = item.pos == 5 || item.pos == 101;
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::wuxue, .id = food.id});
        m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(item.quality) + ".png");
        m_layout.gradeLabel.setText(std::to_string(item.quality));
        m_layout.kindIcon.setPicture(inner ? "item_board_ng.png" : "item_board_wg.png");
        m_layout.nameLabel.setText(item.name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(item.quality));
        m_layout.refineLabel.hide();
        m_layout.lvLabel.setText("LV." + std::to_string(food.level));
        m_layout.nature[0]->setVisible(!notes);
        m_layout.nature[0]->setText("生命+3.00%");
        m_layout.nature[1]->hide();
        m_layout.expLabel.setText("+" + std::to_string(food.exp));
        m_layout.selectBoard.setSelected(food.chosen);
    }

private:
    SkillSkillChooseCellLayout m_layout{*this};
};

// The members are built before the constructor's body runs, so the list, the foods and the bottom
// bar are ready when it fills them.
class SkillChoose final : public BaseScene {
public:
    explicit SkillChoose(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .ownBottom = true})
    {
        m_bottom.node<Label>("choseName").setText(common::getLanguageString("@SelectOK"));
        // Two rows of m_food are chosen, with 1200 + 520 = 1720. The texts are fixed, so they have
        // to be changed along with m_food.
        m_bottom.node<Label>("selectedLabel").setText("2");
        m_bottom.node<Label>("expNumLabel").setText("1720");
        // The number of rows is handed over once, which holds because m_food is const; index goes
        // straight into it.
        addRows<FoodRow>(m_layout.listView, int(m_food.size()),
            [this](FoodRow& row, int index) { row.refresh(m_food[size_t(index)]); });
    }

private:
    const std::vector<Food> m_food{{5848, 0, 1200, true}, {5846, 0, 520, true}, {5025, 4, 980, false},
        {5012, 2, 310, false}, {5013, 0, 240, false}, {5004, 0, 120, false}};
    FormationFormationSkillSubTopLayout m_top{subTop()};
    PublicWindowContentSceneLayout m_layout{content()};
    // Its nodes are looked up by name, so the names asked for in the constructor must exist in
    // that layout.
    Layout m_bottom{bottom(), "skill/skill_select_bottom"};
};

void open(const std::vector<int>& food)
{
    auto scene
        = std::make_unique<BaseScene>(SampleGame::get(), BaseLayer::Params{.bgImage = "bg/formation_bg.jpg"});
    scene->content();
    scene->add(std::make_unique<SkillQiangHua>(food), 10);
    Stage::get().replace(std::move(scene));
}

const Sample fed("look: skill_qianghua", [](Scene&) { open({5848, 5846, 5012}); });
const Sample hungry("look: skill_qianghua empty", [](Scene&) { open({}); });
const Sample choose("look: skill_choose_cell",
    [](Scene&) { Stage::get().replace(std::make_unique<SkillChoose>(SampleGame::get())); });

}
