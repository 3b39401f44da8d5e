/*
 * Shows the pet layouts filled with sample figures, each registered as a Sample that can be looked
 * at without playing. Names, stars, prices and skills come from the data tables, while levels,
 * classes and counts are made up from a row's index or written in place. The Bag scene has three
 * pages, and the windows are opened above a fresh Bag by openOverBag, which hands back the frame
 * that a layout is then built on. No server is asked and the buttons get no actions here.
 */
#include "data/data_pet_pet.h"
#include "data/data_petskill_petskill.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/SellFrame.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/richtext/richText.h"

#include "layouts/hero/hero_jinjie_cell.h"
#include "layouts/pet/pet_info.h"
#include "layouts/pet/pet_info_detail.h"
#include "layouts/pet/pet_intr_item.h"
#include "layouts/pet/pet_jiban_item.h"
#include "layouts/pet/pet_jinjie.h"
#include "layouts/pet/pet_jinjie_end.h"
#include "layouts/pet/pet_list_bg.h"
#include "layouts/pet/pet_list_item.h"
#include "layouts/pet/pet_skill_icon.h"
#include "layouts/pet/pet_skill_info.h"
#include "layouts/pet/pet_skill_item.h"
#include "layouts/pet/pet_soul_item.h"
#include "layouts/pet/pet_up_tab.h"

namespace {

// The order matters, since a row takes its class, its lock and its owner from its index here. A
// list must not ask for more rows than there are kinds: the pages use 9 and 7.
const std::vector<int> s_pets{10018, 10001, 10003, 10013, 10002, 10005, 10009, 10008, 10017};

// One row serves both the list and the sale. What belongs to the other use is hidden and not left
// out, so refresh sets the visibility of both halves whenever it runs.
struct PetRow : Node {
    void refresh(int index, bool sells)
    {
        const data_pet_pet& pet = table<data_pet_pet>().get(s_pets[size_t(index)]);
        // The first three rows are +3, +2 and +1. From index 3 on the class is 0, and its label
        // stays empty.
        const int cls = index < 3 ? 3 - index : 0;
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::chongwu, .id = pet.id, .cls = cls});
        m_layout.nameLabel.setText(pet.name);
        m_layout.nameLabel.setColor(NAME_COLOR[size_t(pet.star)]);
        m_layout.clsLabel.setText(cls ? "+" + std::to_string(cls) : "");
        m_layout.lock_icon.setVisible(index == 1 && !sells);
        // The levels fall by four from row to row: 42, 38, 34 and so on down to 10 at index 8.
        m_layout.lvLabel.setText("LV." + std::to_string(42 - index * 4));
        m_layout.qualityLabel.setText(common::getLanguageString("@Quolity") + std::to_string(pet.arr_zizhi));
        m_layout.star.show(pet.star);
        m_layout.qingyuanIcon.setVisible(index < 2 && !sells);
        m_layout.ownername.setText(index < 2 && !sells ? "装备于燕归来" : "");
        m_layout.qianghuaBtn.setVisible(!pet.isItem);
        m_layout.jinjieBtn.setVisible(pet.limit);
        m_layout.commonNode.setVisible(!sells);
        m_layout.sellNode.setVisible(sells);
        m_layout.sellPrice.setText(std::to_string(pet.price));
        // Indices 1, 4 and 7 are chosen, which makes the three that the bar below the sale speaks
        // of.
        m_layout.selIcon.setSelected(index % 3 == 1);
    }
    PetPetListItemLayout m_layout{*this};
};

// The first two rows have 36 pieces of 30 and can be put together; the others have 12 and show
// neither the button nor the mark of being done.
struct PieceRow : Node {
    void refresh(int index)
    {
        const data_pet_pet& pet = table<data_pet_pet>().get(s_pets[size_t(index)]);
        const bool whole = index < 2;
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::chongwu_suipian, .id = pet.id});
        m_layout.nameLabel.setText(pet.name + "碎片");
        m_layout.nameLabel.setColor(NAME_COLOR[size_t(pet.star)]);
        m_layout.curNum.setText(whole ? "36" : "12");
        m_layout.curNum.setColor(whole ? textStyle("good").color : textStyle("accent").color);
        m_layout.maxNum.setText("/30");
        m_layout.star.show(pet.star);
        m_layout.done.setVisible(whole);
        m_layout.undone.setVisible(!whole);
        m_layout.hechengBtn.setVisible(whole);
    }
    PetPetSoulItemLayout m_layout{*this};
};

enum class Page { Pets, Pieces, Sale };

