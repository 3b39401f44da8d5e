// Gold that is bought for money: what is on sale, what it brings, and orders. An order is paid when the store
// says so to the server, and then credited once, whatever clients report.
#pragma once

#include "data/data_chongzhi_chongzhi.h"
#include "network/messages/iap.h"
#include "server/World.h"
#include "server/game/Times.h"

#include <chrono>

struct Recharges {
    static constexpr auto part = "recharges";
    struct Order {
        int tier = 0;  // A row of data_chongzhi_chongzhi.
        int64_t placed = 0;  // In seconds since 1970.
        Until due;  // Paid from then on; 0: the store is silent.
        bool credited = false;
        void fields(auto& field)
        {
            field("tier", tier);
            field("placed", placed);
            field("due", due);
            field("credited", credited);
        }
    };
    int64_t gold = 0;  // All that he has ever bought.
    std::map<int, int> bought;  // How often, by the tier's row.
    int cardEnds = 0;  // The first day without the month card.
    std::map<std::string, Order> orders;  // Of the last weeks.

    void fields(auto& field)
    {
        field("gold", gold);
        field("bought", bought);
        field("cardEnds", cardEnds);
        field("orders", orders);
    }
};

namespace Recharge {

using Tier = data_chongzhi_chongzhi;
enum Product { Gold = 1, MonthCard = 2 };  // How the tiers' list and the orders tell them apart.

RechargeList::Vip vipOf(Role&);
int64_t vipExperience(Role&);
int daysOfCard(Role&);
bool isReviewed(const World&);  // A store examines the game, and sees less of it.
bool mayBuyCard(Role&);  // Not before the last one has nearly run out.
std::optional<RechargeList::MonthCard> cardOnSale(Role&, const std::string& payWay);

std::string order(Role&, const std::string& payWay, const std::string& item, const std::string& shownPrice);
Role* buyer(World&, const std::string& order);  // Nothing when there is no such order.
int serverOf(const std::string& order);
void pay(Role&, const std::string& order, std::chrono::seconds later);  // The store's word.
void credit(Role&);  // What has been paid by now. Whoever tells a player of his gold asks this first.

}
