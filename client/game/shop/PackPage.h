// The shop's third page: a gift pack for each VIP level, bought once.
#pragma once

#include "network/messages/iap.h"
#include "utility/TableViewExt.h"

class Game;
struct data_viplevel_viplevel;

class PackPage final : public Node {
public:
    PackPage(Game&, Size, const vipLibao::Packs&);

private:
    void show(const vipLibao::Packs&);
    void ask(const data_viplevel_viplevel&);
    bool mayBuy(const data_viplevel_viplevel&) const;
    void buy(int vip);

    Game& m_game;
    std::vector<const data_viplevel_viplevel*> m_packs;
    vipLibao::Packs m_state;
    TableViewExt& m_rows;
};
