/*
 * Shows the bag's layouts filled with fixed examples, to judge their look without a server. Each
 * sample at the end calls open(), which replaces the scene by a Screen for one tab and one mode;
 * the Screen then fills its list with rows. The rows take names, icons and descriptions from the
 * item table, while counts, levels, wearers and prices are made up here. Buttons have no actions.
 */
#include "constant/Things.h"
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/SampleGame.h"
#include "utility/Func.h"
#include "utility/Icon.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"

#include "layouts/bag/bag_bottom_frame.h"
#include "layouts/bag/bag_object_item.h"
#include "layouts/bag/bag_skill_item.h"
#include "layouts/bag/bag_tab_view.h"

namespace {

// Chooses between the button for using and the price with its tick, in the rows as well as in the
// bottom frame.
enum class Mode { Use, Sale };

struct Stack {
    int id, count;
};
// Counts from one digit to three, to see how the number fits. The ids must be in the item table,
// as the rows look them up there.
const std::vector<Stack> s_items{
    {4007, 24}, {4001, 8}, {57, 1}, {4088, 156}, {4023, 3}, {4019, 12}, {4016, 40}};
const std::vector<Stack> s_gifts{
    {4901, 6}, {4902, 12}, {4904, 1}, {4909, 2}, {4905, 320}, {4907, 7}, {4908, 5}};

struct ItemRow final : Node {
    void show(const Stack& stack, Mode mode, bool chosen)
    {
        const auto& item = table<data_item_item>()[stack.id];
        m_layout.icon.refreshIcon({.type = ITEM_TYPE(item.type), .id = item.id});
        showName(m_layout.nameLabel, {.type = ITEM_TYPE(item.type), .id = item.id});
        m_layout.numLabel.setText(std::to_string(stack.count));
        m_layout.descLabel.setText(item.describe);
        // Things of type 11 get the button even when they have no effect of their own.
        m_layout.useBtn.setVisible(mode == Mode::Use && (item.effecttype || item.type == 11));
        m_layout.saleNode.setVisible(mode == Mode::Sale);
        // An invented price that merely differs by quality: quality 3 gives 1200. The table's
        // price is not used.
        m_layout.price.setText(std::to_string(400 * item.quality));
        m_layout.selectBtn.setSelected(chosen);
    }
    BagBagObjectItemLayout m_layout{*this};
};

// The natures are finished texts, of which the row shows three at most. An empty wearer means that
// nobody reads the book.
struct Book {
    int id, level, refined;
    std::vector<std::string> natures;
    std::string wearer;
};
// Chosen to cover the cases: worn and unworn, refined by 0, 3 and 10, and with none to three
// natures.
const std::vector<Book> s_books{{5015, 42, 3, {"攻击+24.80%"}, "燕归来"},
    {5017, 36, 0, {"攻击+22.40%", "生命+4.20%"}, "闻人素"}, {5846, 0, 0, {}, {}},
    {5003, 12, 10, {"生命+6.40%", "物防+2.10%", "法防+2.10%"}, {}}, {5005, 8, 0, {"攻击+8.40%"}, {}},
    {5016, 1, 0, {"攻击+8.40%"}, {}}};

struct BookRow final : Node {
    void show(const Book& book, Mode mode, bool chosen)
    {
        const auto& item = table<data_item_item>()[book.id];
        // A position above 100 marks a book that is fed to others. One without a position counts
        // as 0 and so does not teach.
        const bool teaches = item.pos.value_or(0) > 100;
        m_layout.icon.refreshIcon({.type = ITEM_TYPE(item.type), .id = item.id});
        m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(item.quality) + ".png");
        m_layout.gradeLabel.setText(std::to_string(item.equip_level));
        // An item without a position equals neither number and gets the second flag.
        m_layout.flag.setPicture(
            item.pos == 5 || item.pos == 101 ? "item_board_ng.png" : "item_board_wg.png");
        showName(m_layout.nameLabel, {.type = ITEM_TYPE(item.type), .id = item.id});
        m_layout.refineLabel.setText(book.refined ? "+" + std::to_string(book.refined) : "");
        m_layout.levelLabel.setText("LV." + std::to_string(book.level));
        // Goes through the three labels and not through the natures, so that those left over are
        // emptied.
        for (size_t i = 0; i < 3; i++)
            m_layout.nature[i]->setText(i < book.natures.size() ? book.natures[i] : "");
        // Natures and experience exclude each other: a teaching book shows what it yields, another
        // one its natures.
        m_layout.natureNode.setVisible(!teaches);
        m_layout.expLabel.setText("提供经验：" + std::to_string(item.exp));
        m_layout.expLabel.setVisible(teaches);
        m_layout.equipAt.setText(book.wearer.empty() ? "" : "装备于" + book.wearer);
        m_layout.equipAt.setVisible(mode == Mode::Use && !book.wearer.empty());
        m_layout.useNode.setVisible(mode == Mode::Use && !teaches);
        m_layout.saleNode.setVisible(mode == Mode::Sale);
        m_layout.price.setText("128000");
        m_layout.selectBtn.setSelected(chosen);
    }
    BagBagSkillItemLayout m_layout{*this};
};

// Tabs are counted from 0: things, books, gifts. Another number would reach beyond the array of
// names.
struct Screen final : BaseScene {
    Screen(Game& game, int tab, Mode mode)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        // Set by hand, because the screen is built directly and not by a change of state.
        game.currentState = GAME_STATE::STATE_BEIBAO;
        for (int i = 0; i < 3; i++)
            m_tabs.tab[size_t(i)]->setSelected(i == tab);
        m_layout.kindLabel.setText(std::array{"道具", "武学", "礼品"}[size_t(tab)]);
        m_layout.numLabel.setText("32/100");
        m_layout.useNode.setVisible(mode == Mode::Use);
        m_layout.saleNode.setVisible(mode == Mode::Sale);
        // Fixed texts, not worked out from the rows that are ticked below.
        m_layout.sellNum.setText("2");
        m_layout.totalNum.setText("986400");
        // The things' rows hold their list by reference, which is sound because both lists live as
        // long as the program. Books tick every second row, things the second and third.
        if (tab == 1)
            addRows<BookRow>(m_layout.listView, int(s_books.size()),
                [mode](BookRow& row, int i) { row.show(s_books[size_t(i)], mode, i % 2); });
        else
            addRows<ItemRow>(m_layout.listView, int(s_items.size()),
                [mode, &stacks = tab ? s_gifts : s_items](
                    ItemRow& row, int i) { row.show(stacks[size_t(i)], mode, i == 1 || i == 2); });
    }

    // Both layouts hang on nodes of the base scene, which is complete by the time they are made;
    // the constructor's body can then fill them.
    BagBagTabViewLayout m_tabs{subTop()};
    BagBagBottomFrameLayout m_layout{content()};
};

void open(int tab, Mode mode)
{
    Stage::get().replace(std::make_unique<Screen>(SampleGame::get(), tab, mode));
}

const Sample items("look: bag", [](Scene&) { open(0, Mode::Use); });
const Sample books("look: bag, books", [](Scene&) { open(1, Mode::Use); });
const Sample gifts("look: bag, gifts", [](Scene&) { open(2, Mode::Use); });
const Sample sale("look: bag, selling", [](Scene&) { open(0, Mode::Sale); });
const Sample bookSale("look: bag, selling books", [](Scene&) { open(1, Mode::Sale); });

}
