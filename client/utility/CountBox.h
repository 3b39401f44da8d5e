// Asks how many: to use, to buy, to exchange.
//     CountBox::open(
//         {.name = common::getLanguageString("@ExchangeNumber", goods.name),
//         .most = entry.limitNum,
//         .cost = [price](int count) { return count * price; },
//         .coin = "icon_shengwang.png",
//         .money = m_reputation,
//         .tooDear = "@PrestigeNotEnough"},
//         *this, [this](int count) { exchange(count); });
// It closes with the answer, and when the owner is gone. Prices and limits change while he thinks about it,
// at midnight or because others buy: whoever has such gives a function, which is asked again and again.
//     CountBox::open([this, id] { return offer(id); }, *this, [this, id](int count) { buy(id, count); });
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/public/count_box.h"

#include <limits>

class CountBox final : public ShadeLayer {
public:
    struct Params {
        std::string name;  // The question.
        std::string have = {};  // What is told below it.
        int most = -1;  // -1: as many as he wants.
        std::string beyond = "@MaxNumber";  // The tip when he wants more.
        std::function<int64_t(int count)> cost = {};  // Unless it costs nothing.
        std::string coin = "theme/gold.png";
        int64_t money = std::numeric_limits<int64_t>::max();  // What he can pay at most,
        std::string tooDear = {};  // and the tip when it isn't enough.
    };
    using Offer = std::function<Params()>;
    using Chosen = std::function<void(int count)>;

    static void open(Params, const Node& owner, Chosen);
    static void open(Offer, const Node& owner, Chosen);
    CountBox(const Node& owner, Offer, Chosen);

private:
    bool look();  // False when the owner is gone, and so the box.
    void change(int by);
    void show();
    void confirm();

    const std::weak_ptr<const char> m_owner;
    const Offer m_offer;
    Params m_params;
    const Chosen m_chosen;
    int m_count = 0;
    Node& m_frame;
    PublicCountBoxLayout m_layout;
};
