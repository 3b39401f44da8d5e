// How fights end: won, lost, with a new level. Stage 10 of a field in the third world, at level 42.
#include "engine/Figure.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "game/Battle/BattleField.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/battle/battle_win.h"
#include "layouts/battle/lost.h"

namespace {

// What follows stands over the field on which the fight has ended: the losing side has gone.
ShadeLayer& ended(Scene& scene, BattleSide winner)
{
    // In the order of the slots: the first id stands on slot 1.
    static constexpr std::array own{2, 101, 405, 155, 452, 707},
        foes{31312, 31314, 31311, 31313, 31315, 31313};
    // The field takes its ground from the row of this stage, so the id must be one that the table
    // has.
    auto& field = scene.add<BattleField>(battleStage(NORMAL_FUBEN, 130310));
    for (int slot = 1; slot <= 6; slot++) {
        // Slots count from 1, the arrays from 0.
        const int id = (winner == OwnSide ? own : foes)[size_t(slot - 1)];
        field
            .put({.place = {winner, slot},
                .entry
                = {.id = id, .slot = slot, .life = 100, .star = ResMgr::getItemStar(ITEM_TYPE::xiake, id)}})
            .show();
    }
    // Added after the field, and handed back so that the popup can be put on it.
    return scene.add<ShadeLayer>();
}

// Stands in for the real popup: a node of the right size with a generated layout in it. The size
// is set first, so that the layout finds it when it is built.
template <class T> class Popup final : public Node {
public:
    Popup(Size size, Vec2 middle)
    {
        setSize(size);
        setAnchor(0.5f, 0.5f);
        setPosition(middle);
        layout = std::make_unique<T>(*this);
    }
    // Owned by the node, so what win and lost refer to lives as long as the popup does.
    std::unique_ptr<T> layout;
};

// win shows these from the front: three for the small victory, all six for the big one. It must
// not be asked for more than stand here.
const std::vector<RewardEntry> loot{{.type = ITEM_TYPE::zhuangbei, .id = 1201}, {.id = 4012, .num = 4},
    {.type = ITEM_TYPE::canhun, .id = 405, .num = 2}, {.id = 4407, .num = 3},
    {.type = ITEM_TYPE::zhuangbei_suipian, .id = 2301, .num = 5},
    {.type = ITEM_TYPE::waigong_suipian, .id = 50011}};

void win(Scene& scene, size_t things, int grade)
{
    // Five things or more need a second row, for which the popup grows from 850 to 960 and the box
    // from 154 to 268.
    const bool two = things > 4;  // Rows in the box.
    const Size room = scene.size();
    auto& it = *ended(scene, OwnSide)
                    .add<Popup<BattleBattleWinLayout>>(
                        Size{640, two ? 960.f : 850.f}, Vec2{room.width / 2, room.height * 0.58f})
                    .layout;
    // Both figures are stopped at a fixed frame, so that the look is the same each time it is
    // taken.
    for (const std::string_view name : {"zhandoushengli", "zhandoushengli_zi"}) {
        auto& figure = it.tag_title_anim.add<Figure>(name);
        figure.setPosition(it.tag_title_anim.size().width / 2, it.tag_title_anim.size().height);
        figure.stop();
        figure.showFrame(60);
    }
    it.tag_level_name.setText("10-正午");
    // Grade 2 has the normal picture, any other the hard one. The grade is also the number of
    // stars shown below.
    it.tag_star_title.setPicture(grade == 2 ? "bw_normal.png" : "bw_hard.png");
    for (int i = 0; i < 3; i++)
        it.star[size_t(i)]->setVisible(i < grade);
    it.tag_lv.setText("42");
    it.tag_zhanli.setText("186520");
    it.tag_silver.setText("1746");
    it.tag_xiahun.setText("3291");
    it.tag_exp.setText("50");
    // Must agree with the text beside it: 13200 of 20000 is 0.66.
    it.bw_exp_gray.setPart(0.66f);
    it.expNumber.setText("13200/20000");
    it.rewardBox.setSize(450, two ? 268 : 154);
    // Places in the box without a thing are hidden, not left empty.
    for (size_t i = 0; i < it.reward.size(); i++) {
        it.reward[i]->setVisible(i < things);
        if (i < things)
            it.reward[i]->refresh(loot[i]);
    }
}

const Sample won("look: fight, won", [](Scene& scene) { win(scene, 3, 2); });
const Sample wonMuch("look: fight, won much", [](Scene& scene) { win(scene, 6, 3); });

// Here the foes have won and stand on the field. The popup is as large as the scene, and its title
// is held at one frame.
const Sample lost("look: fight, lost", [](Scene& scene) {
    const Size room = scene.size();
    auto& it = *ended(scene, FoeSide)
                    .add<Popup<BattleLostLayout>>(room, Vec2{room.width / 2, room.height / 2})
                    .layout;
    it.title.stop();
    it.title.showFrame(58);
    it.tag_level_name.setText("10-正午");
    it.tag_star_title.setPicture("bw_hard.png");
    it.tag_zhanli.setText("186520");
    for (int i = 0; i < 3; i++)
        it.star[size_t(i)]->setVisible(i < 1);
});

}
