// What a feature's own money buys: rows with a price and a limit, and the question how many. The screen sends
// the exchange and tells what came of it:
//
//     ExchangeList& m_goods = m_layout.listView.add<ExchangeList>(m_game, m_layout.listView.size(),
//         ExchangeList::Shop{.coin = ResMgr::getMoneyImage(13), .tooDear = "@HonorNotEnough"},
//         [this](const ExchangeGoods& goods, int count) { exchange(goods, count); });
//     m_goods.show(goods, reply.honour);
//
// The shops of the arena, the tower and the war of servers are an ExchangePage, which asks by itself.
#pragma once

#include "engine/Node.h"
#include "utility/RewardEntry.h"

#include <array>
#include <functional>

class Game;
class TableViewExt;

struct ExchangeGoods {
    int id = 0;  // By which the server knows them.
    RewardEntry thing;  // What one exchange gives.
    int price = 0;
    int level = 1;  // Of the player.
    std::string_view period = "@ToDay";  // "@Total": what is sold out is gone for good.
    int left = -1;  // -1: as many as he wants.
    int64_t had = 0;
};

// Of a row of a shop's table, and what the server tells of it.
template <class Row, class State>
ExchangeGoods goodsOf(const Row& row, const State& state, const std::array<std::string_view, 3>& periods)
{
    return {.id = row.id,
        .thing = {.type = ITEM_TYPE(row.type), .id = row.item, .num = row.num},
        .price = row.price,
        .level = row.level,
        .period = periods.at(size_t(row.type1 - 1)),
        .left = state.left,
        .had = state.had};
}

class ExchangeList final : public Node {
public:
    struct Shop {
        std::string coin;
        std::string tooDear;
        std::string tooLow = "@NeedLevel";  // With the level in its slot.
    };
    using Exchange = std::function<void(const ExchangeGoods&, int count)>;

    ExchangeList(Game&, Size, Shop, Exchange);

    void show(std::vector<ExchangeGoods>, int64_t money);

    // After an exchange: shows what the player got, and what is left.
    void exchanged(const ExchangeGoods&, int count, int left, int64_t had, int64_t money);

private:
    void choose(int row);

    Game& m_game;
    const Shop m_shop;
    const Exchange m_exchange;
    std::vector<ExchangeGoods> m_goods;
    int64_t m_money = 0;
    TableViewExt& m_rows;
};
