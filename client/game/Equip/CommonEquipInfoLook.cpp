// The window about a piece of equipment, over the line-up's ground.
#include "data/data_item_item.h"
#include "data/data_taozhuang_taozhuang.h"
#include "engine/Row.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"

#include "layouts/equip/equip_comon_content.h"
#include "layouts/equip/equip_comon_info.h"
#include "layouts/equip/equip_comon_item.h"
#include "layouts/equip/suit_info.h"
#include "layouts/equip/suit_item.h"
#include "layouts/public/info_heading.h"

namespace {

constexpr Color active{192, 82, 0};

// Texts are shown as they are given. An empty level hides the whole level node, as for a section
// without steps.
struct Part {
    std::string title, level, limit;
    std::vector<std::string> natures;
};

// A cls of 0 leaves its label blank, and no parts at all make for a lower window.
struct Piece {
    int id, level, cls;
    std::vector<std::string> natures;
    std::vector<Part> parts;
    int worn = 0;  // Of its set.
};

void addPart(Node& list, const Part& part)
{
    const EquipEquipComonItemLayout layout(list.add<Row>());
    layout.titleLabel.setText(part.title);
    layout.levelNode.setVisible(!part.level.empty());
    layout.levelLabel.setText(part.level);
    layout.limitLabel.setText("/" + part.limit);
    // All four places are written, missing natures as empty text; a fifth nature would not be
    // shown.
    for (size_t i = 0; i < 4; i++)
        layout.nature[i]->setText(i < part.natures.size() ? part.natures[i] : "");
}

// The worn pieces are taken to be the first of the set: with worn at 3, members 0 to 2 are in
// colour and member 3 is gray.
void addSet(Node& list, const data_taozhuang_taozhuang& set, int worn)
{
    const PublicInfoHeadingLayout heading(list.add<Row>());
    heading.titleLabel.setText(set.name);
    const EquipSuitInfoLayout pieces(list.add<Row>());
    for (size_t i = 0; i < 4; i++)
        pieces.member[i]->refresh(
            Icon::Look{.type = ITEM_TYPE::zhuangbei, .id = set.member[i], .isGray = int(i) >= worn});
    // Writes the natures for one number of pieces, two to a row, with the title on the first row
    // only. Three natures make two rows, the second with an empty right half. The values belong to
    // the natures by index, so both lists must be equally long.
    const auto add = [&](int count, const Values<int>& natures, const Values<int>& values) {
        for (size_t i = 0; i < natures.size(); i += 2) {
            const EquipSuitItemLayout line(list.add<Row>());
            line.titleLabel.setText(i ? "" : common::getLanguageString("@EquitNumber", count));
            for (size_t k = i; k < i + 2; k++)
                line.nature[k - i]->setText(k < natures.size() ? ResMgr::getNatureName(natures[k]) + "+"
                            + ResMgr::getNatureValue(natures[k], values[k])
                                                               : "");
            // Each step reached is coloured, not just the highest: with 3 worn the rows for 2 and
            // 3 light up and those for 4 don't.
            if (worn >= count)
                for (Label* label : {&line.titleLabel, line.nature[0], line.nature[1]})
                    label->setColor(active);
        }
    };
    add(2, set.nature1, set.num1);
    add(3, set.nature2, set.num2);
    add(4, set.nature3, set.num3);
}

class EquipInfo final : public ShadeLayer {
public:
    // The frame is 850 high with sections and 620 without, but stays 60 below the layer's height:
    // a layer of 900 allows 840. The height depends on the piece, so the layout is built here and
    // not at its declaration.
    explicit EquipInfo(const Piece& piece, bool enemy = false)
        : m_layout(addFrame({616, std::min(piece.parts.empty() ? 620.f : 850.f, size().height - 60)}))
    {
        const data_item_item& item = table<data_item_item>()[piece.id];
        m_layout.bottomMenuNode.setVisible(!enemy);
        m_layout.xiLianBtn.setVisible(item.polish == 1);
        m_content.skillImage.show(ITEM_TYPE::zhuangbei, piece.id);
        m_content.itemNameLabel.setText(item.name);
        m_content.itemNameLabel.setColor(ResMgr::getNameColor(item.quality));
        m_content.clsLabel.setText(piece.cls ? "+" + std::to_string(piece.cls) : "");
        m_content.stars.show(item.quality);
        m_content.curLvLabel.setText(std::to_string(piece.level));
        for (size_t i = 0; i < 8; i++) {
            m_content.basePropLabel[i]->setVisible(i < piece.natures.size());
            if (i < piece.natures.size())
                m_content.basePropLabel[i]->setText(piece.natures[i]);
        }
        m_content.descLabel.setText(item.describe);
        for (const Part& part : piece.parts)
            addPart(m_content.sections, part);
        // Suit is empty for a piece that belongs to no set, and may be read only after this check.
        if (item.Suit)
            addSet(m_content.taozhuang_node, table<data_taozhuang_taozhuang>()[*item.Suit], piece.worn);
        Scroll& view = m_content.scrollView;
        // Measured only now, because the sections and the set added above make the texts longer.
        const float height = m_content.texts.size().height + 24;
        // The content is never lower than the view. In a view of 700, texts of 500 give 524 and
        // the content stays at 700; texts of 900 give 924, so it scrolls and the fade is shown.
        view.setContentSize({view.size().width, std::max(view.size().height, height)});
        m_content.texts.setPosition(0, view.contentSize().height);
        view.toTop();
        m_content.fade.setVisible(height > view.size().height);
    }

private:
    EquipEquipComonInfoLayout m_layout;
    // Built inside m_layout.content, so it has to be declared after m_layout.
    EquipEquipComonContentLayout m_content{m_layout.content};
};

// Takes over the window and hands it to a new scene, which is completed before it replaces the one
// on the stage.
void open(std::unique_ptr<ShadeLayer> window)
{
    auto scene
        = std::make_unique<BaseScene>(SampleGame::get(), BaseLayer::Params{.bgImage = "bg/formation_bg.jpg"});
    scene->content();
    scene->add(std::move(window), 10);
    Stage::get().replace(std::move(scene));
}

// Three sections and three worn pieces of the set, the last section without a level.
const Sample full("look: equip_comon_info", [](Scene&) {
    open(std::make_unique<EquipInfo>(
        Piece{1415, 36, 3, {"攻击: +1320", "暴击: +4%", "命中: +3%", "生命: +860", "物防: +54"},
            {{"强化", "36", "84", {"攻击:+648"}}, {"淬炼", "3", "10", {"攻击:+18%", "法防:+18%"}},
                {"洗炼", "", "", {"生命:+860", "攻击:+132", "物防:+54", "法防:+61"}}},
            3}));
});
// The smallest case: one nature, no sections and no cls, so the lower frame is used.
const Sample plain("look: equip_comon_info plain", [](Scene&) {
    open(std::make_unique<EquipInfo>(Piece{1207, 0, 0, {"攻击: +96"}, {}}));
});

}