// Only the list of the chosen page gets rows; the other two are hidden and stay empty. Pets and
// Sale share PetRow, while Pieces has a row of its own.
struct Bag final : BaseScene {
    explicit Bag(Game& game, Page page = Page::Pets)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        const bool sells = page == Page::Sale;
        // The comparison gives the index of the tab: 1 for the pieces, 0 otherwise. During a sale
        // the tabs are hidden anyway.
        CtrlBtnGroupAsMenu(m_tabs.tab, {}, page == Page::Pieces);
        m_tabs.redTag.show();
        m_layout.curNum.setText("28");
        m_layout.maxNum.setText("80");
        m_tabs.common.setVisible(!sells);
        m_tabs.sale.setVisible(sells);
        if (sells) {
            auto& bar = bottom().add<SellFrame>(
                {.leftTitle = "@selectedPet", .rightTitle = "@TotalSell", .icon = "#mm_silver.png"});
            // Three agrees with the rows that PetRow marks as chosen. The sum beside it is a fixed
            // figure and does not follow from their prices.
            bar.setLeftNum(3);
            bar.setRightNum(24000);
        }
        m_layout.petPage.setVisible(page == Page::Pets);
        m_layout.pieceList.setVisible(page == Page::Pieces);
        m_layout.saleList.setVisible(sells);
        if (page == Page::Pieces)
            addRows<PieceRow>(m_layout.pieceList, 7, [](PieceRow& row, int index) { row.refresh(index); });
        else
            addRows<PetRow>(sells ? m_layout.saleList : m_layout.listView, 9,
                [sells](PetRow& row, int index) { row.refresh(index, sells); });
    }

    // Both layouts are built by their initialisers, after the base scene and before the
    // constructor's body, which can therefore fill them at once.
    PetPetUpTabLayout m_tabs{subTop()};
    PetPetListBgLayout m_layout{content()};
};

const Sample pets(
    "look: pet_list_bg", [](Scene&) { Stage::get().replace(std::make_unique<Bag>(SampleGame::get())); });
const Sample pieces("look: pet_soul_item",
    [](Scene&) { Stage::get().replace(std::make_unique<Bag>(SampleGame::get(), Page::Pieces)); });
const Sample sale("look: pet_list_bg, sale",
    [](Scene&) { Stage::get().replace(std::make_unique<Bag>(SampleGame::get(), Page::Sale)); });

// An empty frame that pops up over a shade. It gives out its frame so that a layout can be built
// on it from outside.
struct Window final : ShadeLayer {
    explicit Window(Size size)
        : m_frame(addFrame(size))
    {
        popUp(m_frame);
    }
    Node& m_frame;
};

// Puts a fresh Bag on the stage, opens a window of this size over it and returns the window's
// frame. The popup owns the frame, so the reference is good for as long as the window is open.
Node& openOverBag(Size size)
{
    Stage::get().replace(std::make_unique<Bag>(SampleGame::get()));
    auto window = std::make_unique<Window>(size);
    // The reference is taken before the pointer is moved away. The window itself stays where it is
    // in memory, so the frame does too.
    Node& frame = window->m_frame;
    openPopup(std::move(window));
    return frame;
}

// A skill of none is an empty place; one that waits for a class names it.
void showSkill(Node& place, int id, int level, int waitsFor = 0)
{
    PetPetSkillIconLayout skill(place);
    skill.slot.setVisible(!id);
    skill.icon.setVisible(id);
    skill.levelPlate.setVisible(!waitsFor);
    skill.lock.setVisible(waitsFor);
    skill.lvLabel.setText(std::to_string(level));
    // Without an id there is no picture and no row in the table to take a name from.
    if (!id)
        return;
    skill.icon.showSkill(id);
    // A waiting skill shows the class it needs in place of its name, and the plate with its level
    // is hidden above.
    skill.name.setText(waitsFor ? common::getLanguageString("@SkillJinJieUnlock", waitsFor)
                                : table<data_petskill_petskill>().get(id).name);
    skill.name.setColor(NAME_COLOR[waitsFor ? 1 : 4]);
}

// Builds a layout on a node of its own, lets the caller fill it and appends it to the rows. The
// new node takes its size from the layout's root, since the rows are placed one after another by
// their sizes.
template <class Layout, class Fill> void addPart(Row& rows, Fill fill)
{
    auto part = std::make_unique<Node>();
    Layout layout(*part);
    fill(layout);
    // Read after the filling, so that a layout which changes its size with its content is measured
    // as it will be shown.
    part->setSize(layout.root().size());
    rows.add(std::move(part));
}

