/*
 * Hands out the month card's daily gift, on request or through the event page when it was
 * forgotten. How long the card runs is Recharge's business; kept here is the day's mark, which
 * both ways share.
 */
#include "data/data_yueka_yueka.h"
#include "network/messages/activity/monthCard.h"
#include "server/Handler.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/iap/Recharge.h"

namespace {

struct CardGift {
    static constexpr auto part = "cardGift";
    Daily<bool> taken;
    void fields(auto& field) { field("taken", taken); }
};

std::vector<RewardTriple> todaysGifts()
{
    // Row 1 of the same table is what the first purchase of gold brings.
    return gifts(table<data_yueka_yueka>()[2]);
}

// Thirty of them are paid for.
std::vector<RewardTriple> takeForgotten(Role& role)
{
    // The days are tested first, so the mark stays untouched while no card runs.
    if (Recharge::daysOfCard(role) == 0 || std::exchange(*role.get<CardGift>().taken, true))
        return {};
    return todaysGifts();
}

const EventPage page(
    nbActivityShowType::MonthCard, "monthCard", {"月卡当天的礼物还没有领：", takeForgotten, true});

monthCard::getData::Reply look(Role& role, const monthCard::getData& message)
{
    Recharge::credit(role);
    return {{.days = Recharge::daysOfCard(role),
        .isCanBuy = Recharge::mayBuyCard(role),
        .isget = *role.get<CardGift>().taken ? 1 : 2,
        .yueData = Recharge::cardOnSale(role, message.payway)}};
}

// Who has paid for the card gets its gifts, also while operators show no page of it.
monthCard::getReward::Reply take(Role& role, const monthCard::getReward&)
{
    // A card whose payment has just fallen due would otherwise be refused as ended.
    Recharge::credit(role);
    constexpr int s_hasEnded = 1802;
    if (Recharge::daysOfCard(role) == 0)
        refuse(s_hasEnded);
    giveToday(role, role.get<CardGift>().taken, todaysGifts());
    return {{.getResult = 1, .rate = 1}};
}

const Handler looking(look);
const Handler taking(take);

}
