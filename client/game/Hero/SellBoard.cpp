/*
 * Lets the player choose owned heroes or equipment and sell them for silver. One template serves
 * both: a list function turns the model into rows with prices, taps change a set of chosen ids,
 * and refresh builds rows, total and choice anew from the model. Selling asks first if something
 * dear is among the chosen, then sends their ids. The board follows the model's changed signal, so
 * sold things go when the model drops them.
 */
#include "game/Hero/SellBoard.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "game/owned/Dear.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HeroModel.h"
#include "game/popups/StarBox.h"
#include "network/messages/card.h"
#include "network/messages/equip.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/hero/sell_board.h"
#include "layouts/hero/sell_board_row.h"
#include "layouts/public/owned_sale.h"

namespace {

constexpr int s_noneChosen = 200023;

struct ForSale {
    ObjectId id;
    Going what;
    int64_t price;
};

class SellRow final : public Node {
public:
    explicit SellRow(std::function<void(ObjectId)> toggle)
    {
        // Reads m_id at the tap instead of capturing an id, because refresh gives the same row
        // another thing as the list scrolls.
        m_sale.selectBtn.onTap([this, toggle] { toggle(m_id); });
    }
    void refresh(const ForSale& sold, bool chosen)
    {
        const RewardEntry thing{.type = sold.what.type, .id = sold.what.id};
        m_id = sold.id;
        m_layout.headIcon.refreshIcon(thing);
        showName(m_layout.nameLabel, thing);
        m_layout.levelLabel.setText("LV." + std::to_string(sold.what.level));
        m_layout.star.show(sold.what.star);
        m_sale.price.setText(std::to_string(sold.price));
        m_sale.selectBtn.setSelected(chosen);
    }

private:
    ObjectId m_id = 0;
    HeroSellBoardRowLayout m_layout{*this};
    // Built into the root of m_layout, so it must be declared after it.
    PublicOwnedSaleLayout m_sale{m_layout.root()};
};

// Model must offer the changed signal, and Sell is the message that is made from the joined ids.
template <class Model, class Sell> class SellBoard final : public ShadeLayer {
public:
    using List = std::vector<ForSale> (*)(const Model&);

    SellBoard(Game& game, std::string_view title, List list)
        : m_game(game)
        , m_list(list)
    {
        m_layout.titleLabel.setText(common::wordsOf(title));
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.starBtn.onTap([this] {
            openStarBox(*this, [this](const std::set<int>& stars) {
                // Only adds to the choice: things chosen by hand stay chosen, even if their stars
                // were not picked in the box.
                for (const ForSale& thing : m_things)
                    if (stars.contains(thing.what.star))
                        m_chosen.insert(thing.id);
                refresh();
            });
        });
        m_layout.sellBtn.onTap([this] { sell(); });
        m_game.get<Model>().changed.connect(*this, [this] { refresh(); });
        refresh();
        popUp(m_frame);
    }

private:
    float heightOfAll() const  // Of few things no more than they need.
    {
        constexpr float s_row = 138, s_rest = 236, s_least = 560;
        // Three things want 236 + 3 * 138 = 650. One would want 374 and gets the least, 560. The
        // limit of the stage is applied last, so it wins over both.
        const float wanted = s_rest + s_row * float(m_list(m_game.get<Model>()).size());
        return std::min(std::max(wanted, s_least), Stage::get().size().height - 160);
    }
    void toggle(ObjectId id)
    {
        // erase returns how many it removed; 0 means the thing was not chosen, so it is added.
        if (!m_chosen.erase(id))
            m_chosen.insert(id);
        refresh();
    }
    void refresh()
    {
        m_things = m_list(m_game.get<Model>());
        int64_t total = 0;
        // The choice is built anew from things that are still for sale. An id whose thing has gone
        // is dropped, and so is neither counted in the total nor sent.
        std::set<ObjectId> chosen;
        for (const ForSale& thing : m_things)
            if (m_chosen.contains(thing.id)) {
                chosen.insert(thing.id);
                total += thing.price;
            }
        m_chosen = chosen;
        m_layout.totalLabel.setText(std::to_string(total));
        m_layout.emptyLabel.setVisible(m_things.empty());
        // The rows read m_things by index, so the list must be replaced before they are counted
        // and loaded again.
        m_rows.resetListByNumChange(int(m_things.size()));
        m_rows.reloadData();
    }
    void sell()
    {
        if (m_chosen.empty())
            return ResMgr::showErr(s_noneChosen);
        std::vector<Going> things;
        for (const ForSale& one : m_things)
            if (m_chosen.contains(one.id))
                things.push_back(one.what);
        // The question may be answered later, so the callback is bound to the life of the board.
        askIfDear("@SellDear", things, life().bind([this] { sellChosen(); }));
    }
    void sellChosen()
    {
        // The choice is not cleared here. After a sale refresh drops what the model no longer has,
        // and after a failure it stays for another try.
        m_game.server.send(
            Sell{joined({m_chosen.begin(), m_chosen.end()})}, *this,
            [](const Sold& sold) { show_tip_label("@GetSilverCoin", sold.earned); },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    const List m_list;
    std::vector<ForSale> m_things;
    std::set<ObjectId> m_chosen;
    // heightOfAll calls m_list on the model while the members are still being set up, so m_game
    // and m_list must be declared above this line. The layout and the rows below need the frame in
    // turn.
    Node& m_frame = addFrame({616, heightOfAll()});
    HeroSellBoardLayout m_layout{m_frame};
    TableViewExt& m_rows = addRows<SellRow>(
        m_layout.listView, 0,
        [this](SellRow& row, int index) {
            const ForSale& thing = m_things[size_t(index)];
            row.refresh(thing, m_chosen.contains(thing.id));
        },
        [this] { return std::make_unique<SellRow>([this](ObjectId id) { toggle(id); }); });
};

std::vector<ForSale> heroesOf(const HeroModel& heroes)
{
    std::vector<ForSale> all;
    // Heroes of dearStars or more are never offered here, even if the model would let them be
    // sold.
    for (const HeroRecord& hero : heroes.all())
        if (HeroModel::maySell(hero) && hero.star < dearStars)
            all.push_back({hero.id, sold(hero), ResMgr::getCardData(hero.resId).price});
    return all;
}

std::vector<ForSale> equipmentOf(const EquipModel& equipment)
{
    std::vector<ForSale> all;
    // Leaves out pieces that have a place and kinds that the item table does not put on sale. The
    // price is the piece's own, while a hero's comes from his card.
    for (const EquipRecord& piece : equipment.all())
        if (!piece.pos && table<data_item_item>().get(piece.resId).sale)
            all.push_back({piece.id, sold(piece), piece.silver});
    return all;
}

}

void openHeroSellBoard(Game& game)
{
    // The board is made only in the callback, once the model has been loaded, because its height
    // is fixed by the number of things at that moment.
    loadAnew<HeroModel>(game, *Stage::get().scene(), [&game] {
        openPopup(std::make_unique<SellBoard<HeroModel, sendSellCardRes>>(game, "@SellHeroes", heroesOf));
    });
}

void openEquipSellBoard(Game& game)
{
    loadAnew<EquipModel>(game, *Stage::get().scene(), [&game] {
        openPopup(
            std::make_unique<SellBoard<EquipModel, sendSellEquipRes>>(game, "@SellEquips", equipmentOf));
    });
}
