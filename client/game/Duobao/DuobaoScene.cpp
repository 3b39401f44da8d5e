// Torn books: the player swipes from one to the next, looks for the pages that he lacks, and binds them.
#include "constant/SfxName.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/BaseScene.h"
#include "game/Duobao/DuobaoPopups.h"
#include "game/GameStateManager.h"
#include "game/OpenLayer.h"
#include "game/Refresher.h"
#include "game/Tutorial/Tutorial.h"
#include "game/owned/Things.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/skill/skill.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/Icon.h"
#include "utility/LowTip.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/duobao/duobao_bg.h"
#include "layouts/duobao/duobao_icon.h"
#include "layouts/duobao/duobao_item.h"
#include "layouts/duobao/duobao_up_tab.h"

namespace {

struct Page {
    int id = 0, held = 0;
};
// A book as the client keeps it: the server's counts, put into the order that the item table
// gives.
struct TornBook {
    int id = 0;
    std::vector<Page> pages;  // In the book's order.

    // Walks the table's order and looks up what the server told. A page the server didn't name is
    // left out, and a book without para1 gets no pages, which complete() and choose() both allow
    // for.
    explicit TornBook(const Duobao::Books::Book& told)
        : id(told.id)
    {
        if (const auto& order = table<data_item_item>().get(id).para1)
            for (const int page : *order)
                if (const auto found = told.pages.find(page); found != told.pages.end())
                    pages.push_back({page, found->second});
    }
    int complete() const  // How many can be bound.
    {
        // The scarcest page sets the number: held 2, 3 and 2 make 2 books. The check for an empty
        // list must come first, because std::ranges::min needs at least one element.
        return pages.empty() ? 0 : std::max(0, std::ranges::min(pages, {}, &Page::held).held);
    }
};

// Draws one book with its ring of pages and tells what lies under a touch. It keeps its own copy
// of the pages, so changed counts appear after the next show().
class BookView final : public Node {
public:
    void show(const TornBook& book)
    {
        const auto& item = table<data_item_item>().get(book.id);
        m_pages = book.pages;
        // fill() appends, so the icons of the last book must go first; else pageAt() would pair
        // old icons with new pages.
        m_icons.clear();
        m_layout.bookImage.setPicture(ResMgr::getLargeImage(ITEM_TYPE(item.type), item.id));
        m_layout.bookImage.setSize(216, 270);
        const Size base = m_layout.base.size();
        m_layout.bookImage.setPosition(base.width / 2 + float(item.posX), base.height / 2 + float(item.posY));
        m_layout.nameLabel.setText(item.name);
        m_layout.nameLabel.setColor(ResMgr::getItemNameColor(item.id, ResMgr::Ground::Dark));
        // ring[0] belongs to three pages, ring[1] to four and so on. A count without a ring hides
        // them all.
        for (size_t i = 0; i < m_layout.ring.size(); i++)
            m_layout.ring[i]->setVisible(i + 3 == m_pages.size());
        // Of these four calls, the one whose array size equals the number of pages does the work;
        // the rest return at once. With fewer than three or more than six pages m_icons stays
        // empty, and pageAt() finds nothing.
        fill(m_layout.three, m_layout.threeNum);
        fill(m_layout.four, m_layout.fourNum);
        fill(m_layout.five, m_layout.fiveNum);
        fill(m_layout.six, m_layout.sixNum);
    }
    // m_icons and m_pages run in step, so an icon's index is its page's index. The pointer leads
    // into m_pages and holds until the next show().
    const Page* pageAt(Vec2 screen) const
    {
        for (size_t i = 0; i < m_icons.size(); i++)
            if (m_icons[i]->holds(screen))
                return &m_pages[i];
        return nullptr;
    }
    // A square of 250 by 250 about the middle, measured in the view's own coordinates. It can
    // overlap page icons, so ask pageAt() first.
    bool isOnBook(Vec2 screen) const
    {
        constexpr float s_half = 125;
        const Vec2 at = fromScreen(screen);
        return std::abs(at.x - size().width / 2) <= s_half && std::abs(at.y - size().height / 2) <= s_half;
    }
    Node& effects() { return m_layout.effectNode; }

private:
    template <size_t N> void fill(const std::array<Icon*, N>& icons, const std::array<Label*, N>& numbers)
    {
        if (m_pages.size() != N)
            return;
        for (size_t i = 0; i < N; i++) {
            const Page& page = m_pages[i];
            icons[i]->refreshIcon(
                {.type = ITEM_TYPE(table<data_item_item>().get(page.id).type), .id = page.id});
            // A page that the player lacks is darkened; the default colour must be set again for
            // the others, because the icons are reused from book to book.
            icons[i]->setTint(page.held > 0 ? Color() : Color::hex(0x5a5048));
            numbers[i]->setText(std::to_string(page.held));
            m_icons.push_back(icons[i]);
        }
    }

