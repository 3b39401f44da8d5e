// Which pets become food.
#include "data/data_pet_pet.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/pet/pet_qianghua_chose_cell.h"
#include "layouts/skill/skill_select_bottom.h"
#include "layouts/skill/skill_select_top.h"

namespace {

class Cell final : public Node {
public:
    // Fills the row anew from the table for any kind and level. The experience shown is the kind's
    // own plus 45 for each level above the first, so level 7 adds 270 to pet.exp.
    void refresh(int id, int level, bool chosen)
    {
        const data_pet_pet& pet = table<data_pet_pet>()[id];
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::chongwu, .id = id});
        m_layout.itemNameLabel.setText(pet.name);
        m_layout.itemNameLabel.setColor(ResMgr::getNameColor(pet.star));
        m_layout.lvLabel.setText("LV." + std::to_string(level));
        m_layout.star.show(pet.star);
        m_layout.expNum.setText("+" + std::to_string(pet.exp + (level - 1) * 45));
        m_layout.selIcon.setSelected(chosen);
    }

private:
    PetPetQianghuaChoseCellLayout m_layout{*this};
};

struct PetChoose : BaseScene {
    PetChoose()
        : BaseScene(
            SampleGame::get(), {.bgImage = "ui/jpg_bg/list_bg.png", .ownTop = true, .ownBottom = true})
    {
        above.title.setText(common::getLanguageString("@SelectPet"));
        below.choseName.setText(common::getLanguageString("@SelectPet1"));
        below.selectedLabel.setText("4");
        below.expNumLabel.setText("3280");
        auto& place = content().add<Node>();
        place.setPosition(12, 0);
        place.setSize(616, content().size().height - 10);
        // The row count must match the length of ids, which is indexed without a check. Levels run
        // from 1 in row 0 to 25 in row 8. Rows 0, 1, 2 and 5 are marked as chosen, which makes the
        // four that selectedLabel states as fixed text.
        addRows<Cell>(place, 9, [](Cell& cell, int index) {
            const int ids[]{10009, 10010, 10011, 10007, 10026, 10005, 10006, 10002, 10003};
            cell.refresh(ids[index], index * 3 + 1, index < 3 || index == 5);
        });
    }
    SkillSkillSelectTopLayout above{top()};
    SkillSkillSelectBottomLayout below{bottom()};
};

// Constructing this object at start-up registers the look. When run, it replaces the whole scene
// on the Stage and ignores the one it is handed.
const Sample choosing("look: PetChoose", [](Scene&) { Stage::get().replace(std::make_unique<PetChoose>()); });

}
