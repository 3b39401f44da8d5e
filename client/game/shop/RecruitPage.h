// The shop's first page: three kinds of draws, two of them free now and then.
#pragma once

#include "network/messages/shop.h"

#include "layouts/shop/shop.h"

class Game;

class RecruitPage final : public Node {
public:
    RecruitPage(Game&, Size, const RecruitState&);

private:
    struct FreeDraw {
        const Recruiting kind;
        Button& button;
        const std::string_view guidedBy;
        Node& clock;  // Hidden while it is free.
        Label& left;
        Node &words, &dot;
        bool isFree = false;
    };
    void show(const RecruitState&);
    void showState();
    void wind(FreeDraw&, int64_t seconds);
    void setFree(FreeDraw&, bool);

    void draw(Recruiting, int count);
    bool mayDraw(Recruiting, int count) const;
    void show(const RecruitReply&, Recruiting);

    Game& m_game;
    RecruitState m_state;
    ShopShopLayout m_layout;
    FreeDraw m_small, m_great;
};
