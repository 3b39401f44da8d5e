/*
 * Runs a screen of tabs, where a tab is a set of callbacks that supply its things and rows. Tabs
 * are added first, then open() shows one. show() builds a new list for a tab, either for looking
 * or for selling, and refresh() rereads the things whenever a connected store changes. In a sale,
 * toggle and chooseStars gather ids in m_chosen, and sellChosen hands them to the tab's own sell
 * callback. Tabs of pieces take the same path, with a store of their own that is asked anew at
 * each opening.
 */
#include "game/OwnedScene.h"

#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/StarBox.h"
#include "utility/Attention.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/SellFrame.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/hero/hero_soul_item.h"
#include "layouts/public/owned_sale.h"

namespace {

constexpr int s_tooLittleGold = 400004;

// --- Pieces ---

int neededFor(int piece)
{
    // The first number of para1 is how many make a whole: with 10 there, 9 pieces are too few and
    // 10 will do. Without para1 the answer is 0, and any count is enough.
    const auto& row = table<data_item_item>().get(piece);
    return row.para1 ? (*row.para1)[0] : 0;
}

bool areEnough(const ItemRecord& pieces)
{
    return pieces.itemCnt >= neededFor(pieces.itemId);
}

class PieceRow final : public OwnedRow {
public:
    PieceRow(Game& game, const OwnedPieces& kind, const std::vector<ItemRecord>& owned,
        std::function<void(int piece, int needed)> combine)
        : m_kind(kind)
        , m_owned(owned)
    {
        // The handlers read m_piece when they are tapped, not now, because the same row is shown
        // again for other pieces.
        m_layout.hechengBtn.onTap([this, combine] { combine(m_piece.itemId, neededFor(m_piece.itemId)); });
        m_layout.findBtn.onTap([this] { m_kind.find(m_piece.itemId); });
        addPressListener(m_layout.headIcon, [this, &game] {
            ItemInformation::open(game, {.type = m_kind.type, .id = m_piece.itemId},
                {.curNum = m_piece.itemCnt, .limitNum = neededFor(m_piece.itemId)});
        });
    }
    void show(ObjectId id, bool) override
    {
        // The id must be in m_owned. It is, as long as it comes from the tab's things, which are
        // made from the same records.
        m_piece = *std::ranges::find(m_owned, int(id), &ItemRecord::itemId);
        const RewardEntry piece{.type = m_kind.type, .id = m_piece.itemId};
        const bool enough = areEnough(m_piece);
        m_layout.headIcon.refreshIcon(piece);
        showName(m_layout.nameLabel, piece);
        m_layout.star.show(ResMgr::getItemStar(piece.type, piece.id));
        m_layout.curNum.setText(std::to_string(m_piece.itemCnt));
        m_layout.curNum.setColor(textStyle(enough ? "good" : "accent").color);
        m_layout.maxNum.setText("/" + std::to_string(neededFor(piece.id)));
        m_layout.done.setVisible(enough);
        m_layout.hechengBtn.setVisible(enough);
        m_layout.notDone.setVisible(!enough);
        m_layout.findBtn.setVisible(!enough && m_kind.find);
    }

private:
    // The kind is a copy, but the records below are only referred to: they belong to the store,
    // which has to outlive the row.
    const OwnedPieces m_kind;
    const std::vector<ItemRecord>& m_owned;
    ItemRecord m_piece;
    HeroHeroSoulItemLayout m_layout{*this};
};

}

// --- A row, and over it what it brings while the list sells ---

class OwnedScene::Cell final : public Node {
public:
    Cell(std::unique_ptr<OwnedRow> row, std::function<void(ObjectId)> toggle,
        std::function<void(ObjectId)> touched)
        : m_row(static_cast<OwnedRow&>(add(std::move(row))))
        , m_touched(std::move(touched))
        , m_sale(over(m_row))
    {
        setTouchable(true);
        // The cell has to hear touches that land on its row or buttons too, so that touchBegan can
        // report them.
        setHearsAll(true);
        m_sale.selectBtn.onTap([this, toggle] { toggle(m_id); });
    }
    void show(const OwnedThing& thing, bool sells, bool chosen)
    {
        m_id = thing.id;
        m_row.show(thing.id, sells);
        m_sale.root().setVisible(sells);
        m_sale.price.setText(std::to_string(thing.price.value_or(0)));
        m_sale.selectBtn.setSelected(chosen);
    }

private:
    Touched touchBegan(const Touch&) override
    {
        // Only takes note of whose row was touched. No leaves the touch unclaimed, for the buttons
        // and the list.
        m_touched(m_id);
        return Touched::No;
    }
    Node& over(const Node& row)
    {
        // Runs while m_sale is being initialised, so the cell is as large as its row before the
        // sale layout is built on it. That needs m_row to be declared before m_sale.
        setSize(row.size());
        return *this;
    }