    std::vector<Page> m_pages;
    std::vector<Icon*> m_icons;
    DuobaoDuobaoItemLayout m_layout{*this};
};

class BookCell final : public Node {
public:
    void refresh(int book, bool isShown)
    {
        m_layout.icon.refreshIcon({.type = ITEM_TYPE(table<data_item_item>().get(book).type), .id = book});
        m_layout.frame.setVisible(isShown);
    }

private:
    DuobaoDuobaoIconLayout m_layout{*this};
};

// Two lists of books, inner and outer, with one book shown large and a strip of icons for the
// rest. Whatever changes the shown book ends in choose(), which keeps strip, view and buttons in
// agreement. New lists come through show(), which finds the shown book again by its id.
class DuobaoScene final : public BaseScene {
public:
    DuobaoScene(Game& game, const Duobao::Books& first)
        : BaseScene(game, {.bgImage = "bg/duobao_bg.jpg", .isOther = true})
        , m_strip(m_layout.iconList.add<TableViewExt>({.size = m_layout.iconList.size(),
              .createFunc =
                  [this](int i) {
                      auto cell = std::make_unique<BookCell>();
                      refresh(*cell, i);
                      return cell;
                  },
              .refreshFunc = [this](Node& cell, int i) { refresh(static_cast<BookCell&>(cell), i); },
              .cellSize = {105, 105},
              .touchFunc = [this](Node&, int i) { choose(size_t(i)); }}))
        , m_view(m_layout.bookView.add<BookView>())
    {
        CtrlBtnGroupAsMenu(m_tabs.tab, [this](int tab) {
            m_tab = size_t(tab);
            open(0);
        });
        m_tabs.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_HUODONG); });
        m_layout.mixBtn.onTap([this] { bindPages("1"); });
        m_layout.mixAllBtn.onTap([this] { bindPages("2"); });
        m_layout.shieldBtn.onTap([this] { openShield(m_game, m_tokens); });
        const Size place = m_layout.bookView.size();
        m_home = {place.width / 2, place.height / 2};
        m_view.setAnchor(0.5f, 0.5f);
        m_view.setPosition(m_home);
        // Fits the view into 97 percent of the place's height, but enlarges it by no more than
        // 1.25: a place 600 high and a view 500 high give 1.164.
        m_view.setScale(std::min(1.25f, place.height / m_view.size().height * 0.97f));
        m_layout.bookView.setTouchHandler({.began = [this](const Touch&) { return beginSwipe(); },
            .moved = [this](const Touch& touch) { swipe(touch); },
            .ended = [this](const Touch& touch) { endSwipe(touch); },
            .cancelled = [this] { slideHome(); }});
        // Takes in the list whoever asked for it, which is why askAnew() passes an empty handler
        // for the reply.
        m_game.server.onReply<Duobao::Books>(*this, [this](const Duobao::Books& books) { show(books); });
        add<Refresher>(game, Duobao::getNeiWaiGongList());
        m_game.server.onReply<Duobao::useMianzhan>(
            *this, [this](const Duobao::ShieldUp& reply, const Duobao::useMianzhan& asked) {
                // A token is taken off here when the request's t was "1"; another t leaves the
                // number and just renews the time. On Unneeded both stay as they were.
                if (reply.refusal != Duobao::ShieldUp::Unneeded)
                    showShield(m_tokens - (asked.t == "1"), reply.seconds);
            });
        show(first);
    }

