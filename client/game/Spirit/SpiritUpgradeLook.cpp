// An orb takes others in.
#include "data/data_item_item.h"
#include "engine/Figure.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/spirit/spirit_quick_select.h"
#include "layouts/spirit/spirit_upgrade_scene.h"
#include "layouts/spirit/spirit_upgrade_sub_top.h"

namespace {

// An orb on the water, with its name.
class Orb final : public Node {
public:
    // The id must belong to an item with a pos, since the figure's name is made of it: pos 53 and
    // quality 4 give zhenqi_53_4.
    explicit Orb(int id)
    {
        const data_item_item& orb = table<data_item_item>()[id];
        setSize(110, 138);
        auto& board = add<Image>("spirit_jy_icon_board.png");
        // Raised by 28 to leave room for the name, whose middle is at 12.
        board.setPosition(0, 28);
        auto& figure = add<Figure>("zhenqi_" + std::to_string(*orb.pos) + "_" + std::to_string(orb.quality));
        figure.setPosition(55, 83);
        figure.play();
        TextStyle style = textStyle("onpicture");
        style.size = 20;
        style.color = ResMgr::getNameColor(orb.quality, ResMgr::Ground::Dark);
        auto& name = add<Label>(orb.name, style);
        name.setAnchor(0.5f, 0.5f);
        name.setPosition(55, 12);
    }
};

class OrbRow final : public Node {
public:
    OrbRow() { setSize(640, 148); }
    // Builds the row anew for the number given, after removing the orbs it had before.
    void refresh(int row)
    {
        for (Node* orb : children())
            orb->remove();
        for (int i = 0; i < 5; i++) {
            const int place = row * 5 + i;
            // A mixture without chance, so the picture is the same each time. Steps of 5 modulo 12
            // meet all twelve remainders before repeating, and the last term changes the hundreds:
            // place 7 gives 6003 + 11 + 300 = 6314.
            auto& orb = add<Orb>(6003 + place * 5 % 12 + 100 * (place % 4));
            // Five of 110 at steps of 128 end at 631, which leaves 9 on the right as on the left.
            orb.setPosition(9 + 128 * float(i), 5);
            // Ticks the whole first row and two of the second.
            if (place >= 7)
                continue;
            auto& tick = orb.add<Image>("spirit_list_gou.png");
            tick.setAnchor(0.5f, 0.5f);
            tick.setPosition(55, 83);
        }
    }
};

// Apart from the item's name, colour and stars, the values are fixed here and not read from a
// model, so the look doesn't depend on what a player owns.
struct SpiritUpgrade : BaseScene {
    SpiritUpgrade()
        : BaseScene(SampleGame::get(), {.bgImage = "ui_common/common_bg.png"})
    {
        const data_item_item& orb = table<data_item_item>()[6305];
        head.iconCountLabel.setText("23");
        head.maxIconCountLabel.setText("/80");
        layout.nameLabel.setText(orb.name);
        layout.nameLabel.setColor(ResMgr::getNameColor(orb.quality));
        layout.spiritTypeLabel.setText("攻击型");
        layout.star.show(orb.quality);
        auto& figure = layout.iconSprite.add<Figure>("zhenqi_53_4");
        figure.setPosition(55, 55);
        figure.setScale(1.3f);
        figure.play();
        layout.spiritLevelLabel.setText("12");
        layout.nextLevelLabel.setText("14");
        layout.tmpExpBar.setPart(1);
        // Agrees with the labels below: 5860 of 13920 is 0.42.
        layout.expBar.setPart(0.42f);
        layout.curExpLabel.setText("5860");
        layout.maxExp.setText("13920");
        layout.propNameLabel[0]->setText("攻击：524");
        layout.propValueLabel[0]->setText("588");
        layout.propNameLabel[1]->setText("最终伤害：5.2%");
        layout.propValueLabel[1]->setText("5.8%");
        addRows<OrbRow>(layout.spiritListView, 5, [](OrbRow& row, int index) { row.refresh(index); });
    }

private:
    SpiritSpiritUpgradeSubTopLayout head{subTop()};
    SpiritSpiritUpgradeSceneLayout layout{content()};
};

// Only to be looked at: the buttons get no handlers here, and two of the four are ticked so that
// both states are seen.
struct QuickSelect : ShadeLayer {
    QuickSelect()
    {
        for (size_t i = 0; i < 4; i++) {
            layout.grade[i]->show(int(i) + 1);
            layout.chooseStarBtn[i]->setSelected(i < 2);
        }
    }
    SpiritSpiritQuickSelectLayout layout{addFrame({480, 440})};
};

const Sample upgrade(
    "look: SpiritUpgrade", [](Scene&) { Stage::get().replace(std::make_unique<SpiritUpgrade>()); });
const Sample qualities("look: SpiritUpgrade qualities", [](Scene&) {
    // The scene comes first, so that the dialog opens over it.
    Stage::get().replace(std::make_unique<SpiritUpgrade>());
    openPopup(std::make_unique<QuickSelect>());
});

}
