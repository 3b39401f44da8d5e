/*
 * Puts the spirit layouts on the stage with fixed contents, so that their look can be seen apart
 * from the game's rules. A scene with masters and lake serves as the ground. Several samples lay a
 * window over it and fill its layout by hand, while the list sample changes the scene itself
 * before it goes on the stage. The orb pictures come from one helper that they share. Names,
 * qualities and some texts are read from the game's tables, but levels, prices and attributes are
 * made up here.
 */
#include "data/data_item_item.h"
#include "data/data_jingyuantype_jingyuantype.h"
#include "data/data_juyuan_juyuan.h"
#include "engine/Figure.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/richtext/richText.h"

#include "layouts/spirit/spirit_converts.h"
#include "layouts/spirit/spirit_desc.h"
#include "layouts/spirit/spirit_get_tip.h"
#include "layouts/spirit/spirit_icon.h"
#include "layouts/spirit/spirit_info.h"
#include "layouts/spirit/spirit_item.h"
#include "layouts/spirit/spirit_scene.h"
#include "layouts/spirit/spirit_show_item.h"
#include "layouts/spirit/spirit_type_btn.h"
#include "layouts/spirit/tab_view.h"

namespace {

// Builds the icon's nodes straight into place, so a place that is used again has to be cleared
// before. A level below 0 hides the badge; level 0 is shown.
void showOrb(Node& place, int kind, int level = -1, bool named = true)
{
    const data_item_item& item = table<data_item_item>().get(kind);
    SpiritSpiritIconLayout icon(place);
    icon.board.setPicture("spirit_board_" + std::to_string(item.quality) + ".png");
    icon.orb.add(ResMgr::createArma({.armaName = item.icon.value_or(""), .isRetain = true}));
    icon.badge.setVisible(level >= 0);
    icon.level.setText(std::to_string(level));
    icon.nameBg.setVisible(named);
    icon.name.setVisible(named);
    icon.name.setText(item.name);
    icon.name.setColor(NAME_COLOR_ON_DARK[size_t(item.quality)]);
}

struct OrbRow : Node {
    void refresh(int row)
    {
        static const std::vector<int> s_kinds{6404, 6305, 6206, 6107, 6008, 6412, 6313, 6203, 6110, 6011,
            6405, 6304, 6208, 6114, 6103, 6309, 6212, 6105, 6004, 6013, 6407, 6311, 6207, 6108};
        for (size_t i = 0; i < 5; i++) {
            // The row may be filled again for other orbs, so the old icons go first.
            m_layout.headIcon[i]->removeChildren();
            // 24 kinds make five rows: row 4 covers 20 to 24, and its last place stays empty.
            const size_t at = size_t(row) * 5 + i;
            // Every third orb has a level: 12 at 0 and 3, 13 at 6, which is in row 1. The others
            // have 0.
            if (at < s_kinds.size())
                showOrb(*m_layout.headIcon[i], s_kinds[at], at % 3 ? 0 : 12 + row);
        }
    }
    SpiritSpiritShowItemLayout m_layout{*this};
};

// Here level is the number of the master in front, which also sets the price of one gathering:
// 12000 for master 3. With isNew the lake is that of a player who has no orbs yet.
struct Collecting final : BaseScene {
    explicit Collecting(Game& game, int level, bool isNew = false)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        CtrlBtnGroupAsMenu(m_tabs.tab);
        for (int k = 5; k >= 1; k--) {
            // With 3 in front, masters 1 to 5 get seats 3 to 7. Seat 5 is the front one.
            const int at = 5 + k - level;
            const Node& seat = *m_layout.pos[size_t(at - 1)];
            auto master = std::make_unique<Image>("spirit_p_" + std::to_string(k) + ".png");
            // Anchored at the bottom, so the feet stay on the seat at whatever scale it asks for.
            master->setAnchor(0.5f, 0);
            master->setPosition(seat.position());
            master->setScale(float(seat.tag()) / 10);
            auto light = ResMgr::createParticle("spirit");
            light->setPosition(100, 110);
            master->add(std::move(light));
            // The depth falls off on both sides of seat 5: seats 4 and 6 both get 4.
            m_layout.infoView.add(std::move(master), at <= 5 ? at : 5 - at % 5);
        }
        m_layout.spiritName.setPicture("spirit_icon_label_" + std::to_string(level) + ".png");
        m_layout.startOneCostSilverLabel.setText(std::to_string(4000 * level));
        m_layout.start10CostSilverLabel.setText("120000");
        m_layout.SpiritCondition.add(getRichText(common::getLanguageString("@SpiritCondition", 50, 1), 500));
        m_layout.TokrnNum.setText("×12");
        m_layout.iconCountLabel.setText(isNew ? "0" : "36");
        m_layout.maxIconCountLabel.setText("60");
        m_layout.vip_level_10.setVisible(isNew);
        m_layout.emptyLabel.setVisible(isNew);
        addRows<OrbRow>(m_layout.itemsBg, isNew ? 0 : 5, [](OrbRow& row, int index) { row.refresh(index); });
    }

