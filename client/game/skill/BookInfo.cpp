// All about a martial-art book that somebody has: its values, what it unlocks, whose fates it completes. From
// here its owner feeds, refines and changes it.
#include "constant/OpenCheckType.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_refine_refine.h"
#include "engine/Log.h"
#include "game/OpenCheck.h"
#include "game/owned/BookModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/ThingWindow.h"
#include "game/popups/InfoRows.h"
#include "game/popups/InfoWindow.h"
#include "game/skill/BookTexts.h"
#include "game/skill/skill.h"
#include "rules/BookRules.h"
#include "rules/HeroRules.h"
#include "utility/ExactValue.h"
#include "utility/Motion.h"
#include "utility/TipLabel.h"

#include "layouts/skill/skill_detail.h"
#include "layouts/skill/skill_info.h"
#include "layouts/skill/skill_jiban.h"
#include "layouts/skill/skill_jiban_bg.h"

namespace {

// As it is now, whoever has it.
struct Book {
    int item = 0;
    int level = 0;
    int refined = 0;  // How often.
};

// A view with a line-up is looked up there by pos and subpos, any other by id among the player's
// own books. Both kinds of record count refinings in propsN. Nothing found gives nullopt.
std::optional<Book> bookOf(Game& game, const ThingView& view)
{
    if (view.lineUp) {
        const WornItem* worn = view.lineUp->item(view.pos, view.subpos);
        return worn ? std::optional(Book{worn->resId, worn->level, worn->propsN}) : std::nullopt;
    }
    const BookRecord* own = game.get<BookModel>().find(view.id);
    return own ? std::optional(Book{own->resId, own->level, own->propsN}) : std::nullopt;
}

// Items without a row share one empty row that lives as long as the program, so BookInfo can keep
// a reference either way. Such an item has no fates to list.
const data_refine_refine& refineOf(int item)
{
    static const data_refine_refine s_none{};
    const data_refine_refine* row = table<data_refine_refine>().find(item);
    return row ? *row : s_none;
}

constexpr float s_fate = 104;  // Its height in the list.

// The window serves three cases: a book in a line-up, which is only looked at, a kind of book that
// nobody owns, and one of the player's own. It draws the Book it was given once and doesn't follow
// the model afterwards.
class BookInfo final : public ShadeLayer {
public:
    // Members are set in the order of their declaration, and that order counts: heightOfAll needs
    // m_refine, and both layouts are built inside m_frame.
    BookInfo(Game& game, const ThingView& view, const Book& book)
        : m_game(game)
        , m_view(view)
        , m_item(table<data_item_item>().get(book.item))
        , m_refine(refineOf(book.item))
        , m_frame(addFrame({616, std::min(heightOfAll(), size().height - 60)}))
    {
        showButtons();
        showName(book);
        showValues(book);
        showUnlocked(book);
        showFates();
        showTexts(m_content.scrollView, m_content.texts, m_content.fade);
        popUp(m_frame);
    }

private:
    // Three fates give 760 + 3 × 104 = 1072; the constructor cuts that to the screen's height less
    // 60.
    float heightOfAll() const { return 760 + s_fate * float(m_refine.arr_jiban.size()); }
    bool isOthers() const { return m_view.lineUp != nullptr; }
    bool isKind() const { return !isOthers() && !m_view.id; }  // Nobody's.

    void showName(const Book& book)
    {
        const int refined = BookRules::refineLevel(book.item, book.refined);
        m_content.skillImage.show(ITEM_TYPE::wuxue, book.item);
        m_content.itemNameLabel.setText(m_item.name);
        m_content.itemNameLabel.setColor(ResMgr::getNameColor(m_item.quality));
        m_content.refineLevel.setText(refined ? "+" + std::to_string(refined) : "");
        m_content.stars.show(m_item.quality);
        m_content.curLvLabel.setText(std::to_string(book.level));
        m_content.descLabel.setText(m_item.describe);
    }

