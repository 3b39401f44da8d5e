// The shop's second page: items whose prices rise with each purchase of the day.
#pragma once

#include "network/messages/shop.h"
#include "utility/TableViewExt.h"

class Game;

class ItemPage final : public Node {
public:
    ItemPage(Game&, Size, const ShopList&);

private:
    void show(const ShopList&);
    const ShopList::Goods& find(int goods) const;
    void choose(int goods);
    bool isSoldOut(int goods);
    void askAnew(std::function<void()> then);
    void askHowMany(int goods);
    void order(int goods, int count);

    Game& m_game;
    ShopList m_list;
    TableViewExt& m_rows;
};