    SpiritTabViewLayout m_tabs{subTop()};
    SpiritSpiritSceneLayout m_layout{content()};
};

const Sample collect("look: spirit_scene",
    [](Scene&) { Stage::get().replace(std::make_unique<Collecting>(SampleGame::get(), 3)); });
const Sample first("look: spirit_scene, nothing yet",
    [](Scene&) { Stage::get().replace(std::make_unique<Collecting>(SampleGame::get(), 1, true)); });

// A plain window around whatever layout is named. The layout is built into the frame, so m_frame
// has to be declared before it.
template <class Layout> struct Window : ShadeLayer {
    explicit Window(Size size)
        : m_frame(addFrame(size))
    {
        popUp(m_frame);
    }
    Node& m_frame;
    Layout m_layout{m_frame};
};

// The scene comes first, then the window on it. The layout is handed back for the sample to fill;
// the reference holds as long as the window lives, because the move passes on the pointer and not
// the window.
template <class Layout> Layout& openOverLake(Size size)
{
    Stage::get().replace(std::make_unique<Collecting>(SampleGame::get(), 3));
    auto window = std::make_unique<Window<Layout>>(size);
    Layout& layout = window->m_layout;
    openPopup(std::move(window));
    return layout;
}

const Sample converts("look: spirit_converts", [](Scene&) {
    auto& layout = openOverLake<SpiritSpiritConvertsLayout>({616, 476});
    layout.selectedFlag[0]->show();
    layout.expBar.setPart(0.64f);
    layout.curExpLabel.setText("640");
    layout.exptoItemBtn.disable();
});

const Sample tip("look: spirit_get_tip", [](Scene&) {
    Stage::get().replace(std::make_unique<Collecting>(SampleGame::get(), 3));
    // This one is no popup: the layout gets a node of its own at z 100, which takes the stage's
    // full size before the layout is built into it.
    auto& place = Stage::get().scene()->add(std::make_unique<Node>(), 100);
    place.setSize(Stage::get().size());
    SpiritSpiritGetTipLayout layout(place);
    const std::vector<int> kinds{6205, 6104, 6206, 6112, 6103, 6210, 6203, 6108, 6305, 6404};
    for (size_t i = 0; i < 10; i++) {
        const data_item_item& item = table<data_item_item>().get(kinds[i]);
        layout.nameLabel[i]->setText(item.name);
        layout.nameLabel[i]->setColor(NAME_COLOR[size_t(item.quality)]);
    }
});

void showOrbInfo(int kind, int level, bool alone)
{
    auto& layout = openOverLake<SpiritSpiritDescLayout>({615, 425});
    const data_item_item& item = table<data_item_item>().get(kind);
    layout.titleLabel.setText(common::getLanguageString("@zhenqixx"));
    layout.ground.setPicture("item_card_bg_" + std::to_string(item.quality) + ".png");
    // Neither level nor name on the icon, as the window has labels for both.
    showOrb(layout.iconSprite, kind, -1, false);
    layout.nameLabel.setText(item.name);
    layout.nameLabel.setColor(NAME_COLOR[size_t(item.quality)]);
    layout.grade.show(item.quality);
    // A kind without a pos is shown as type 51.
    layout.spiritTypeLabel.setText(table<data_jingyuantype_jingyuantype>().get(item.pos.value_or(51)).name);
    layout.spiritLevelLabel.setText(std::to_string(level));
    layout.propNode[0]->show();
    layout.propNameLabel[0]->setText("生命：");
    layout.propValueLabel[0]->setText("+3640");
    // An orb that is merely looked at goes without this button.
    layout.changeBtn.setVisible(!alone);
}
const Sample own("look: spirit_desc", [](Scene&) { showOrbInfo(6404, 12, false); });
const Sample view("look: spirit_desc, only to see", [](Scene&) { showOrbInfo(6304, 0, true); });