    OwnedRow& m_row;
    const std::function<void(ObjectId)> m_touched;
    PublicOwnedSaleLayout m_sale;
    ObjectId m_id = 0;
};

// --- The screen ---

OwnedScene::OwnedScene(Game& game)
    : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    , m_bar(bottom().add<SellFrame>({.leftTitle = "@SelectOK",
          .rightTitle = "@TotalSell",
          .icon = "theme/silver.png",
          .sellFunc = [this] { sellChosen(); }}))
{
    m_layout.extendBtn.onTap([this] { offerRoom(); });
    m_layout.sellBtn.onTap([this] { show(m_tab, true); });
    m_tabs.backBtn.onTap([this] { show(m_tab, false); });
    m_tabs.quickChoseBtn.onTap([this] { chooseStars(); });
    after(0s, screenReady);
}

void OwnedScene::addTab(OwnedTab tab)
{
    // The count before the push is the new tab's index, so the layout must have a button for every
    // tab added.
    m_tabs.tab[m_kinds.size()]->setTitle(common::wordsOf(tab.name));
    m_kinds.push_back(std::move(tab));
}

void OwnedScene::addWay(std::string_view name, std::function<void()> go)
{
    m_tabs.wayBtn.show();
    m_tabs.wayBtn.setTitle(common::wordsOf(name));
    m_tabs.wayBtn.onTap(std::move(go));
}

void OwnedScene::open(int tab)
{
    // Buttons without a tab are hidden here, which is why all tabs must be added before.
    for (size_t i = m_kinds.size(); i < m_tabs.tab.size(); i++)
        m_tabs.tab[i]->hide();
    CtrlBtnGroupAsMenu(
        m_tabs.tab, [this](int chosen) { show(chosen, false); }, tab);
    show(tab, false);
}

void OwnedScene::show(int tab, bool sells)
{
    // True for the first list and for a change of tab, but not when the same tab goes into or out
    // of its sale. Only then are stores loaded and the tab's opened callback run.
    const bool opened = !m_list || tab != m_tab;
    // The old list's place is saved under the old tab and mode, so this must come before both are
    // overwritten.
    if (m_list)
        m_scrolled[{m_tab, m_sells}] = m_list->scrolledAway();
    m_tab = tab;
    m_sells = sells;
    m_chosen.clear();
    // The list's callbacks keep this reference, so no tab may be added once one is shown: a
    // growing vector could move its elements.
    const OwnedTab& kind = m_kinds[size_t(tab)];
    m_tabs.choice.setVisible(!sells);
    m_tabs.sale.setVisible(sells);
    // The sell bar and the other children of the bottom take turns: it shows during a sale, they
    // show otherwise.
    bottom().eachChild([this](Node& child) { child.setVisible((&child == &m_bar) == m_sells); });
    m_layout.bag.setVisible(kind.bag && !sells);
    m_layout.kindLabel.setText(common::wordsOf(kind.name));
    m_layout.sellBtn.setVisible(bool(kind.sale));
    if (kind.sale) {
        m_tabs.saleTitle.setText(common::wordsOf(kind.sale->title));
        m_tabs.quickChoseBtn.setVisible(kind.sale->byStars);
    }

    if (m_list)
        m_list->remove();
    m_list = &addRows<Cell>(
        kind.bag && !sells ? m_layout.bagList : m_layout.wholeList, 0,
        [this](Cell& cell, int index) {
            const OwnedThing& thing = m_things[size_t(index)];
            cell.show(thing, m_sells, m_chosen.contains(thing.id));
        },
        [this, &kind] {
            // Touching the one who is meant keeps the list following. Touching another row ends
            // it, and so does moving the list by hand.
            return std::make_unique<Cell>(
                kind.makeRow(), [this](ObjectId id) { toggle(id); },
                [this, &kind](ObjectId id) { m_follows = kind.meant && kind.meant() == id; });
        });
    m_list->movedByHand.connect(*this, [this] { m_follows = false; });
    m_list->tapped.connect(*this, [this, &kind](Node&, int index) {
        const ObjectId id = m_things[size_t(index)].id;
        if (m_sells)
            toggle(id);
        else if (kind.tapped)
            kind.tapped(id);
    });
    // The rows must be there before the list can be scrolled to its old place. A list not seen
    // before gets a new entry in m_scrolled. follow() comes once more at the end, because
    // restoring the place undoes the scrolling done in refresh().
    refresh();
    m_list->setScrolledAway(m_scrolled[{tab, sells}]);
    follow();
    if (!opened)
        return;
    load(
        m_stores, [] {}, life().bind([this] { loadLater(); }));
    if (kind.opened)
        kind.opened();
}

