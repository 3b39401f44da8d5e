// Asks how many: to use, to buy, to exchange.
//     CountBox::open(
//         {.name = common::getLanguageString("@ExchangeNumber", goods.name),
//         .most = entry.limitNum,
//         .cost = [price](int count) { return count * price; },
//         .coin = "icon_shengwang.png",
//         .money = m_reputation,
//         .tooDear = "@PrestigeNotEnough"},
//         *this, [this](int count) { exchange(count); });
// It closes with the answer. The owner hears nothing when he is gone.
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
    using Chosen = std::function<void(int count)>;

    static void open(Params, const Node& owner, Chosen);
    CountBox(Params, Chosen);

private:
    void change(int by);
    void show();
    void confirm();

    const Params m_params;
    const Chosen m_chosen;
    int m_count = 0;
    Node& m_frame;
    PublicCountBoxLayout m_layout;
};