const Sample introduction("look: spirit_info", [](Scene&) {
    auto& layout
        = openOverLake<SpiritSpiritInfoLayout>({616, std::min(780.f, Stage::get().size().height - 60)});
    layout.titleLabel.setText(common::getLanguageString("@zhenqijs"));
    const std::vector<std::string> names{"nsjq", "dyjf", "jzrx", "shjd", "wqcy"};
    // Five tabs of 163 take 815, more than the 616 of the window, so the view is clipped below.
    for (size_t i = 0; i < 5; i++) {
        auto& cell = layout.listBtnView.add<Node>();
        SpiritSpiritTypeBtnLayout button(cell);
        cell.setPosition(float(i) * 163, 0);
        button.tag_name.setPicture("spirit_desc_" + names[i] + ".png");
        // Index 3 is master 4, whose picture and text follow.
        button.highlightBoard.setVisible(i == 3);
    }
    layout.listBtnView.setClipped(true);
    layout.iconImageSprite.setPicture("spirit_p_4.png");
    auto& name = layout.selectedSpiritNameBg.add<Label>("三花聚顶", textStyle("light"));
    name.setAnchor(0.5f, 0.5f);
    name.setPosition(78, 20);
    layout.spiritDescLabel.add(getRichText(table<data_juyuan_juyuan>().get(4).explain, 480));
    layout.spiritListView.setClipped(true);
    const float top = layout.spiritListView.size().height;
    // Kinds 6303 to 6314, then 6203 to 6205, three to a row.
    for (int i = 0; i < 15; i++) {
        auto& place = layout.spiritListView.add<Node>();
        showOrb(place, i < 12 ? 6303 + i : 6191 + i);
        // Rows count down from the top: orb 4 is the second of row 1, at x 122 and 288 below the
        // top.
        place.setPosition(float(i % 3) * 120 + 2, top - float(i / 3 + 1) * 144);
    }
    layout.downArrow.show();
});

struct OrbListRow : Node {
    void refresh(int index)
    {
        // The index picks the kind directly, so the list must not have more rows than there are
        // kinds here: seven.
        static const std::vector<int> s_kinds{6404, 6306, 6207, 6313, 6212, 6110, 6303};
        const data_item_item& item = table<data_item_item>().get(s_kinds[size_t(index)]);
        showOrb(m_layout.iconSprite, item.id, -1, false);
        m_layout.itemNameLabel.setText(item.name);
        m_layout.itemNameLabel.setColor(NAME_COLOR[size_t(item.quality)]);
        m_layout.qualitySprite.setPicture("item_board_num_" + std::to_string(item.quality) + ".png");
        // Levels 24, 19, 14 and 9, then 0 for the rest.
        m_layout.lvLabel.setText("LV." + std::to_string(index < 4 ? 24 - index * 5 : 0));
        // Orbs with pos 51 show experience in place of an attribute, and further down they lose
        // the upgrade button.
        m_layout.propLabel[0]->setText(item.pos == 51 ? "经验：1500" : "生命+3640");
        m_layout.propLabel[1]->setText(index % 3 ? "" : "物伤加成+1250");
        m_layout.equipHeroName.setText(index < 3 ? "装备于燕归来" : "");
        m_layout.upgradeBtn.setVisible(item.pos != 51);
    }
    SpiritSpiritItemLayout m_layout{*this};
};

const Sample list("look: spirit_item", [](Scene&) {
    // The scene is changed while it is still in hand and goes on the stage when it is complete.
    // Hiding infoView leaves the place to the list, and the second tab, index 1, is marked to fit.
    auto scene = std::make_unique<Collecting>(SampleGame::get(), 3);
    scene->m_layout.infoView.hide();
    CtrlBtnGroupAsMenu(scene->m_tabs.tab, {}, 1);
    addRows<OrbListRow>(scene->m_layout.listView, 7, [](OrbListRow& row, int index) { row.refresh(index); });
    Stage::get().replace(std::move(scene));
});

}
