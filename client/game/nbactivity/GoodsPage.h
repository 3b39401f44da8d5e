// What the limited-time shop and the points mall share: goods that are few, for all players and for each.
#pragma once

#include "game/nbactivity/Hall.h"
#include "network/messages/activity/limitedShops.h"
#include "rules/LimitedGoods.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"

struct LimitedGood : LimitGoodsEntry {
    using Row = LimitedRules::Goods;
    LimitedGood(const LimitGoodsEntry&, const Row&, int vip);

    bool isDaily() const { return LimitedRules::isDaily(*row); }
    bool isLeft() const { return leftNum > 0 && canBuyNum > 0; }
    int bought() const { return std::max(0, limit - canBuyNum); }

    const Row* row;
    RewardEntry thing;  // What one purchase brings.
    int limit = 0;  // Of this player, or of who has the VIP level that it takes.
};

class GoodsPage : public HallPage {
protected:
    using HallPage::HallPage;

    struct Money {
        std::string coin;
        int64_t held = 0;
        int lacking = 0;  // Of the error table.
    };
    virtual Money money() const = 0;
    virtual int price(const LimitedGood&) const = 0;
    virtual void buy(int id, int count) = 0;

    // A row is made with the game and what its button does, and shows a good by refresh().
    template <class Row> void addGoods(Node& place)
    {
        m_list = &addRows<Row>(
            place, 0, [this](Row& row, int i) { row.refresh(m_goods[size_t(i)]); },
            [this] { return std::make_unique<Row>(m_game, [this](int id) { choose(id); }); });
    }
    void showGoods(const LimitedGoods&);
    bool bought(int id, int count, const LimitedPurchase&);  // False when nothing was.
    LimitedGood* find(int id);

private:
    void choose(int id);

    std::vector<LimitedGood> m_goods;
    TableViewExt* m_list = nullptr;
};
