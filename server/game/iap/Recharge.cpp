/*
 * Sells gold and month cards in two stages. First order() checks an item against the tiers and
 * keeps an order with the role; later pay() gives that order its due time. Then credit() brings
 * what due orders have bought, once for each: at the payment itself, from a deadline when the
 * payment falls due later, and whenever a caller needs balances that are up to date. Levels and
 * what the client sees of them follow from vipExperience().
 */
#include "server/game/iap/Recharge.h"

#include "constant/Things.h"
#include "data/data_viplevel_viplevel.h"
#include "data/data_yueka_yueka.h"
#include "engine/Clock.h"
#include "network/messages/activity/monthCard.h"
#include "server/Handler.h"
#include "server/Secrets.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace Recharge {

namespace {

constexpr int s_cardDays = 30;
constexpr int s_cardRuns = 1800;  // Of the error table.
constexpr int64_t s_kept = 30 * 24 * 3600;  // So long the store may take to make up its mind.

struct Expected {  // Payments that are on their way to this server's players.
    static constexpr auto part = "expectedPayments";
    struct Payment {
        int64_t buyer = 0;
        int64_t due = 0;  // In seconds since 1970.
        void fields(auto& field)
        {
            field("buyer", buyer);
            field("due", due);
        }
    };
    std::vector<Payment> all;
    void fields(auto& field) { field("all", all); }
};

std::vector<int64_t> paymentsToCome(World& world)
{
    std::vector<int64_t> times;
    for (const auto& payment : world.get<const Expected>().all)
        times.push_back(payment.due);
    return times;
}

// Gifts of a day hang on what was bought then, whenever the buyer comes back.
const Deadline coming("payments", paymentsToCome, [](World& world) {
    std::erase_if(world.get<Expected>().all, [&world](const Expected::Payment& payment) {
        if (payment.due > Clock::seconds())
            return false;
        // Credits the role, not the single payment: if two of his fall due together, the first
        // call brings both and the second finds nothing left.
        credit(*world.find(payment.buyer));
        return true;
    });
});

// The card's item is its product number alone, "2", while gold adds the tier's index: index 2
// gives "1_2".
std::string itemOf(const Tier& tier)
{
    return tier.index == MonthCardTYPE ? std::to_string(MonthCard)
                                       : std::to_string(Gold) + "_" + std::to_string(tier.index);
}

// Takes the highest open level that the gold covers, in whatever order the rows come. Starting
// from the present level, it never lowers it.
void raiseVip(Role& role, int64_t gold)
{
    int& vip = role.get<Profile>().vip;
    for (const auto& level : table<data_viplevel_viplevel>())
        if (level.open == 1 && level.exp <= gold)
            vip = std::max(vip, level.vip);
}

void bring(Role& role, const Tier& tier)
{
    auto& recharges = role.get<Recharges>();
    const bool isCard = tier.index == MonthCardTYPE;
    // Reads the count before raising it, so 0 means the first purchase of this tier. With 100 base
    // gold, 200 for the first time and 10 later, the first brings 300 and the second 110.
    const bool isFirst = recharges.bought[tier.id]++ == 0;
    const int more = isCard ? 0 : isFirst ? tier.firstgold : tier.chixugold;
    give(role, {.id = Money::gold, .num = tier.basegold + more});
    // Extra gold gives no experience. Adding to vipExperience() instead of the stored gold lets a
    // level he has from elsewhere count towards the next.
    recharges.gold = vipExperience(role) + tier.basegold;
    raiseVip(role, recharges.gold);
    count(role, Deed::Recharge, tier.basegold);
    if (isCard) {
        // Days that are left are kept: with 2 remaining, the new end is 32 days from today. A card
        // that ran out long ago starts from today.
        recharges.cardEnds = std::max(recharges.cardEnds, Days::today()) + s_cardDays;
        sendMail(role, Letter::MonthCard, {daysOfCard(role)});  // With those that were left.
        return;
    }
    sendMail(role, Letter::Recharged, {tier.basegold + more});
    // Once per role, whichever tier it was. Cards have returned above, so they don't use this gift
    // up.
    if (!std::exchange(role.get<Profile>().hasBoughtGold, true))
        give(role, gifts(table<data_yueka_yueka>()[1]));
}

}

RechargeList::Vip vipOf(Role& role)
{
    const int64_t exp = vipExperience(role);
    // The limit starts out equal to the experience and stays so when no open level follows.
    RechargeList::Vip vip{.level = role.get<Profile>().vip, .curExp = exp, .curExpLimit = exp};
    for (const auto& level : table<data_viplevel_viplevel>())
        if (level.vip == vip.level + 1 && level.open == 1)
            vip.curExpLimit = level.exp;
    return vip;
}

