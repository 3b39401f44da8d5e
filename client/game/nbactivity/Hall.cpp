/*
 * Keeps the register of event pages and runs the scene that shows one of them below a row of
 * icons. Global HallEntry objects enter themselves in the register as they are constructed. A
 * change to the hall's state asks the server what is open, builds the scene and calls open(),
 * which lets the entry ask the page's own questions and hand back a finished page for show().
 * Later status replies go to follow(), which rebuilds the icons and leaves a page whose event is
 * over. Callbacks of an earlier open() are dropped by a counter.
 */
#include "game/nbactivity/Hall.h"

#include "constant/SfxName.h"
#include "data/data_jingcaihuodong_jingcaihuodong.h"
#include "engine/Unique.h"
#include "game/BaseSceneExt.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/owned/Things.h"
#include "network/messages/activity/status.h"
#include "network/messages/iap.h"
#include "network/messages/usr.h"
#include "utility/Covered.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ScrollArrows.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/nbhuodong/nbhuodong_icon.h"
#include "layouts/nbhuodong/nbhuodong_top.h"
#include "layouts/public/bottom_frame.h"

// The refresher starts without questions. HallEntry sets them after the page has shown its first
// replies, so a page made without asks() has none until it calls askFromNowOn().
HallPage::HallPage(const HallPlace& place)
    : m_game(place.game)
{
    setSize(place.size);
    m_game.server.onReply<RechargeList>(*this, [this](const RechargeList&) { askAnew(); });
    m_refresher.refused = [this](const Failure&) { refused.emit(); };
}

// Both handlers are empty, so neither the answer nor a failure changes anything on the page from
// here.
void HallPage::askNumbers()
{
    m_game.server.poll(
        getBaseInfo(), *this, [](const PlayerInfo&) {}, [](const Failure&) {});
}

void HallPage::failed(const Failure& failure)
{
    failure.tip();
    // A refusal is a definite no, so the page's own state is what needs asking again. After other
    // failures the outcome is unknown, and what he owns counts as outdated.
    if (failure.why == Failure::Refused)
        askAnew();
    else
        outdateThings(m_game);  // It may have been done.
}

namespace {

// The map lives inside the function because globals in other source files register themselves
// before main, in no fixed order between files. The first call makes it, whoever comes first.
std::map<nbActivityShowType, const AnyHallEntry*>& entries()
{
    static std::map<nbActivityShowType, const AnyHallEntry*> s_entries;
    return s_entries;
}

// Gives null for a page that has no entry. firstPage() uses the result unchecked, which holds
// because iconsFor() leaves such pages out; open() relies on mayOpen() for the same.
const AnyHallEntry* entryOf(nbActivityShowType page)
{
    const auto entry = entries().find(page);
    return entry == entries().end() ? nullptr : entry->second;
}

// True when he may see it; otherwise he is told why not.
bool mayOpen(nbActivityShowType page, const Player& player)
{
    const AnyHallEntry* entry = entryOf(page);
    if (!entry) {
        show_tip_label("@HintPause");
        return false;
    }
    bool may = false;
    // The flag is captured by reference and read right after, so this relies on the check calling
    // back before it returns.
    OpenCheck::runFuncByOpenCheck(entry->door.gate, player, [&may] { may = true; });
    return may;
}

using Row = data_jingcaihuodong_jingcaihuodong;

// Keeps pointers to the table's rows, not copies. The sort puts the lowest weight first and isn't
// stable, so rows of equal weight may come in either order.
std::vector<const Row*> iconsFor(const Player& player, const ActivityStatus& status)
{
    std::vector<const Row*> icons;
    for (const Row& row : table<Row>()) {
        const auto page = nbActivityShowType(row.huodong);
        const AnyHallEntry* entry = entryOf(page);
        if (row.open == 1 && status.isOpen(page) && entry && entry->isFor(player))
            icons.push_back(&row);
    }
    std::ranges::sort(icons, {}, &Row::weight);
    return icons;
}

class EventIcon final : public Node {
public:
    void refresh(const std::string& icon, bool chosen)
    {
        m_layout.icon.setPicture(icon + ".png");
        m_layout.highlight.setVisible(chosen);
    }

private:
    NbhuodongNbhuodongIconLayout m_layout{*this};
};

// m_page is the page on screen, m_wanted the one to try again, and m_opened tells the newest
// request from older ones. m_shown points to a child of content(), so it has to be cleared or
// replaced whenever the children are removed.
class Hall final : public BaseSceneExt {
public:
    Hall(Game& game, const ActivityStatus& status)
        : BaseSceneExt(game)
        , m_icons(iconsFor(game.player, status))
        , m_list(addIcons())
    {
        m_ground.cover({size().width, size().height - getTopHeight()});
        showArrows(m_list, m_top.leftArrow, m_top.rightArrow);
        game.server.onReply<ActivityStatus>(*this, [this](const ActivityStatus& now) { follow(now); });
    }

