/*
 * Fills the bag's row for one book and leads its buttons to the screens for strengthening and
 * refining. show() remembers the book's id and sorts the book by its position into one that grows,
 * one that teaches, or neither, on which natures, experience and buttons depend. The taps look up
 * by that id later, so show() must have run before them, and a row can be given another book at
 * any time.
 */
#include "game/Bag/BookRow.h"

#include "constant/OpenCheckType.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/OpenCheck.h"
#include "game/skill/skill.h"
#include "rules/BookRules.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

namespace {

constexpr int s_inner = 5, s_outer = 6;  // What can be learned and grows;
constexpr int s_teachesInner = 101, s_teachesOuter = 102;  // what it is fed with.

}

BookRow::BookRow(Game& game)
    : m_game(game)
    , m_books(game.get<BookModel>())
{
    addPressListener(m_layout.icon, [this] { openBook(m_game, {.id = m_id}); });
    m_layout.qianghuaBtn.onTap([this] { strengthen(); });
    m_layout.jinglianBtn.onTap([this] { refine(); });
}

void BookRow::show(ObjectId id, bool sells)
{
    m_id = id;
    const BookRecord& book = m_books.get(id);
    const auto& item = table<data_item_item>().get(book.resId);
    const int kind = item.pos.value_or(0);
    // Position 5, for example, grows: it shows natures and, outside selling, its buttons. Position
    // 101 teaches: it shows experience instead and has no buttons, but shares the flag of 5. With
    // any other position both are false.
    const bool grows = kind == s_inner || kind == s_outer,
               teaches = kind == s_teachesInner || kind == s_teachesOuter;
    const int refined = BookRules::refineLevel(book.resId, book.propsN);

    m_layout.icon.refreshIcon({.type = ITEM_TYPE::wuxue, .id = book.resId, .star = book.star});
    m_layout.gradeBg.setPicture("item_board_num_" + std::to_string(book.star) + ".png");
    m_layout.gradeLabel.setText(std::to_string(item.equip_level));
    m_layout.flag.setPicture(
        kind == s_inner || kind == s_teachesInner ? "item_board_ng.png" : "item_board_wg.png");
    m_layout.nameLabel.setText(item.name);
    m_layout.nameLabel.setColor(ResMgr::getNameColor(book.star));
    m_layout.refineLabel.setText(grows && refined ? "+" + std::to_string(refined) : "");
    m_layout.levelLabel.setText("LV." + std::to_string(book.level));
    m_layout.expLabel.setVisible(teaches);
    // What a teaching book yields is its own worth from the table and what it has already
    // gathered.
    m_layout.expLabel.setText(common::getLanguageString("@ExpAdd", item.exp + book.curExp));
    showNatures(book, grows);
    // Emptied, not skipped, when there is no wearer or the bag is selling, because the row may
    // have shown another book before.
    m_layout.equipAt.setText(
        book.cid && !sells ? common::getLanguageString("@EquipAt", m_game.player.getHeroName(book.cid)) : "");
    m_layout.useNode.setVisible(grows && !sells);
    m_layout.jinglianBtn.setVisible(BookRules::canRefine(book.resId));
}

// Values of 0 are left out, so the lines move up: rates of 0, 120 and 0 give one line. The place
// in baseRate picks the nature, so the index must be taken before leaving any out.
void BookRow::showNatures(const BookRecord& book, bool grows)
{
    std::vector<std::string> lines;
    for (size_t i = 0; grows && i < book.baseRate.size(); i++)
        if (const int value = book.baseRate[i])
            lines.push_back(ResMgr::getNatureName(BASE_PROP_MAPPPING[i]) + "+"
                + ResMgr::getNatureValue(BASE_PROP_MAPPPING[i], value, 2));
    // Brings the lines to the number of labels: missing ones become empty and wipe old text, and
    // surplus ones are cut, so the loop below stays within both.
    lines.resize(m_layout.nature.size());
    for (size_t i = 0; i < lines.size(); i++)
        m_layout.nature[i]->setText(lines[i]);
    m_layout.natureNode.setVisible(grows);
}

// The level is read from the model at the tap, so a book strengthened since show() is judged
// rightly. The book must still be in the model, as the result of find is not checked.
void BookRow::strengthen()
{
    if (m_books.find(m_id)->level >= limitOf(Limit::Book))
        return show_tip_label("@KungfuMax");
    openBookStrengthen(m_game, m_id);
}

void BookRow::refine()
{
    // Asked at the tap and not in show(), so that the player's present state decides. The button
    // stays visible and tells why it is closed.
    const auto gate = OpenCheck::getOpenLevelById(OPENCHECK_TYPE::NeiWaiGong_JingLian, m_game.player);
    if (!gate.open)
        return show_tip_label(gate.prompt);
    openBookRefine(m_game, m_id);
}