// The parts under the figures of a pet: its skills, its fate and its description, in this order.
// They are made before the window, because showPet works out the window's height from theirs.
std::unique_ptr<Row> partsOf(const data_pet_pet& pet, bool own)
{
    auto rows = std::make_unique<Row>(true, 18.f, Row::Align::Start);
    addPart<PetPetSkillItemLayout>(*rows, [&](auto& skills) {
        for (size_t i = 0; i < 4; i++) {
            const bool has = i < pet.skills.size();
            // An owned pet shows the levels 12, 7 and 2 in its first three places, any other shows
            // 1. Only the third and fourth place of an owned pet can wait for a class, which
            // skillAdd names. A kind with fewer than four skills leaves its last places empty.
            showSkill(*skills.skill[i], has ? int(pet.skills[i]) : 0, own ? 12 - int(i) * 5 : 1,
                has && own && i > 1 ? int(pet.skillAdd[i]) : 0);
        }
    });
    addPart<PetPetJibanItemLayout>(*rows, [&](auto& fate) {
        const std::string colour = own ? "#7a1b12" : "#6d5840";
        // The colour is part of the text, so the two cases differ in the markup and not in the
        // label.
        fate.fateText.add(getRichText(
            "<font size=\"22\" color=\"" + colour + "\">" + pet.fateDesc.value_or("") + "，攻击+11%</font>",
            526));
    });
    addPart<PetPetIntrItemLayout>(*rows, [&](auto& about) { about.descLabel.setText(pet.attribute); });
    return rows;
}

// The whole window for one kind, either as its owner sees it, with buttons and a lock, or as one
// only looks at it. The rows are laid into a scroll view that moves only if they do not fit.
void showPet(int id, bool own)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(id);
    auto rows = partsOf(pet, own);
    // The foot holds the buttons of an owner and is a mere margin otherwise. Rows of 300 make a
    // window of 300 + 396 + 104 = 800 for an owner and 722 for others.
    const float foot = own ? 104 : 26, height = rows->size().height + 396 + foot;
    // On a low stage the window stops 60 short of the full height, and the rest has to be
    // scrolled.
    PetPetInfoLayout window(openOverBag({616, std::min(height, Stage::get().size().height - 60)}));
    window.titleLabel.setText(common::getLanguageString("@PetInfo"));
    window.changeBtn.hide();
    window.qiangHuBtn.setVisible(own);
    window.jinJieBtn.setVisible(own);
    // Without buttons the details reach further down: they grow by 104 - 26 = 78 and start at 26.
    // For an owner the height stays as the layout has it.
    window.detailNode.setSize(616, window.detailNode.size().height + 104 - foot);
    window.detailNode.setPosition(0, foot);
    PetPetInfoDetailLayout detail(window.detailNode);
    detail.picture.show(ITEM_TYPE::chongwu, pet.id);
    detail.nameLabel.setText(pet.name);
    detail.nameLabel.setColor(NAME_COLOR[size_t(pet.star)]);
    detail.clsLabel.setText(own ? "+2" : "");
    detail.star.show(pet.star);
    detail.curLevel.setText(own ? "38" : "1");
    detail.maxLevel.setText("/42");
    // Nine times the base stands for a grown pet. The product is cut to a whole number, so 70.5
    // would show as 634.
    for (size_t i = 0; i < 4; i++)
        detail.basePropLabel[i]->setText(std::to_string(int(pet.base[i] * (own ? 9 : 1))));
    detail.lock_node.setVisible(own);

    Scroll& view = detail.scrollView;
    const bool scrolls = rows->size().height > view.size().height;
    // The content must have its size before the rows are placed, because their position is counted
    // from its height. A list that scrolls gets 30 to spare and one that fits gets 6.
    view.setContentSize({view.size().width, rows->size().height + (scrolls ? 30.f : 6)});
    view.setEnabled(scrolls);
    detail.fade.setVisible(scrolls);
    // With the anchor at the upper left corner the rows hang down from the top edge, six below it,
    // however high they are.
    rows->setAnchor(0, 1);
    rows->setPosition(0, view.contentSize().height - 6);
    // This gives the rows away, so whatever needs their size has to come before it.
    view.content().add(std::move(rows));
    view.toTop();
}
const Sample info("look: pet_info", [](Scene&) { showPet(10018, true); });
const Sample view("look: pet_info, only to see", [](Scene&) { showPet(10003, false); });