    // Only positive rates take a line, and they close up: if the second rate alone is positive, it
    // stands in the first line. The lines left over are hidden.
    void showValues(const Book& book)
    {
        const std::array rates = BookRules::baseRate(book.item, book.level);
        size_t line = 0;
        for (size_t i = 0; i < rates.size(); i++) {
            if (rates[i] <= 0)
                continue;
            m_content.baseName[line]->setText(ResMgr::getNatureName(BASE_PROP_MAPPPING[i]) + "：");
            // The line moves on only here, after the name has been set, so that name and value
            // share it. There must be at least as many lines as positive rates.
            m_content.baseValue[line++]->setText(
                "+" + ResMgr::getNatureValue(BASE_PROP_MAPPPING[i], rates[i], 2));
        }
        for (; line < m_content.base.size(); line++)
            m_content.base[line]->hide();

        const bool refines = BookRules::canRefine(book.item) && !isKind();
        m_content.refineNode.setVisible(refines);
        for (size_t i = 0; i < m_content.refine.size(); i++) {
            // refines has to be tested first: arr_nature2 is followed only for a book that can be
            // refined, since the empty row has no list to offer.
            const bool has = refines && i < m_refine.arr_nature2->size();
            m_content.refine[i]->setVisible(has);
            if (!has)
                continue;
            const int nature = (*m_refine.arr_nature2)[i];
            // How often this one attribute has been raised, not the whole count. Raised twice by a
            // step of 50, it shows the exact value of 100. The product is taken in 64 bits.
            const int raised = BookRules::raised(book.item, int(i), book.refined);
            m_content.refineName[i]->setText(ResMgr::getNatureName(nature) + "：");
            m_content.refineValue[i]->setText(raised
                    ? "+" + ResMgr::getExactValue(nature, int64_t(raised) * (*m_refine.arr_value2)[i])
                    : "0");
        }
    }

    // The layout sets how many unlocks fit; further ones aren't shown. Without any, the first line
    // stays visible with the text it already has.
    void showUnlocked(const Book& book)
    {
        const std::vector<Unlock> unlocks = unlocksOf(book.item, book.level);
        for (size_t i = 0; i < m_content.unlock.size(); i++) {
            Label& line = *m_content.unlock[i];
            line.setVisible(
                i < std::max(unlocks.size(), size_t(1)));  // The first says that there is nothing.
            if (i >= unlocks.size())
                continue;
            const Unlock& unlock = unlocks[i];
            line.setText(unlock.nature + "：" + unlock.value
                + (unlock.open ? ""
                               : "（" + std::to_string(unlock.level) + common::getLanguageString("@jiesuo")));
            if (unlock.open)
                line.setColor(textStyle("accent").color);
        }
    }

