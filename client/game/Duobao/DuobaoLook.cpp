/*
 * Samples of the snatching screen with made-up counts, to look at books with different numbers of
 * fragments. show() replaces the scene by Books, which gathers the books of a tab, lists them as
 * Cells and puts the chosen one large into bookView as a Book. A most of 2 also brings up the time
 * board and mixAllBtn.
 */
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/duobao/duobao_bg.h"
#include "layouts/duobao/duobao_icon.h"
#include "layouts/duobao/duobao_item.h"
#include "layouts/duobao/duobao_up_tab.h"

namespace {

using common::getLanguageString;

class Book final : public Node {
public:
    // At most "most" of each fragment is there.
    Book(const data_item_item& book, int most)
    {
        m_layout.bookImage.setPicture(ResMgr::getLargeImage(ITEM_TYPE(book.type), book.id));
        m_layout.bookImage.setSize(216, 270);
        m_layout.nameLabel.setText(book.name);
        m_layout.nameLabel.setColor(ResMgr::getItemNameColor(book.id, ResMgr::Ground::Dark));
        // The first ring belongs to three fragments, so five of them show the one at index 2.
        for (size_t i = 0; i < m_layout.ring.size(); i++)
            m_layout.ring[i]->setVisible(i + 3 == book.para1->size());
        show(m_layout.three, m_layout.threeNum, *book.para1, most);
        show(m_layout.four, m_layout.fourNum, *book.para1, most);
        show(m_layout.five, m_layout.fiveNum, *book.para1, most);
        show(m_layout.six, m_layout.sixNum, *book.para1, most);
    }

private:
    template <size_t N>
    static void show(const std::array<Icon*, N>& icons, const std::array<Label*, N>& numbers,
        const std::vector<int>& fragments, int most)
    {
        // Called for four sizes with the same fragments. Where N differs from their number the
        // loop does nothing, so at most one set is filled.
        for (size_t i = 0; i < N && N == fragments.size(); i++) {
            // A most of 2 gives 2, 3, 2, 3 and so on, with none missing; otherwise it runs 1, 0,
            // 2, 1, 0, 2, so that darkened ones are seen too.
            const int have = most == 2 ? 2 + int(i) % 2 : int(i * 2 + 1) % 3;
            icons[i]->refreshIcon({.type = ITEM_TYPE::waigong_suipian, .id = fragments[i]});
            icons[i]->setTint(have ? Color::hex(0xffffff) : Color::hex(0x5a5048));
            numbers[i]->setText(std::to_string(have));
        }
    }

    DuobaoDuobaoItemLayout m_layout{*this};
};

class Cell final : public Node {
public:
    void refresh(const data_item_item& book, bool chosen)
    {
        m_layout.icon.refreshIcon({.type = ITEM_TYPE(book.type), .id = book.id});
        m_layout.frame.setVisible(chosen);
    }

private:
    DuobaoDuobaoIconLayout m_layout{*this};
};

struct Books final : BaseScene {
    Books(Game& game, int tab, int shown, int most)
        : BaseScene(game, {.bgImage = "bg/duobao_bg.jpg", .isOther = true})
    {
        // Tab 1 takes the books with pos 5, tab 2 those with 6. Rows without para1 are left out,
        // since Book reads it unchecked. The list below takes its length from m_books, so they are
        // gathered first.
        for (const data_item_item& item : table<data_item_item>())
            if (item.type == int(ITEM_TYPE::wuxue) && item.pos == 4 + tab && item.para1)
                m_books.push_back(&item);
        m_tabs.tab[size_t(tab - 1)]->setSelected(true);
        auto& list
            = m_layout.iconList.add<TableViewExt>(TableViewExt::Params{.size = m_layout.iconList.size(),
                .createFunc =
                    [this, shown](int index) {
                        auto cell = std::make_unique<Cell>();
                        cell->refresh(*m_books[size_t(index)], index == shown);
                        return cell;
                    },
                .refreshFunc =
                    [this, shown](Node& cell, int index) {
                        // The cast holds because the list's cells come from createFunc above.
                        static_cast<Cell&>(cell).refresh(*m_books[size_t(index)], index == shown);
                    },
                .cellNum = int(m_books.size()),
                .cellSize = {105, 105}});
        list.toTop();
        // Up to the sixth cell the list stays at its start. For shown 8 it moves by -315, three
        // cells, which brings the chosen one to where the sixth stood.
        if (shown > 5)
            list.setOffset({float(5 - shown) * 105, 0});
        Node& place = m_layout.bookView;
        auto& book = place.add<Book>(*m_books[size_t(shown)], most);
        book.setAnchor(0.5f, 0.5f);
        book.setPosition(place.size().width / 2, place.size().height / 2);
        // Fitted to the height of the place, but enlarged to 1.25 at most: 600 for a book of 500
        // gives 1.2.
        book.setScale(std::min(1.25f, place.size().height / book.size().height));
        m_tabs.timeLabel.setText(getLanguageString("@SurplusTime", "03:12:44"));
        m_tabs.timeBoard.setVisible(most == 2);
        m_layout.mixAllBtn.setVisible(most == 2);
    }

private:
    std::vector<const data_item_item*> m_books;
    DuobaoDuobaoUpTabLayout m_tabs{subTop()};
    DuobaoDuobaoBgLayout m_layout{content()};
};

// The tab counts from 1. The book is an index among that tab's books in table order and must be
// below their number.
void show(int tab, int book, int most)
{
    Game& game = SampleGame::get();
    game.player.m_battlepoint = 186520;
    Stage::get().replace(std::make_unique<Books>(game, tab, book, most));
}

const Sample three("look: snatching", [](Scene&) { show(1, 0, 1); });
const Sample four("look: snatching, four fragments", [](Scene&) { show(2, 3, 2); });
const Sample five("look: snatching, five fragments", [](Scene&) { show(1, 8, 1); });
const Sample six("look: snatching, six fragments", [](Scene&) { show(2, 14, 2); });

}