private:
    void onEnter() override  // Also from the holders of a page.
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        // True just when the scene was left before. On the first entry the constructor has shown a
        // fresh list, so asking again would be wasted; on a return a page may have been won
        // meanwhile.
        if (std::exchange(m_wasLeft, false))
            askAnew();
        OpenLayer::showNews(m_game, *this);
        screenReady();
    }
    void onExit() override
    {
        m_wasLeft = true;
        BaseScene::onExit();
    }

    // --- What the server tells ---

    void askAnew()
    {
        m_game.server.send(
            Duobao::getNeiWaiGongList(), *this, [](const Duobao::Books&) {},
            [](const Failure& failure) { failure.alert(); });
    }
    void show(const Duobao::Books& reply)
    {
        for (size_t tab = 0; tab < m_books.size(); tab++) {
            const auto& told = tab == 0 ? reply.inner : reply.outer;
            m_books[tab] = std::vector<TornBook>(told.begin(), told.end());
        }
        showShield(reply.shield.tokens, reply.shield.seconds);
        // The index may mean another book in the new list, so the id is what counts. If the book
        // is gone, or the tab is empty, open(0) takes over.
        const auto same = std::ranges::find(books(), m_shownId, &TornBook::id);
        open(same == books().end() ? 0 : size_t(same - books().begin()));
    }

    void showShield(int tokens, int64_t seconds)
    {
        m_tokens = tokens;
        // Kept as a moment, not as seconds left, so that the popups and the holders' scene can
        // compare it with the clock later.
        m_shieldedUntil = Clock::now() + std::chrono::seconds(seconds);
        m_tabs.timeBoard.setVisible(seconds > 0);
        countDown(
            m_tabs.timeLabel, seconds, [this] { m_tabs.timeBoard.hide(); },
            [](int64_t left) { return common::getLanguageString("@SurplusTime", format_time(left)); });
    }

    // --- Books ---

    const std::vector<TornBook>& books() const { return m_books[m_tab]; }
    // Null for an empty tab, where m_shown is 0 and so is the size. Callers must check it.
    const TornBook* shown() const { return m_shown < books().size() ? &books()[m_shown] : nullptr; }

    void open(size_t index)  // Of a new list.
    {
        // choose() overwrites m_shownId, so the old id is saved first. The strip jumps to the book
        // only if another one is shown now; a refresh of the same book asks for no scrolling.
        const int before = m_shownId;
        m_strip.resetListByNumChange(int(books().size()));
        choose(index);
        if (m_shownId != before)
            m_strip.scrollTo(int(m_shown), false);
    }
    // Index and id must be set before reloadData(), because refresh() compares each cell with
    // m_shown to place the frame. An index past the end counts as no book: the view and both
    // binding buttons vanish, and the label for the empty list appears.
    void choose(size_t index)
    {
        m_shown = index;
        const TornBook* book = shown();
        m_shownId = book ? book->id : 0;
        m_strip.reloadData();
        m_view.setVisible(book);
        m_layout.emptyLabel.setVisible(!book);
        m_layout.mixBtn.setVisible(book);
        // Binding all is offered from two complete sets on; with one it would do the same as the
        // plain button.
        m_layout.mixAllBtn.setVisible(book && book->complete() >= 2);
        if (!book)
            return;
        // The layout has rings for three to six pages. Other numbers get a tip, and the book is
        // still shown, though without page icons.
        if (book->pages.size() < 3 || book->pages.size() > 6)
            show_tip_label("@ServerBackError");
        m_view.show(*book);
        // Guidance may point at a page to look for although the book can be bound already; then it
        // moves on to the button for binding.
        if (book->complete() > 0 && guidanceLeadsTo("duobao_item"))  // To a page that he lacks.
            m_game.get<TutoMgr>().passTo("duobao_hecheng_btn");
    }
    void refresh(BookCell& cell, int i) { cell.refresh(books()[size_t(i)].id, size_t(i) == m_shown); }

    // --- From book to book ---

    Touched beginSwipe()
    {
        m_isLed = guidanceLeadsTo("duobao_item");  // Then a swipe is a tap, too.
        // No touch is taken without a book or while the view still slides, so two swipes can't
        // fight over its position.
        return shown() && !m_view.acting() ? Touched::Claimed : Touched::No;
    }
    void swipe(const Touch& touch)
    {
        // Follows the finger sideways from the resting place; the height stays, whatever the
        // finger does.
        if (touch.dragged && !m_isLed)
            m_view.setPosition(m_home.x + touch.at.x - touch.began.x, m_home.y);
    }
    // A third of the width decides. At a width of 640 that is about 213: a way of -205 slides
    // back, -230 turns to the next book, and 230 to the one before. At either end of the list the
    // book slides home however long the way is.
    void endSwipe(const Touch& touch)
    {
        if (!touch.dragged || m_isLed)
            return tapAt(touch.began);
        const float width = size().width, way = touch.at.x - touch.began.x;
        const bool isFar = std::abs(way) >= width / 3;
        if (isFar && way > 0 && m_shown > 0)
            turnTo(m_shown - 1, -width / 2);
        else if (isFar && way < 0 && m_shown + 1 < books().size())
            turnTo(m_shown + 1, width * 1.5f);
        else
            slideHome();
    }
    // The view already shows the new book when it is put beyond the edge, so it seems to come in
    // from there. At a width of 640 the next book starts at x = 960 and the one before at -320.
    void turnTo(size_t index, float from)
    {
        choose(index);
        m_strip.scrollTo(int(index));
        m_view.setPosition(from, m_home.y);
        slideHome();
    }
    // The pause after the movement keeps acting() true, so beginSwipe() refuses touches for 250 ms
    // in all.
    void slideHome() { m_view.run(moveTo(m_home, 100ms).then(delay(150ms))); }

    void tapAt(Vec2 at)
    {
        // Pages go before the book, because their icons may lie within its square. The place is
        // where the touch began, so a swipe under guidance still hits what was pointed at.
        if (const Page* page = m_view.pageAt(at)) {
            ResMgr::playSfx(SFX_NAME::u_queding);
            openPage(m_game, page->id, page->held, m_shieldedUntil);
        } else if (m_view.isOnBook(at)) {
            ResMgr::playSfx(SFX_NAME::u_queding);
            openBookInfo(m_game, m_shownId);
        }
    }

    // --- Binding ---

    void bindPages(const std::string& howMany)
    {
        // Needs one complete set; without it the player gets a tip and nothing is sent.
        if (!shown() || shown()->complete() < 1)
            return show_tip_label("@FragmentEnough");
        m_game.server.send(
            Duobao::synth{m_shownId, howMany}, *this,
            [this](const Duobao::Bound& reply) {
                // With full bags the reply counts as not bound: the counts stay, and the player is
                // asked to make room.
                if (!reply.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                celebrate(reply);
            },
            [this](const Failure& failure) {
                // An answer can get lost after the server has bound the book, so what the client
                // knows of the player's things is marked as outdated instead of being trusted.
                outdateThings(m_game);
                failure.tip();
            });
    }
    // A touch cuts it short.
    void celebrate(const Duobao::Bound& reply)
    {
        // Takes the pages off at once, without waiting for a new list: held 2, 3 and 2 with a
        // count of 2 become 0, 1 and 0. The fresh list is asked for when the book's popup closes.
        for (TornBook& book : m_books[m_tab])
            if (book.id == reply.book)
                for (Page& page : book.pages)
                    page.held = std::max(0, page.held - reply.count);
        choose(m_shown);
        MaskLayer& mask = add<MaskLayer>({.color = {0, 0, 0, 0}});
        // Three things can call this: a touch, the end of the effect and the timer. The first
        // raises m_celebration and the later ones see another number and return. If number is 1,
        // the first call makes it 2, so the timer doesn't reach for the mask that is already
        // removed.
        const auto end = [this, &mask, book = reply.book, number = ++m_celebration] {
            if (number != m_celebration)
                return;
            m_celebration++;
            mask.remove();
            show_low_tip("@SuccessSynth");
            openBookInfo(m_game, book, life().bind([this] { askAnew(); }));
        };
        mask.setTouchFunc(end);
        ResMgr::playSfx(SFX_NAME::u_duobaohecheng);
        m_view.effects().add(
            ResMgr::createArma({.armaName = "lianhuatexiao", .finishFunc = end, .owner = this}));
        after(4s, end);  // Should its end get lost.
    }

    std::array<std::vector<TornBook>, 2> m_books;  // Inner and outer arts.
    size_t m_tab = 0, m_shown = 0;
    // Outlives a change of lists, unlike m_shown; 0 stands for no book.
    int m_shownId = 0;
    int m_tokens = 0;
    Clock::Moment m_shieldedUntil;
    // m_isLed is settled when a touch begins and holds for the whole gesture, even if guidance
    // moves on meanwhile.
    bool m_wasLeft = false, m_isLed = false;
    int m_celebration = 0;  // Odd while one plays.
    Vec2 m_home;
    DuobaoDuobaoUpTabLayout m_tabs{subTop()};
    // The layouts must stay above m_strip and m_view: members are built in the order of
    // declaration, and both references are made inside m_layout.
    DuobaoDuobaoBgLayout m_layout{content()};
    TableViewExt& m_strip;
    BookView& m_view;
};

// The scene is made when the first list has come, so its constructor can show books at once.
const StateScreen books(GAME_STATE::STATE_DUOBAO, {OPENCHECK_TYPE::DuoBao}, [](StateChange& change) {
    change.ask(Duobao::getNeiWaiGongList(), [&change](const Duobao::Books& first) {
        change.show(std::make_unique<DuobaoScene>(change.game, first));
    });
});

}