    void open(nbActivityShowType page, bool isRepeat = false)
    {
        if (page == nbActivityShowType())
            page = firstPage();
        // The first test catches a hall in which firstPage() found nothing open; the second tells
        // him why a page stays shut.
        if (page == nbActivityShowType() || !mayOpen(page, m_game.player))
            return;
        // If he taps one icon and then another, the requests hold 1 and 2 while m_opened is 2. A
        // late answer to the first finds 1 != 2 and is dropped, so it can't replace the newer
        // page.
        const auto isLatest = [this, turn = ++m_opened] { return turn == m_opened; };
        entryOf(page)->open({m_game, content().size()}, *this,
            {.show =
                    [this, page, isLatest](std::unique_ptr<HallPage> shown) {
                        if (isLatest())
                            show(page, std::move(shown));
                    },
                .lost =
                    [this, page, isLatest] {
                        if (!isLatest())
                            return;
                        // Kept for follow(), which tries it again at the next status.
                        m_wanted = page;
                        if (m_page == nbActivityShowType())  // Then no page asks again by itself.
                            m_refresher.askLater();
                    },
                .isRepeat = isRepeat});
    }

private:
    // Where a lesson leads, or what stands first, of those that are open for him.
    nbActivityShowType firstPage() const
    {
        std::vector<nbActivityShowType> open;
        for (const Row* icon : m_icons)
            if (const auto page = nbActivityShowType(icon->huodong);
                OpenCheck::getOpenLevelById(entryOf(page)->door.gate, m_game.player).open)
                open.push_back(page);
        // The page of the lesson comes first only if it is among those open for him, as otherwise
        // the lesson would lead to a closed door.
        constexpr auto pets = nbActivityShowType::chongwuchouka;
        if (guidanceLeadsTo("chongwuchouka_btn_one") && std::ranges::count(open, pets))
            return pets;
        return open.empty() ? nbActivityShowType() : open[0];
    }
    TableViewExt& addIcons()
    {
        // Serves for new cells and for reused ones, and reads m_icons and m_page at each call, so
        // a reload is enough to move the highlight.
        const auto fill = [this](Node& icon, int i) {
            const Row& row = *m_icons[size_t(i)];
            static_cast<EventIcon&>(icon).refresh(row.icon, nbActivityShowType(row.huodong) == m_page);
        };
        return m_top.headList.add<TableViewExt>(TableViewExt::Params{.size = m_top.headList.size(),
            .createFunc =
                [fill](int i) {
                    auto icon = std::make_unique<EventIcon>();
                    fill(*icon, i);
                    return icon;
                },
            .refreshFunc = fill,
            .cellNum = int(m_icons.size()),
            .cellSize = {s_iconWidth, 98},
            .touchFunc = [this](Node&, int i) { touch(nbActivityShowType(m_icons[size_t(i)]->huodong)); }});
    }
    // The new status decides afresh, so a pending departure is stopped first. m_wanted is emptied
    // before use and thus tried once for each status; if its answer is lost again, open() sets it
    // again. A wanted page that has closed gives way to the first open one.
    void follow(const ActivityStatus& now)
    {
        stop(m_leaving);
        m_icons = iconsFor(m_game.player, now);
        m_list.resetListByNumChange(int(m_icons.size()));
        m_list.reloadData();
        const auto wanted = std::exchange(m_wanted, {});
        if (m_page == nbActivityShowType() && wanted != nbActivityShowType())
            return open(now.isOpen(wanted) ? wanted : nbActivityShowType(), true);
        if (m_page == nbActivityShowType() || now.isOpen(m_page))
            return;
        leavePage();
    }
    void leavePage()  // Once he has seen what it brought.
    {
        // Looks again each second while a window lies over the page or the page still shows a
        // prize.
        if (isCovered(content(), Cover::Windows) || (m_shown && m_shown->showsPrize())) {
            m_leaving = after(1s, [this] { leavePage(); });
            return;
        }
        show_tip_label("@ActivityOver");
        m_page = {};
        // Cleared before the children are removed, as it points to one of them.
        m_shown = nullptr;
        content().removeChildren();
        open({});
    }
    void touch(nbActivityShowType page)
    {
        ResMgr::playSfx(SFX_NAME::u_yeqian);
        if (page != m_page)
            open(page);
    }
    void show(nbActivityShowType page, std::unique_ptr<HallPage> shown)
    {
        // A departure planned for the former page must not strike the new one.
        stop(m_leaving);
        m_page = page;
        content().removeChildren();
        // A refusal may mean the event has ended, so the status is asked, and follow() decides
        // whether to leave.
        shown->refused.connect(*this, [this] { m_refresher.ask(); });
        // Taken before the move, after which shown is empty.
        m_shown = shown.get();
        fadeUp(content().add(std::move(shown)));
        m_list.reloadData();
        const auto icon = std::ranges::find(m_icons, int(page), &Row::huodong);
        // The third icon has index 2, so the stretch to bring into view begins at 204.
        m_list.reveal({s_iconWidth * float(icon - m_icons.begin()), 0, s_iconWidth, 1});
    }

