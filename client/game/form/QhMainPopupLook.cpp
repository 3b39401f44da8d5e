// The masters: four pieces of equipment, two books, and a master who has learnt all.
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/lianhualu/qianghuadashi.h"

namespace {

// now is what the piece has reached, measured against the one needed value of the window.
struct Worn {
    ITEM_TYPE type;
    int id, now;
};

class QhMain final : public ShadeLayer {
public:
    // page counts from 1, the tabs from 0. The frame is 750 high unless the screen leaves less: a
    // height of 760 gives 716. An empty next stands for a master with nothing left to learn, and
    // hides the next title and the requirement.
    QhMain(int page, const std::vector<Worn>& worn, int needed, int level, std::string_view key,
        std::string_view sub, const std::vector<std::string>& now, const std::vector<std::string>& next)
        : m_layout(addFrame({616, std::min(750.f, size().height - 44)}))
    {
        CtrlBtnGroupAsMenu({&m_layout.tab1, &m_layout.tab2, &m_layout.tab3}, {}, page - 1);
        // The layout has four fixed places; those without a piece are hidden and skipped before
        // worn[i] could be read past its end.
        for (size_t i = 0; i < 4; i++) {
            m_layout.item[i]->setVisible(i < worn.size());
            if (i >= worn.size())
                continue;
            m_layout.icon[i]->refreshIcon({.type = worn[i].type, .id = worn[i].id});
            m_layout.name[i]->setText(ResMgr::getItemNameByType(worn[i].type, worn[i].id));
            m_layout.name[i]->setColor(ResMgr::getItemNameColorByType(worn[i].type, worn[i].id));
            // Cut at a full bar, as 18 of 15 would be 1.2; the text still says 18/15. needed
            // mustn't be 0.
            m_layout.bar[i]->setPart(std::min(1.f, float(worn[i].now) / float(needed)));
            m_layout.text[i]->setText(std::to_string(worn[i].now) + "/" + std::to_string(needed));
        }
        m_layout.secondRow.setVisible(worn.size() > 2);
        m_layout.titleLabel.setText(common::getLanguageString(key, level));
        m_layout.nextLabel.setText(common::getLanguageString(key, level + 1));
        m_layout.nextLabel.setVisible(!next.empty());
        m_layout.subLabel.setText(common::getLanguageString(sub, needed));
        m_layout.subLabel.setVisible(!next.empty());
        // Shorter lists leave blank labels rather than hidden ones, so three gains fill three of
        // the four.
        for (size_t i = 0; i < 4; i++) {
            m_layout.now[i]->setText(i < now.size() ? now[i] : "");
            m_layout.next[i]->setText(i < next.size() ? next[i] : "");
        }
        m_layout.hintLabel.setText(common::getLanguageString(page == 1 ? "@dianjiqucl" : "@dianjiquqh"));
    }

private:
    LianhualuQianghuadashiLayout m_layout;
};

void open(std::unique_ptr<QhMain> window)
{
    auto scene
        = std::make_unique<BaseScene>(SampleGame::get(), BaseLayer::Params{.bgImage = "bg/formation_bg.jpg"});
    scene->content();
    scene->add(std::move(window), 10);
    Stage::get().replace(std::move(scene));
}

// 6, 5, 4 and 6 against 6 give two full bars and two partial ones; four pieces bring out the
// second row.
const Sample quench("look: qianghuadashi", [](Scene&) {
    constexpr auto piece = ITEM_TYPE::zhuangbei;
    open(std::make_unique<QhMain>(1,
        std::vector<Worn>{{piece, 1414, 6}, {piece, 1303, 5}, {piece, 1420, 4}, {piece, 1301, 6}}, 6, 2,
        "@cuiliands1", "@quanshencl", std::vector<std::string>{"最终伤害+4%", "最终减伤+4%"},
        std::vector<std::string>{"最终伤害+6%", "最终减伤+6%"}));
});
// Two books keep the second row hidden. Against 15, the 18 fills its bar and the 12 gives 0.8.
const Sample enhance("look: qianghuadashi books", [](Scene&) {
    constexpr auto book = ITEM_TYPE::wuxue;
    open(std::make_unique<QhMain>(2, std::vector<Worn>{{book, 5109, 18}, {book, 5018, 12}}, 15, 2,
        "@qianghuads1", "@quanshenqh", std::vector<std::string>{"生命+6%", "暴击+2%", "命中+2%"},
        std::vector<std::string>{"生命+9%", "暴击+3%", "命中+3%"}));
});

}