// With a next lesson the window is 480 high and shows both icons, the arrow and the price. After
// the last one it is 300 high, hides these and says that the limit is reached.
void showSkillInfo(bool teaches)
{
    PetPetSkillInfoLayout window(openOverBag({500, teaches ? 480.f : 300.f}));
    window.name_0.setText("活力");
    showSkill(window.icon1, 1, 12);
    showSkill(window.icon2, 1, 13);
    window.arrow.setVisible(teaches);
    window.icon2.setVisible(teaches);
    window.shuxing.setText("生命：");
    window.shuxingbase.setText("2560");
    window.shuxingadd.setText("+160");
    window.levelLimit.setText(teaches ? "" : common::getLanguageString("@petskillLimit"));
    window.spendNode.setVisible(teaches);
    window.confirmBtn.setVisible(teaches);
    window.spendtype1.setText(common::getLanguageString("@SilverCoin"));
    window.spendvalue1.setText("242880");
    window.spendtype2.setText("灵草：");
    window.spendvalue2.setText("1260/384");
}
const Sample skill("look: pet_skill_info", [](Scene&) { showSkillInfo(true); });
const Sample highest("look: pet_skill_info, highest", [](Scene&) { showSkillInfo(false); });

// Two cards side by side, the pet as it is and as it will be a class higher. The figures on the
// right are ten times the base against nine on the left.
const Sample advance("look: pet_jinjie", [](Scene&) {
    PetPetJinjieLayout window(openOverBag({616, std::min(800.f, Stage::get().size().height - 60)}));
    const data_pet_pet& pet = table<data_pet_pet>().get(10018);
    window.card_left.show(ITEM_TYPE::chongwu, pet.id);
    window.card_right.show(ITEM_TYPE::chongwu, pet.id);
    for (Label* name : {&window.leftName, &window.rightName}) {
        name->setText(pet.name);
        name->setColor(NAME_COLOR[size_t(pet.star)]);
    }
    window.leftCls.setText("+1");
    window.rightCls.setText("+2");
    window.leftStar.show(pet.star);
    window.rightStar.show(pet.star);
    window.lvl.setText("38");
    window.rightLv.setText("38");
    for (size_t i = 0; i < 4; i++) {
        window.baseState[i]->setText(std::to_string(int(pet.base[i] * 9)));
        window.right_state[i]->setText(std::to_string(int(pet.base[i] * 10)));
    }
    window.yuanfen.setText(pet.fateDesc.value_or("") + " 攻击+8%");
    window.right_yuanfen.setText(pet.fateDesc.value_or("") + " 攻击+11%");
    window.right_lock.setText(common::getLanguageString("@petgetskill") + "守护");
    window.cost_silver.setText("40000");
    // Each entry is the item, how many are held and how many are needed. The first has 260 of 200
    // and the second 18 of 25, so both colours of the number can be seen.
    const int costs[][3]{{4094, 260, 200}, {4091, 18, 25}};
    for (size_t i = 0; i < 2; i++) {
        const auto& [item, held, needed] = costs[i];
        auto& place = window.scrow_node.add<Node>();
        // The cells stand 107 apart, the first at 0.
        place.setPosition(float(i) * 107, 2);
        HeroHeroJinjieCellLayout cell(place);
        cell.icon.refreshIcon({.type = ITEM_TYPE::daoju, .id = item});
        cell.curNum.setText(std::to_string(held));
        cell.curNum.setColor(Color::hex(held < needed ? 0xff8a6a : 0xc9ffb0));
        cell.needNum.setText("/" + std::to_string(needed));
    }
});

// What is shown after an advance. It builds its layout right on the shade and has no frame of its
// own, unlike Window.
struct Advanced final : ShadeLayer {
    Advanced()
        : ShadeLayer(Color::hex(0x000000, 200))
    {
        const data_pet_pet& pet = table<data_pet_pet>().get(10001);
        m_layout.card.show(ITEM_TYPE::chongwu, pet.id);
        m_layout.star.show(pet.star);
        for (size_t i = 0; i < 5; i++) {
            // Row 0 is the level, which an advance leaves at 38. The other rows are the four base
            // figures, hence the index less one, and only they get an arrow.
            m_layout.before[i]->setText(i ? std::to_string(int(pet.base[i - 1] * 9)) : "38");
            m_layout.after[i]->setText(i ? std::to_string(int(pet.base[i - 1] * 10)) : "38");
            m_layout.up[i]->setVisible(i > 0);
        }
    }
    PetPetJinjieEndLayout m_layout{*this};
};
const Sample advanced("look: pet_jinjie_end", [](Scene&) {
    Stage::get().replace(std::make_unique<Bag>(SampleGame::get()));
    openPopup(std::make_unique<Advanced>());
});

}