// What was lost is asked for again, unseen.
void OwnedScene::loadLater()
{
    // Drops the timer already set, so that several losses in a row lead to one new attempt and not
    // to many.
    stop(m_later);
    m_later = after(5s, [this] {
        // A copy, since the store of the tab open at that moment is added to it. Tabs of pieces
        // have theirs there and not in m_stores.
        std::vector<BaseStore*> stores = m_stores;
        if (BaseStore* own = m_kinds[size_t(m_tab)].store)
            stores.push_back(own);
        for (BaseStore* store : stores)
            if (!store->isFresh())
                store->ask(life().bind([this](const Failure* failure) {
                    // No failure means the answer has come. Another loss starts the wait of five
                    // seconds again, unless the failure is news.
                    if (!failure)
                        refresh();
                    else if (!failure->isNews())
                        loadLater();
                }));
    });
}

void OwnedScene::refresh()
{
    // A store can change before open() has made the first list.
    if (!m_list)
        return;
    m_things = m_kinds[size_t(m_tab)].things();
    if (m_sells)
        std::erase_if(m_things, [](const OwnedThing& thing) { return !thing.price; });
    // What has left the store, having been sold for instance, must not stay chosen, or it would be
    // counted and sent with the next sale.
    std::erase_if(m_chosen,
        [this](ObjectId id) { return std::ranges::find(m_things, id, &OwnedThing::id) == m_things.end(); });
    m_list->resetListByNumChange(int(m_things.size()));
    showNumbers();
    follow();
}

void OwnedScene::follow()
{
    const OwnedTab& kind = m_kinds[size_t(m_tab)];
    // 0 stands for nobody and finds no thing, so the list stays where it is. Nobody is followed
    // during a sale.
    const ObjectId meant = m_follows && !m_sells && kind.meant ? kind.meant() : 0;
    if (const auto thing = std::ranges::find(m_things, meant, &OwnedThing::id); thing != m_things.end())
        m_list->reveal(m_list->place(int(thing - m_things.begin())), running());
}

void OwnedScene::showNumbers()
{
    const OwnedTab& kind = m_kinds[size_t(m_tab)];
    if (kind.bag)
        m_layout.fillLabel.setText(
            std::to_string(m_things.size()) + "/" + std::to_string(kind.bag->room().slots));
    m_layout.emptyLabel.setText(common::getLanguageString(m_sells ? "@SaleNone" : "@AirPack"));
    // An empty list may only mean that the store hasn't answered yet. The label waits until it is
    // fresh; a tab that names no store doesn't wait.
    m_layout.emptyLabel.setVisible(m_things.empty() && (!kind.store || kind.store->isFresh()));
    for (size_t i = 0; i < m_kinds.size(); i++)
        m_tabs.dot[i]->setVisible(m_kinds[i].dot && m_kinds[i].dot());

    int64_t total = 0;
    for (const OwnedThing& thing : m_things)
        if (m_chosen.contains(thing.id))
            total += thing.price.value_or(0);
    m_bar.setLeftNum(int64_t(m_chosen.size()));
    m_bar.setRightNum(total);
    pointToSale();
}

// --- Selling ---

// Into the sale, through it, and out again once there is room.
void OwnedScene::pointToSale()
{
    const auto& sale = m_kinds[size_t(m_tab)].sale;
    // The pointer goes from the sell button to the quick choice, then to the bar once something is
    // chosen. When the sale has made room the advice ends, but m_makesRoom still holds until the
    // sale is left, and so the back button is pointed at.
    const bool isAdvised = sale && sale->isAdvised && sale->isAdvised() && !starsToSell().empty();
    m_makesRoom = m_sells && (m_makesRoom || isAdvised);
    pointAt(m_layout.sellBtn, isAdvised);
    pointAt(m_tabs.quickChoseBtn, isAdvised && m_chosen.empty());
    m_bar.pointToSale(isAdvised && !m_chosen.empty());
    pointAt(m_tabs.backBtn, m_makesRoom && !isAdvised);
}

// The worst, as many as make room for a while. What has five stars is never among them.
std::set<int> OwnedScene::starsToSell() const
{
    constexpr int s_enough = 5;
    std::map<int, int> counts;
    for (const OwnedThing& thing : m_things)
        if (thing.price && thing.sold.star < dearStars)
            counts[thing.sold.star]++;
    std::set<int> stars;
    int room = 0;
    // The map runs from the fewest stars upwards, and a star is taken whole or not at all. With
    // three things of one star, one of two and four of three, room grows to 3, 4 and 8, and all
    // three stars are taken. Six of one star would be enough alone.
    for (const auto& [star, count] : counts)
        if (room < s_enough) {
            stars.insert(star);
            room += count;
        }
    return stars;
}

