/*
 * Shows the baptizing window with fixed numbers in place of a server's answers. The Window fills
 * the same layout as the real one in its constructor, from a list of Stat and a flag that says
 * whether a roll is waiting. Both samples go through open, which first runs the "Equipment" sample
 * on the current scene and then puts the window over it.
 */
#include "data/data_baptize_baptize.h"
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/LargeCard.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Stars.h"

#include "layouts/equip/equip_xilian_scene.h"

namespace {

struct Stat {
    int nature, base, kept, found;
};

struct Window final : ShadeLayer {
    Window(int piece, int level, bool tried, const std::vector<Stat>& stats)
    {
        const auto& item = table<data_item_item>()[piece];
        showName(m_layout.nameLabel, {.type = ITEM_TYPE::zhuangbei, .id = item.id});
        m_layout.picture.show(ITEM_TYPE::zhuangbei, item.id);
        m_layout.grade.show(item.quality);
        m_layout.levelLabel.setText("LV." + std::to_string(level));
        m_layout.stoneLabel.setText("1280");
        for (size_t i = 0; i < m_layout.stat.size(); i++) {
            m_layout.stat[i]->setVisible(i < stats.size());
            // Whole numbers, multiplied before they are divided: at level 42 a beginning of 100
            // gives 100 * 52 / 10 = 520, and a remainder is dropped. A fifth stat takes the first
            // beginning again, because of i % 4.
            if (i < stats.size())
                show(i, stats[i], tried, item.arr_beginning[i % 4] * (10 + level) / 10);
        }
        m_layout.newCaption.setVisible(tried);
        m_layout.replaceBtn.setVisible(tried);
        m_layout.mode[1]->setSelected(true);
        showCosts(1, m_layout.cost1, m_layout.coin1, m_layout.price1);
        showCosts(2, m_layout.cost2, m_layout.coin2, m_layout.price2);
        showCosts(3, m_layout.cost3, m_layout.coin3, m_layout.price3);
    }
    void show(size_t i, const Stat& stat, bool tried, int most)
    {
        // Only gains need a plus added, since to_string already writes the minus: 12 becomes
        // "+12", -4 stays "-4".
        const std::string found
            = stat.found > 0 ? "+" + std::to_string(stat.found) : std::to_string(stat.found);
        m_layout.statName[i]->setText(ResMgr::getNatureName(stat.nature) + "：");
        m_layout.baseValue[i]->setText("+" + std::to_string(stat.base));
        m_layout.keptValue[i]->setText((stat.kept < 0 ? "(" : "(+") + std::to_string(stat.kept));
        m_layout.progress[i]->setPart(float(stat.kept) / float(most));
        m_layout.newValue[i]->setText(tried ? found : "上限" + std::to_string(most));
        m_layout.newValue[i]->setColor(textStyle(tried && stat.found < 0 ? "accent" : "good").color);
        m_layout.newArrow[i]->setVisible(tried && stat.found);
        m_layout.newArrow[i]->setPicture(stat.found < 0 ? "equip_down_arrow.png" : "equip_up_arrow.png");
    }
    static void showCosts(int mode, const auto& places, const auto& coins, const auto& prices)
    {
        constexpr std::array pictures{"icon_lv_silver.png", "icon_gold.png", "icon_xilianshi.png"};
        const auto& costs = table<data_baptize_baptize>()[mode].arr_silver;
        size_t slot = 0;
        for (size_t i = 0; i < pictures.size(); i++)
            if (costs[i]) {
                coins[slot]->setPicture(pictures[i]);
                prices[slot++]->setText(std::to_string(costs[i]));
            }
        // Hides just the first place left over, so it counts on a row filling all places but one
        // at least.
        if (slot < places.size())
            places[slot]->hide();
    }
    Node& m_frame = addFrame({616, 716});
    EquipEquipXilianSceneLayout m_layout{m_frame};
};

void open(bool tried, const std::vector<Stat>& stats)
{
    Sample::all().at("Equipment")(*Stage::get().scene());
    openPopup(std::make_unique<Window>(1301, 42, tried, stats));
}

// Covers a gain, a loss and no change side by side; the stat with 0 gets no arrow.
const Sample found("look: baptize", [](Scene&) {
    open(true, {{21, 1065, 135, 12}, {22, 0, 21, -4}, {23, 262, 9, 0}, {24, 0, 0, 8}});
});
// The flag is false, so each stat shows its limit instead of a change. A base of 12800 tries out a
// long number, and there are five stats instead of four.
const Sample before("look: baptize, nothing new", [](Scene&) {
    open(false, {{21, 12800, 150, 0}, {22, 0, 21, 0}, {23, 262, 9, 0}, {24, 0, 0, 0}, {77, 1200, 3, 0}});
});

}
