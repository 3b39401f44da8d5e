// What a feature's own currency buys, in the row that all such shops share.
#pragma once

#include "data/Texts.h"
#include "engine/Label.h"
#include "utility/Icon.h"
#include "utility/Things.h"

#include "layouts/arena/exchange_item.h"

#include <array>

// Fills one row of a shop from a good's record, the number the player may still buy and what the
// shop says of its currency. refresh() sets each part of the layout anew, so a row can be given
// another good without traces of the last.
struct ExchangeRowLook final : Node {
    struct Shop {
        std::string coin = "icon_shengwang.png";
        std::array<std::string_view, 3> periods{"@Total", "@ToDay", "@Week"};
    };

    void refresh(const auto& good, int left, const Shop& shop)
    {
        using common::getLanguageString;
        const auto type = ITEM_TYPE(good.type);
        m_layout.itemIcon.refreshIcon({.type = type, .id = good.item, .iconNum = good.num});
        m_layout.nameLabel.setText(ResMgr::getItemNameByType(type, good.item));
        m_layout.nameLabel.setColor(ResMgr::getItemNameColorByType(type, good.item));
        m_layout.limitLabel.setVisible(good.num1 >= 0);
        // type1 has to lie between 1 and 3, where 2 picks "@ToDay". This holds for goods without a
        // limit too, as the text is made even while its label is hidden.
        m_layout.limitLabel.setText(
            getLanguageString("@CanExchange", getLanguageString(shop.periods[size_t(good.type1 - 1)]), left));
        m_layout.limitLabel.setColor(textStyle(left ? "good" : "quiet").color);
        m_layout.descLabel.setText(ResMgr::getItemDescribe(type, good.item));
        m_layout.coinIcon.setPicture(shop.coin);
        m_layout.coinIcon.setSize(32, 32);
        m_layout.priceLabel.setText(std::to_string(good.price));
        // Only a left of exactly 0 locks the button; a negative number leaves it enabled.
        m_layout.exchangeBtn.setEnabled(left != 0);
        m_layout.needLabel.setVisible(good.level > 42);
        m_layout.needLabel.setText(getLanguageString("@Open", good.level));
    }

private:
    ArenaExchangeItemLayout m_layout{*this};
};