    static constexpr float s_iconWidth = 102;
    nbActivityShowType m_page{};  // None as long as none could be shown.
    nbActivityShowType m_wanted{};  // Whose answer was lost.
    int m_opened = 0;  // So many times.
    const HallPage* m_shown = nullptr;
    int m_leaving = 0;
    std::vector<const Row*> m_icons;
    Refresher& m_refresher{add<Refresher>(m_game, getActStatus())};
    Image& m_ground{add<Image>("ui_common/common_bg.png")};
    NbhuodongNbhuodongTopLayout m_top{top()};
    PublicBottomFrameLayout m_bottom{bottom()};
    // Declared last, because addIcons() reads m_icons, m_page and m_top, which must be initialised
    // by then.
    TableViewExt& m_list;
};

// The gate is checked before anything is asked, and the status afterwards. Either can keep him
// where he is. With no page named both are skipped, and open() picks the first.
const StateScreen hall(GAME_STATE::STATE_JINGCAI_HUODONG, [](StateChange& change) {
    const auto page = change.message<nbActivityShowType>();
    if (page != nbActivityShowType() && !mayOpen(page, change.game.player))
        return change.stay();
    change.ask(getActStatus(), [&change, page](const ActivityStatus& status) {
        if (page != nbActivityShowType() && !status.isOpen(page)) {
            show_tip_label("@ActivityOver");
            return change.stay();
        }
        auto scene = std::make_unique<Hall>(change.game, status);
        // Taken before the scene is moved away, as the page is opened only after the hall is
        // shown.
        Hall& hall = *scene;
        change.show(std::move(scene));
        hall.open(page);
    });
});

}

// Stores its own address and never takes it back, so an entry has to live as long as the hall can
// be opened.
AnyHallEntry::AnyHallEntry(Door shown)
    : door(shown)
{
    addUnique(entries(), door.page, this, "pages of the hall of events");
}
