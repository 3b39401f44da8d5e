/*
 * Draws the equipment list from fixed rows, to judge its look without owned pieces behind it. A
 * View picks one of three lists: whole pieces, fragments or the sale, and Screen shows that list
 * and hides the others. The rows take names, pictures and values from the item table and the rest
 * from the lists here. The samples at the end put a Screen on the stage, and the last one lays the
 * star box over the sale.
 */
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/Icon.h"
#include "utility/RewardEntry.h"
#include "utility/SellFrame.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/equip/equip_list_bg.h"
#include "layouts/equip/equip_list_item.h"
#include "layouts/hero/hero_quick_select.h"
#include "layouts/hero/hero_soul_item.h"
#include "layouts/hero/hero_up_tab.h"

namespace {

struct Piece {
    int id, level;
    // Empty when nobody wears it; the row then hides its wearer label.
    std::string wearer;
};
// The two worn pieces have to stay in front, because the sale leaves out the first two entries.
const std::vector<Piece> s_pieces{{1503, 84, "燕归来"}, {1506, 60, "闻人素"}, {1303, 36, {}}, {1301, 42, {}},
    {1304, 0, {}}, {1305, 8, {}}, {1206, 1, {}}, {1104, 1, {}}};

struct PieceRow final : Node {
    void show(const Piece& piece, bool selling, bool chosen)
    {
        const auto& item = table<data_item_item>()[piece.id];
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::zhuangbei, .id = item.id});
        m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(item.quality) + ".png");
        m_layout.gradeLabel.setText(std::to_string(item.equip_level));
        constexpr std::array tabs{"helment", "weapon", "ear", "armour"};
        // Places count from 1 and the array from 0: pos 2 takes tabs[1] and so
        // equip_weapon_tab.png. A kind without a place counts as 1; a place above 4 would reach
        // past the array.
        m_layout.tabIcon.setPicture(
            "equip_" + std::string(tabs[size_t(item.pos.value_or(1) - 1)]) + "_tab.png");
        showName(m_layout.nameLabel, {.type = ITEM_TYPE::zhuangbei, .id = item.id});
        m_layout.levelLabel.setText("LV." + std::to_string(piece.level));
        // Each label shows the starting value plus the level times its addition: 100 with 5 a
        // level makes 280 at level 36. Labels beyond the item's natures are emptied.
        for (size_t i = 0; i < m_layout.nature.size(); i++) {
            const bool has = i < item.arr_nature.size();
            m_layout.nature[i]->setText(has ? ResMgr::getNatureName(item.arr_nature[i]) + "+"
                        + std::to_string(item.arr_value[i] + piece.level * item.arr_addition[i])
                                            : "");
        }
        m_layout.equipAt.setText("装备于" + piece.wearer);
        m_layout.equipAt.setVisible(!piece.wearer.empty());
        // The buttons for use and the sale's price and tick take turns: a row shows one group or
        // the other.
        m_layout.useNode.setVisible(!selling);
        m_layout.xilianBtn.setVisible(item.polish);
        m_layout.saleNode.setVisible(selling);
        m_layout.price.setText(std::to_string(item.price));
        m_layout.selectBtn.setSelected(chosen);
    }
    EquipEquipListItemLayout m_layout{*this};
};

struct Fragments {
    int id, count;
};
const std::vector<Fragments> s_fragments{
    {2301, 18}, {2302, 10}, {2303, 7}, {2304, 1}, {2413, 12}, {2414, 3}, {2305, 2}};

struct FragmentRow final : Node {
    void show(const Fragments& fragments)
    {
        const auto& item = table<data_item_item>()[fragments.id];
        // The first number of para1 is how many fragments make a whole piece. The kind must have
        // para1 and it must not be empty, as neither is checked here.
        const int needed = item.para1->front();
        // Exactly the needed number is enough. The colour, the mark and the choice between the two
        // buttons all follow from this one test.
        const bool enough = fragments.count >= needed;
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE(item.type), .id = item.id});
        showName(m_layout.nameLabel, {.type = ITEM_TYPE(item.type), .id = item.id});
        m_layout.star.show(item.quality);
        m_layout.curNum.setText(std::to_string(fragments.count));
        m_layout.curNum.setColor(textStyle(enough ? "good" : "accent").color);
        m_layout.maxNum.setText("/" + std::to_string(needed));
        m_layout.done.setVisible(enough);
        m_layout.notDone.setVisible(!enough);
        m_layout.hechengBtn.setVisible(enough);
        m_layout.findBtn.setVisible(!enough);
    }
    HeroHeroSoulItemLayout m_layout{*this};
};