int64_t vipExperience(Role& role)
{
    // Who has his level from elsewhere counts as having bought what it takes.
    const auto& levels = table<data_viplevel_viplevel>();
    const auto level = std::ranges::find(levels, role.get<Profile>().vip, &data_viplevel_viplevel::vip);
    // A level that the table doesn't have counts as 0, which leaves the gold he bought.
    return std::max<int64_t>(role.get<Recharges>().gold, level == levels.end() ? 0 : level->exp);
}

int daysOfCard(Role& role)
{
    return std::max(0, role.get<Recharges>().cardEnds - Days::today());
}

bool isReviewed(const World& world)
{
    // A missing entry means that no store is examining; it has to be there and be 0.
    const auto told = world.settings.open.find("appstore");
    return told != world.settings.open.end() && told->second == 0;
}

bool mayBuyCard(Role& role)
{
    return daysOfCard(role) < monthCard::Card::renewal;
}

std::optional<RechargeList::MonthCard> cardOnSale(Role& role, const std::string& payWay)
{
    for (const auto& tier : table<Tier>())
        if (tier.payway == payWay && tier.open == 1 && tier.index == MonthCardTYPE)
            return RechargeList::MonthCard{.isCanBuy = mayBuyCard(role),
                .type = MonthCard,
                .cost = tier.coinnum,
                .goldget = tier.basegold,
                .days = daysOfCard(role)};
    return {};
}

std::string order(
    Role& role, const std::string& payWay, const std::string& item, const std::string& shownPrice)
{
    const auto& tiers = table<Tier>();
    const auto tier = std::ranges::find_if(tiers,
        [&](const Tier& tier) { return tier.open == 1 && tier.payway == payWay && itemOf(tier) == item; });
    if (tier == tiers.end())
        refuse(0, "这件商品已经不卖了");
    // An empty price isn't compared. Otherwise a player whose list is out of date is refused,
    // rather than sold something at a price he wasn't shown.
    if (!shownPrice.empty() && shownPrice != std::to_string(tier->coinnum))
        refuse(0, "价格已经变了，请重新打开充值");
    // A store's examiner buys the card as plain gold, as often as he likes.
    if (tier->index == MonthCardTYPE && !mayBuyCard(role) && !isReviewed(role.world))
        refuse(s_cardRuns);

    auto& orders = role.get<Recharges>().orders;
    // Clearing out happens when a new order is placed, and goes by age alone.
    std::erase_if(orders, [](const auto& order) { return order.second.placed < Clock::seconds() - s_kept; });
    // It names its game server and buyer, and can't be guessed.
    const std::string id
        = std::to_string(role.world.idx) + "-" + std::to_string(role.id) + "-" + Secrets::random();
    orders[id] = {.tier = tier->id, .placed = Clock::seconds()};
    return id;
}

int serverOf(const std::string& order)
{
    // Reads what stands before the first dash: "3-17-abc" gives 3.
    return int(Json(order.substr(0, order.find('-'))).integer());
}

Role* buyer(World& world, const std::string& order)
{
    // Cuts out what lies between the first two dashes, 17 in "3-17-abc". That role must also hold
    // the very order, so an invented id finds nobody.
    const size_t begin = order.find('-') + 1;
    Role* role = world.find(Json(order.substr(begin, order.find('-', begin) - begin)).integer());
    return role && role->get<Recharges>().orders.contains(order) ? role : nullptr;
}

void pay(Role& role, const std::string& order, std::chrono::seconds later)
{
    // The order has to be this role's, as buyer() makes sure; at() throws otherwise.
    auto& paid = role.get<Recharges>().orders.at(order);
    // The store may repeat itself: a due time that is set stays as it is, and what was credited
    // isn't brought again.
    if (paid.due.number == 0) {
        paid.due = Until::in(later.count());
        // Noted with the world as well, so that the deadline credits it even if the buyer stays
        // away.
        if (later.count() > 0)
            role.world.get<Expected>().all.push_back({role.id, paid.due.number});
    }
    credit(role);
}

void credit(Role& role)
{
    // The mark is set by the last of the three tests, so an order that isn't due yet keeps it
    // unset and is found again later.
    for (auto& [id, order] : role.get<Recharges>().orders)
        if (order.due.number != 0 && order.due.left(s_kept) == 0 && !std::exchange(order.credited, true))
            bring(role, table<Tier>()[order.tier]);
}

}
