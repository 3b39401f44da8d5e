// What stands before and after a purchase for money.
#pragma once

#include "data/data_chongzhi_chongzhi.h"
#include "game/shop/IapMgr.h"
#include "utility/ShadeLayer.h"

#include "layouts/shop/buyMonthCard_msgBox.h"
#include "layouts/shop/shop_chongzhi_buyEndMsgBox.h"

const data_chongzhi_chongzhi* rechargeTier(int index);  // Of the pay way in use; nothing for unknown ones.

// What a purchase has brought.
class ChongzhiBuyEndMsgbox final : public ShadeLayer {
public:
    explicit ChongzhiBuyEndMsgbox(const RechargeTierEntry&);

private:
    Node& m_frame;
    ShopShopChongzhiBuyEndMsgBoxLayout m_layout;
};

// Asks before the month card is bought.
class ChongzhiBuyMonthCardMsgbox final : public ShadeLayer {
public:
    struct Params {
        int price = 0, goldNow = 0, goldDaily = 0;
        int leftDay = 0;  // Of a card that still runs.
        std::function<void()> confirmListen;
    };
    explicit ChongzhiBuyMonthCardMsgbox(const Params&);

private:
    Node& m_frame;
    ShopBuyMonthCardMsgBoxLayout m_layout;
};