enum class View { Pieces, Fragments, Sale };

struct Screen final : BaseScene {
    Screen(Game& game, View view)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        const bool selling = view == View::Sale;
        m_tabs.tab[0]->setTitle(common::getLanguageString("@Equit"));
        m_tabs.tab[1]->setTitle(common::getLanguageString("@zbsuipian"));
        m_tabs.saleTitle.setText(common::getLanguageString("@SellEquips"));
        // The comparison serves as an index: false is tab 0, true is tab 1. A sale thus selects
        // tab 0, but its tabs are hidden two lines on.
        m_tabs.tab[view == View::Fragments]->setSelected(true);
        m_tabs.tip.show();
        m_tabs.tabs.setVisible(!selling);
        m_tabs.sale.setVisible(selling);
        m_layout.numLabel.setText("32");
        m_layout.maxNum.setText("/100");
        m_layout.equipPage.setVisible(view == View::Pieces);
        m_layout.debrisList.setVisible(view == View::Fragments);
        m_layout.saleList.setVisible(selling);
        if (view == View::Fragments)
            addRows<FragmentRow>(m_layout.debrisList, int(s_fragments.size()),
                [](FragmentRow& row, int i) { row.show(s_fragments[size_t(i)]); });
        else
            addRows<PieceRow>(selling ? m_layout.saleList : m_layout.equipList,
                int(s_pieces.size()) - 2 * selling, [selling](PieceRow& row, int i) {
                    // In a sale selling counts as 1, so the list is two rows shorter and row 0
                    // shows piece 2: eight pieces give six rows. Otherwise the offset is 0. Rows 1
                    // and 2 are marked as chosen in both, though the tick belongs to the sale.
                    row.show(s_pieces[size_t(i) + 2 * selling], selling, i == 1 || i == 2);
                });
        // The bar with the totals belongs to the sale alone.
        if (!selling)
            return;
        auto& bar = bottom().add<SellFrame>(
            {.leftTitle = "@SelectOK", .rightTitle = "@TotalSell", .icon = "theme/silver.png"});
        // Matches the two rows ticked above and has to be changed with them. The sum beside it is
        // fixed too and is not added up from the prices.
        bar.setLeftNum(2);
        bar.setRightNum(12800);
    }

    HeroHeroUpTabLayout m_tabs{subTop()};
    EquipEquipListBgLayout m_layout{content()};
};

void open(View view)
{
    // The new screen takes the place of the whole scene, so each sample starts from a clean stage.
    Stage::get().replace(std::make_unique<Screen>(SampleGame::get(), view));
}

struct StarBox final : ShadeLayer {
    StarBox()
    {
        // Grades run from 1 to 4 while the index starts at 0; the first two are ticked, so that
        // both states of the box can be seen.
        for (size_t i = 0; i < 4; i++) {
            m_layout.grade[i]->show(int(i) + 1);
            m_layout.star[i]->setSelected(i < 2);
        }
    }
    HeroHeroQuickSelectLayout m_layout{addFrame({480, 440})};
};

const Sample pieces("look: equipment", [](Scene&) { open(View::Pieces); });
const Sample fragments("look: equipment, fragments", [](Scene&) { open(View::Fragments); });
const Sample sale("look: equipment, selling", [](Scene&) { open(View::Sale); });
const Sample stars("look: equipment, stars", [](Scene&) {
    // The sale goes up first: the popup has to open on the new scene, not on the one being
    // replaced.
    open(View::Sale);
    openPopup(std::make_unique<StarBox>());
});

}