void OwnedScene::toggle(ObjectId id)
{
    // erase returns 0 when the id wasn't chosen, and only then is it inserted.
    if (!m_chosen.erase(id))
        m_chosen.insert(id);
    m_list->reloadData();
    showNumbers();
}

void OwnedScene::chooseStars()
{
    openStarBox(
        *this,
        [this](const std::set<int>& stars) {
            // Adds to what was chosen by hand and takes nothing away. During a sale m_things holds
            // only what has a price.
            for (const OwnedThing& thing : m_things)
                if (stars.contains(thing.sold.star))
                    m_chosen.insert(thing.id);
            refresh();
        },
        m_makesRoom ? starsToSell() : std::set<int>());
}

void OwnedScene::sellChosen()
{
    const OwnedSale& sale = *m_kinds[size_t(m_tab)].sale;
    if (m_chosen.empty())
        return show_tip_label(sale.noneChosen);
    std::vector<Going> things;
    for (const OwnedThing& thing : m_things)
        if (m_chosen.contains(thing.id))
            things.push_back(thing.sold);
    // m_chosen is read when the answer comes, not when the question is asked. It is a set, so the
    // ids are joined in ascending order. The choice isn't cleared here: refresh() drops the ids
    // once their things have left the store.
    askIfDear(sale.dear, things, life().bind([this, &sale] {
        sale.sell(joined({m_chosen.begin(), m_chosen.end()}));
    }));
}

void OwnedScene::tellSold(int64_t silver)
{
    show_tip_label("@GetSilverCoin", silver);
}

// --- More room ---

void OwnedScene::offerRoom()
{
    const OwnedBag& bag = *m_kinds[size_t(m_tab)].bag;
    const BagRoom room = bag.room();
    // A negative cost marks a bag that can't grow, so there is nothing to offer.
    if (room.cost < 0)
        return ResMgr::showErr(bag.largest);
    CostTipMsgBox::open(room.cost, common::getLanguageString("@OpenLocation", room.size), *this,
        [this, type = bag.type, grown = bag.grown, cost = room.cost] {
            // Checked only after the player agrees, against the gold he has then and the cost he
            // was shown.
            if (m_game.player.m_gold < cost)
                return ResMgr::showErr(s_tooLittleGold);
            m_game.server.send(
                extendBag{type}, *this,
                [grown](const BagExtended&) {
                    if (grown)
                        ResMgr::showErr(grown);
                },
                [](const Failure& failure) { failure.alert(); });
        });
}

// --- Pieces ---

void OwnedScene::addPieces(const OwnedPieces& pieces, const std::vector<ItemRecord>& owned, BaseStore& store)
{
    addTab({.name = pieces.name,
        .things =
            [&owned] {
                // No price is given, so pieces can't be sold. The callbacks hold the records and
                // the store by reference, and both must outlive the scene's tabs.
                std::vector<OwnedThing> things;
                for (const ItemRecord& piece : owned)
                    things.push_back({.id = piece.itemId});
                return things;
            },
        .makeRow =
            [this, pieces, &owned] {
                return std::make_unique<PieceRow>(m_game, pieces, owned,
                    [this, pieces](int piece, int needed) { combinePieces(pieces, piece, needed); });
            },
        .dot =
            [pieces, &owned, &store] {
                // The pieces themselves decide once they are known. Until then the dot comes from
                // the kind's own callback, if it has one.
                return store.isFresh() ? std::ranges::any_of(owned, areEnough) : pieces.dot && pieces.dot();
            },
        .opened =
            [this, &store] {
                // Outdated first, so that the load really asks the server. The refresh afterwards
                // is needed even when nothing has changed, because the label for an empty list
                // depends on the store being fresh.
                store.outdate();
                load({&store}, life().bind([this] { refresh(); }), life().bind([this] { loadLater(); }));
            },
        .store = &store});
}

void OwnedScene::combinePieces(const OwnedPieces& pieces, int piece, int needed)
{
    m_game.server.send(
        combine{piece, needed}, *this,
        [this, pieces](const Combined& made) {
            // A full bag comes as a reply and not as a failure. Both cases return before the
            // banner, and the stores aren't outdated.
            if (made.ownBagIsFull)
                return ResMgr::showMsg(pieces.bagIsFull);
            if (made.bagIsFull)
                return LackBagSpaceLayer::open(m_game, made.fullBags);
            add<NormalBanner>({.tipContext = pieces.made}).setPosition(size().width / 2, size().height / 2);
            for (BaseStore* store : m_stores)
                store->outdate();  // The whole is in one of them.
            m_kinds[size_t(m_tab)].opened();
            m_game.updateBaseData(*this, [this] { refresh(); });  // Red dots among them.
        },
        [](const Failure& failure) { failure.tip(); });
}
