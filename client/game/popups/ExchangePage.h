// The shop of the arena, of the tower or of the war of servers, for their screens:
//
//     ExchangePage& m_goods = m_layout.listView.add<ExchangePage>(m_game, m_layout.listView.size(),
//         PrestigeShop::Tower,
//         [this](int64_t money) { m_tabs.lingshiLabel.setText(std::to_string(money)); });
//     m_goods.show(first);  // With the reply of getData; or m_goods.ask().
#pragma once

#include "game/popups/ExchangeList.h"
#include "network/messages/arena.h"

class Refresher;

class ExchangePage final : public Node {
public:
    ExchangePage(Game&, Size, PrestigeShop, std::function<void(int64_t money)> moneyChanged);

    void ask();
    void show(const exchange::List&);

private:
    void exchange(const ExchangeGoods&, int count);

    Game& m_game;
    const PrestigeShop m_shop;
    const std::function<void(int64_t money)> m_moneyChanged;
    ExchangeList& m_list;
    Refresher& m_refresher;
};
