/*
 * Draws the meridian screen from its tables without a game being played. Meridians takes a kind, a
 * level and an order, and works out from these what each point holds, which boards and lines are
 * lit, and what the next step gives and costs. The three samples show a beginning, a far advanced
 * state of a woman, and a locked page.
 */
#include "data/data_item_nature.h"
#include "data/data_jingmai_jingmai.h"
#include "engine/Sample.h"
#include "engine/Stage.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/ScreenBars.h"
#include "game/common.h"
#include "utility/Things.h"

#include "layouts/jingmai/jingmai_open_anim.h"
#include "layouts/jingmai/jingmai_scene.h"

#include <numeric>

namespace {

// Natures of type 2 are counted in hundredths of a percent and shown with one decimal, the rest
// being cut off: 1234 gives 12, then 123 % 10 = 3, so "+12.3%". Others are shown as they are, and
// a gain of zero is a bare "0" for both.
std::string gainText(int64_t nature, int64_t gain)
{
    if (!gain)
        return "0";
    if (table<data_item_nature>().get(nature).type != 2)
        return "+" + std::to_string(gain);
    return "+" + std::to_string(gain / 100) + "." + std::to_string(gain / 10 % 10) + "%";
}

// The order names the point to be raised next, and level is what it will reach. Points before it
// hold that level already, the others one less: with level 34 and order 4, points 1 to 3 hold 34
// and the rest 33.
struct Meridians final : Scene {
    Meridians(int kind, int level, int order, bool woman = false, bool locked = false)
    {
        setSize(Stage::get().size());
        auto& ground = add<Image>("jingmai_hero_bg_" + std::to_string(kind) + ".png");
        ground.setSize(size());
        Node& page = add<Node>();
        page.setSize(size());
        JingmaiJingmaiSceneLayout layout(page);
        Node& top = add(std::make_unique<Node>(), 1);
        Layout(top, "public/top_frame");
        top.setPosition(0, size().height - 72);
        add<ScreenBars>(SampleGame::get(), top, add<Node>());

        const float shape = size().width / size().height;
        // The wider the stage, the smaller the figure: 0.75 gives 0.9, 640 by 960 gives 1, and 0.5
        // gives 1.2. Only the narrow case is also moved up by 70 below.
        layout.tag_hero_pos.setScale(shape > 0.7f ? 0.9f : shape > 0.66f ? 1 : 1.2f);
        if (shape < 0.66f)
            layout.tag_hero_pos.setPosition(layout.tag_hero_pos.position() + Vec2{0, 70});
        layout.jingmai_bg_male.setVisible(!woman);
        layout.jingmai_bg_female.setVisible(woman);
        for (int k = 1; k <= 3; k++) {
            layout.type[size_t(k - 1)]->setVisible(k == kind);
            layout.jingmaiBtn[size_t(k - 1)]->setSelected(k == kind);
        }
        const std::array boards{layout.board_1, layout.board_2, layout.board_3};
        const std::array lines{layout.line_1, layout.line_2, layout.line_3};
        const std::array names{layout.nameLabel_1, layout.nameLabel_2, layout.nameLabel_3};
        const std::array levels{layout.lvLabel_1, layout.lvLabel_2, layout.lvLabel_3};
        // Each kind has its own boards, lines and labels, in arrays that count from 0, so kind 3
        // uses index 2.
        const size_t shown = size_t(kind - 1);
        for (const data_jingmai_jingmai& point : table<data_jingmai_jingmai>()) {
            if (point.type != kind)
                continue;
            const size_t i = size_t(point.order - 1);
            const int held = point.order < order ? level : level - 1;
            names[shown][i]->setText(point.name);
            levels[shown][i]->setText("Lv" + std::to_string(held));
            // Open means that the point holds at least one level. At level 1 and order 6, points 1
            // to 5 get state 2, point 6 as the next gets 1, and later ones 0.
            const bool open = point.order < order || level > 1;
            boards[shown][i]->setPicture(open ? "jingmai_icon_board_1.png" : "jingmai_icon_board_2.png");
            const int state = open ? 2 : point.order == order ? 1 : 0;
            // The cast is not checked, so the layout must keep an Image as child 1 of each board.
            static_cast<Image*>(boards[shown][i]->child(1))
                ->setPicture("jingmai_xuedao_" + std::to_string(state) + ".png");
            if (i < 7 && (point.order < order - 1 || level > 1))
                lines[shown][i]->setPicture("jingmai_line_" + std::to_string(kind) + ".png");
            // Adds up the gains of all levels held; with none held the range is empty and the sum
            // 0. The table must have at least that many values.
            const int64_t gain
                = std::accumulate(point.arr_value.begin(), point.arr_value.begin() + held, int64_t(0));
            layout.propNameLabel[i]->setText(ResMgr::getNatureName(point.nature) + "：");
            layout.propValueLabel[i]->setText(gainText(point.nature, gain));
            if (point.order == order) {
                JingmaiJingmaiOpenAnimLayout marker(*boards[shown][i]);
                // This point holds level - 1, so index level - 1 is the first gain not yet in the
                // sum above, and the stars and silver at the same index are its price.
                layout.effectValueLabel.setText(
                    point.describe + " " + gainText(point.nature, point.arr_value[size_t(level - 1)]));
                layout.needStarLabel.setText(std::to_string(point.arr_star[size_t(level - 1)]));
                layout.needSilverLabel.setText(std::to_string(point.arr_coin[size_t(level - 1)]));
            }
        }
        layout.starCountLabel.setText("x128");
        layout.totalItemLabel.setText("416");
        // The information and the notice of the lock take turns: exactly one of them is shown.
        layout.infoNode.setVisible(!locked);
        layout.lockedLabel.setVisible(locked);
        layout.lockedLabel.setText(common::getLanguageString("@PageSwitch", "强攻"));
    }
};

const Sample begun(
    "look: jingmai_scene", [](Scene&) { Stage::get().replace(std::make_unique<Meridians>(1, 1, 6)); });
const Sample far("look: jingmai_scene, far",
    [](Scene&) { Stage::get().replace(std::make_unique<Meridians>(2, 34, 4, true)); });
const Sample locked("look: jingmai_scene, locked",
    [](Scene&) { Stage::get().replace(std::make_unique<Meridians>(3, 1, 1, false, true)); });

}
