// Gifts and events around home's figure. Which of them are there, and how much waits in them, the player's
// record tells.
#pragma once

#include "game/scenes/RedPacket.h"

#include "layouts/mainmenu/top_icons.h"

class EventIcons final : public Node {
public:
    explicit EventIcons(Game&);

    void closeUp();  // Without gaps, for a player who has just come.
    // Until his numbers have come after the login, or can't be had, the row of gifts isn't there: what he
    // lacks would flash up in it.
    void showRow();
    RedPacket& redPacket() { return m_redPacket; }

private:
    // Icons that come and go. Whoever comes takes the first free place: nothing moves under a finger.
    class Shelf {
    public:
        explicit Shelf(std::vector<Node*> icons);
        void show(Node& icon, bool there);
        void closeUp();

    private:
        const std::vector<Node*> m_icons;
        std::vector<Vec2> m_places;
    };

    void bindGifts();
    void bindEvents();
    void show();
    void showGifts();
    void showOnline();
    void showFeasts();

    Game& m_game;
    bool m_hasRow = false;
    MainmenuTopIconsLayout m_layout{*this};
    Shelf m_gifts{{&m_layout.tag_zaixian_node, &m_layout.tag_kaifu_node, &m_layout.tag_dengji_node,
        &m_layout.tag_chengzhangzhilu_node}};
    Shelf m_feasts{{&m_layout.tag_kaifukuanghuan_node, &m_layout.tag_hefukuanghuan_node,
        &m_layout.tag_cjqitianle_node, &m_layout.tag_hongbao_node}};
    RedPacket& m_redPacket;
};
