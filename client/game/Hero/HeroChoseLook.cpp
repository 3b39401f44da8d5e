// Which heroes teach another.
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/hero/hero_qianghua_chose_cell.h"
#include "layouts/skill/skill_select_bottom.h"
#include "layouts/skill/skill_select_top.h"

namespace {

// One hero who may be spent as a teacher. The table behind the list calls refresh() with a new
// index, so each call sets every field again.
class Cell final : public Node {
public:
    void refresh(int id, int level, bool chosen)
    {
        const data_card_card& card = ResMgr::getCardData(id);
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = id});
        m_layout.jobIcon.setPicture(ResMgr::getJobImage(card.job));
        m_layout.itemNameLabel.setText(card.name);
        m_layout.itemNameLabel.setColor(ResMgr::getNameColor(card.star[0]));
        m_layout.lvLabel.setText("LV." + std::to_string(level));
        m_layout.star.show(card.star[0]);
        // What he is worth as food: his card's own experience and 45 for each level above the
        // first. At level 4 that is card.exp + 135.
        m_layout.expNum.setText("+" + std::to_string(card.exp + (level - 1) * 45));
        m_layout.selIcon.setSelected(chosen);
    }

private:
    HeroHeroQianghuaChoseCellLayout m_layout{*this};
};

struct HeroChose : BaseScene {
    HeroChose()
        : BaseScene(
            SampleGame::get(), {.bgImage = "ui/jpg_bg/list_bg.png", .ownTop = true, .ownBottom = true})
    {
        above.title.setText(common::getLanguageString("@SelectHero1"));
        below.choseName.setText(common::getLanguageString("@SelectHero"));
        // Fixed figures, since no choice stands behind this sample. The 4 agrees with the rows
        // ticked below.
        below.selectedLabel.setText("4");
        below.expNumLabel.setText("3280");
        auto& place = content().add<Node>();
        place.setPosition(12, 0);
        place.setSize(616, content().size().height - 10);
        addRows<Cell>(place, 9, [](Cell& cell, int index) {
            // One id for each of the nine rows asked for above. The two numbers must change
            // together, or the index runs past the array.
            const int ids[]{801, 804, 702, 703, 709, 601, 603, 620, 403};
            // Levels run 1, 4, 7 and so on up to 25. Rows 0, 1, 2 and 5 are ticked, so both looks
            // of the box are seen.
            cell.refresh(ids[index], index * 3 + 1, index < 3 || index == 5);
        });
    }
    SkillSkillSelectTopLayout above{top()};
    SkillSkillSelectBottomLayout below{bottom()};
};

// The sample is a whole screen, so it takes the place of the running scene instead of opening over
// it.
const Sample choosing("look: HeroChose", [](Scene&) { Stage::get().replace(std::make_unique<HeroChose>()); });

}