    // arr_jiban and arr_card belong together by index. A fate whose hero is lacking or 0 is logged
    // and skipped, and the list is as high as the fates that remain.
    void showFates()
    {
        std::vector<std::pair<int, int>> fates;  // With their heroes.
        for (size_t i = 0; i < m_refine.arr_jiban.size(); i++) {
            if (i < m_refine.arr_card.size() && m_refine.arr_card[i])
                fates.emplace_back(m_refine.arr_jiban[i], m_refine.arr_card[i]);
            else
                logLine("please check arr_jiban and arr_card: sikllid = " + std::to_string(m_item.id));
        }
        m_content.jibanNode.setVisible(!fates.empty());
        m_content.jibanView.setSize(InfoWindow::rowWidth, s_fate * float(fates.size()));
        const SkillSkillJibanBgLayout ground(m_content.jibanView);
        for (size_t i = 0; i < fates.size(); i++) {
            Node& place = m_content.jibanView.add<Node>();
            // Heights count from the bottom, so the first fate gets the highest place: of three,
            // they stand at 208, 104 and 0.
            place.setPosition(0, s_fate * float(fates.size() - i - 1));
            showFate(place, fates[i].first, fates[i].second);
        }
    }
    void showFate(Node& place, int id, int hero) const
    {
        const SkillSkillJibanLayout layout(place);
        const data_jiban_jiban& fate = table<data_jiban_jiban>().get(id);
        const bool isLead = HeroRules::isLead(hero);
        // The lead's card depends on the player: the gender serves as card id, and the class goes
        // with it. Other heroes keep their own id and class 0.
        const int card = isLead ? m_game.player.m_gender : hero, cls = isLead ? m_game.player.m_class : 0;
        layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = card, .cls = cls});
        layout.jibanName.setText(fate.name);
        // A fate may name a hero that the card table doesn't have; then the text tells the id
        // instead of a name.
        layout.heroName.setText(table<data_card_card>().find(card)
                ? m_game.player.getHeroName(card)
                : common::getLanguageString("@NoCardID", card));
        layout.heroName.setColor(ResMgr::getHeroNameColor(card, cls));
        layout.descLabel.setText(fateText(fate));
    }

    // --- What its owner does ---

    void showButtons()
    {
        m_layout.closeBtn.onTap([this] { close(); });
        // A book in a line-up loses the whole menu. A kind that nobody owns keeps the confirm
        // button, but none of the four that act on an owned book, and the method returns before
        // giving those any handler.
        m_layout.bottomMenuNode.setVisible(!isOthers());
        m_layout.confirmBtn.setVisible(isKind());
        m_layout.confirmBtn.onTap([this] { close(); });
        if (isKind()) {
            for (Button* own :
                {&m_layout.takeOffBtn, &m_layout.changeBtn, &m_layout.refineBtn, &m_layout.qiangHuaBtn})
                own->hide();
            return;
        }
        // Taking off and changing make sense only where the caller has said how to change, so both
        // buttons hang on the same callback.
        m_layout.takeOffBtn.setVisible(bool(m_view.change));
        m_layout.takeOffBtn.onTap([this] { takeOff<BookModel>(m_game, *this, m_view.id); });
        m_layout.changeBtn.setVisible(bool(m_view.change));
        m_layout.betterDot.setVisible(hasBetter<BookModel>(m_game, m_view.id));
        m_layout.changeBtn.onTap([this] {
            // Copied before close(), because m_view belongs to this window and may go with it.
            const auto change = m_view.change;
            close();
            change();
        });
        m_layout.refineBtn.setVisible(BookRules::canRefine(m_item.id));
        m_layout.refineBtn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(
                OPENCHECK_TYPE::NeiWaiGong_JingLian, m_game.player, [this] { improve(openBookRefine); });
        });
        m_layout.qiangHuaBtn.setVisible(BookRules::canGrow(m_item.id));
        m_layout.qiangHuaBtn.onTap([this] {
            // The level is looked up at the tap, as the book may have grown since the window was
            // drawn.
            const BookRecord* own = m_game.get<BookModel>().find(m_view.id);
            if (own && own->level >= limitOf(Limit::Book))
                return show_tip_label("@KungfuMax");
            improve(openBookStrengthen);
        });
    }

    // Afterwards this window has nothing more to tell, unless nothing came of it.
    void improve(void (*open)(Game&, ObjectId, std::function<void()>))
    {
        // Level and refinings together show whether anything came of it: from (4, 3), a refining
        // leads to (4, 4). A book that has gone reads as (0, 0), which counts as a change too.
        const auto state = [this] {
            const auto book = bookOf(m_game, m_view).value_or(Book());
            return std::pair(book.level, book.refined);
        };
        hide();
        // before is taken as the callback is made, thus ahead of the other window's opening. Taken
        // inside the callback, it would equal the new state and no change would be noticed. The
        // callback is bound to this window's life, since it uses this.
        open(m_game, m_view.id, life().bind([this, state, before = state()] {
            show();
            closeWhenChanged<BookModel>(m_game, *this, state, before);
        }));
    }

    Game& m_game;
    const ThingView m_view;
    const data_item_item& m_item;
    const data_refine_refine& m_refine;
    Node& m_frame;
    SkillSkillInfoLayout m_layout{m_frame};
    SkillSkillDetailLayout m_content{placeOfContent(m_layout.content, m_view)};
};

}

// An empty view has neither line-up nor id, which is what makes isKind() true. The values are
// those of level 0.
void openBookInfo(Game& game, int book, std::function<void()> closed)
{
    openPopup(std::make_unique<BookInfo>(game, ThingView(), Book{.item = book}), std::move(closed));
}

void openBook(Game& game, const ThingView& view, std::function<void()> closed)
{
    // bookOf is passed along as the way to turn the view into a Book.
    openThing<BookInfo, BookModel>(game, view, bookOf, std::move(closed));
}
