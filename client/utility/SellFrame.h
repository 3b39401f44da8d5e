// The bar in the place of the bottom bar while a list sells: how much is chosen, what it brings, a button.
//     m_sell = &bottom().add<SellFrame>({.leftTitle = "@Selected", .rightTitle = "@TotalSell",
//         .icon = "theme/silver.png", .sellFunc = [this] { sell(); }});
#pragma once

#include "engine/Node.h"

#include "layouts/public/bottom_sell_frame.h"

class SellFrame : public Node {
public:
    struct Params {
        std::string leftTitle, rightTitle;
        std::string icon;  // The money's picture, before the price.
        std::function<void()> sellFunc;
    };
    explicit SellFrame(Params);

    void setLeftNum(int64_t count);
    void setRightNum(int64_t price);
    void pointToSale(bool on);

private:
    PublicBottomSellFrameLayout m_layout;
};
