/*
 * Shows the quench page and its class-up popup with fixed values, so their looks can be checked
 * without a server. Each sample's callback puts a Screen for one class on the stage, and the last
 * one opens a ClassUp over it. The classes 0, 3 and 10 cover the page without a present bonus,
 * with both sides, and without a next class.
 */
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/LargeCard.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Stars.h"

#include "layouts/lianhualu/culian_levelup.h"
#include "layouts/lianhualu/culian_main.h"

namespace {

struct Bonus {
    std::string name;
    int value;
    std::string percent;
};

// Fills the rows from the top and hides those left over, so two entries show two rows. The four
// arrays must run in parallel, and entries beyond the number of rows are dropped.
void list(auto& stats, auto& names, auto& values, auto& bonuses, const std::vector<Bonus>& all)
{
    for (size_t i = 0; i < stats.size(); i++) {
        stats[i]->setVisible(i < all.size());
        if (i >= all.size())
            continue;
        names[i]->setText(all[i].name + ":");
        values[i]->setText(std::to_string(all[i].value));
        bonuses[i]->setText("(" + all[i].percent + "%)");
    }
}

struct Screen final : BaseScene {
    Screen(Game& game, int cls)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        const auto& item = table<data_item_item>()[1506];
        m_layout.tab[0]->disable();
        showName(m_layout.nameLabel, {.type = ITEM_TYPE::zhuangbei, .id = item.id});
        m_layout.clsLabel.setText(cls ? "+" + std::to_string(cls) : "");
        m_layout.picture.show(ITEM_TYPE::zhuangbei, item.id);
        m_layout.grade.show(item.quality);
        m_layout.nowClass.setText(std::to_string(cls));
        m_layout.nextClass.setText(std::to_string(cls + 1));
        m_layout.nowNode.setVisible(cls > 0);
        m_layout.nextNode.setVisible(cls < 10);
        // The percentages follow the class and the values don't: class 3 shows 18% now and 24%
        // next, beside the same 12372 and 12492.
        list(m_layout.nowStat, m_layout.nowName, m_layout.nowValue, m_layout.nowBonus,
            {{"生命", 12372, std::to_string(6 * cls)}, {"法防", 1533, std::to_string(6 * cls)}});
        list(m_layout.nextStat, m_layout.nextName, m_layout.nextValue, m_layout.nextBonus,
            {{"生命", 12492, std::to_string(6 * cls + 6)}, {"法防", 1559, std::to_string(6 * cls + 6)}});
        const bool done = cls == 10;
        // The part is set by hand near the label's 1080/1760, which is about 0.61. At class 10 the
        // bar is full.
        m_layout.progress.setPart(done ? 1 : 0.62f);
        m_layout.progressLabel.setText(done ? "已到最高阶" : "1080/1760");
        m_layout.chanceLabel.setText("较高");
        m_layout.chanceLabel.setColor({123, 31, 162});
        m_layout.chanceNode.setVisible(!done);
        m_layout.costNode.setVisible(!done);
        m_layout.startBtn.setEnabled(!done);
        m_layout.stoneCost.setText("4");
        m_layout.silverCost.setText("20000");
        m_layout.stoneLabel.setText("1280");
    }
    LianhualuCulianMainLayout m_layout{content()};
};

void open(int cls)
{
    Stage::get().replace(std::make_unique<Screen>(SampleGame::get(), cls));
}

struct ClassUp final : ShadeLayer {
    ClassUp()
        : ShadeLayer({0, 0, 0, 200})
    {
        m_layout.picture.show(ITEM_TYPE::zhuangbei, 1506);
        m_layout.grade.show(5);
        const std::array rows{std::array{"进阶", "3", "4"}, std::array{"生命", "12372", "12492"},
            std::array{"攻击", "0", "0"}, std::array{"物防", "0", "0"}, std::array{"法防", "1533", "1559"}};
        for (size_t i = 0; i < rows.size(); i++) {
            m_layout.name[i]->setText(rows[i][0]);
            m_layout.before[i]->setText(rows[i][1]);
            m_layout.after[i]->setText(rows[i][2]);
            // One side is made a std::string so that the texts are compared and not their
            // addresses. The rows with 0 and 0 thus show no arrow.
            m_layout.up[i]->setVisible(std::string(rows[i][1]) != rows[i][2]);
        }
    }
    LianhualuCulianLevelupLayout m_layout{*this};
};

// These objects are built at program start, so the screens are made inside the callbacks, not
// before.
const Sample page("look: quench", [](Scene&) { open(3); });
const Sample first("look: quench, first", [](Scene&) { open(0); });
const Sample last("look: quench, last", [](Scene&) { open(10); });
const Sample classUp("look: quench, class up", [](Scene&) {
    // The page goes first, since it replaces the scene the popup is to lie on.
    open(3);
    openPopup(std::make_unique<ClassUp>());
});

}
