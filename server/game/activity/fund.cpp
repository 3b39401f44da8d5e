/*
 * Sells a fund once for gold and then hands out its things in steps, one for each level listed in
 * the fund's table. All handlers share the player's LevelFund: selling sets the mark that taking
 * asks for, and taking notes each level it has paid, which looking shows.
 */
#include "network/messages/activity/fund.h"
#include "data/data_config_config.h"
#include "data/data_touzi_touzi.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/activity/LevelFund.h"
#include "server/game/fmt/Places.h"

#include <algorithm>

namespace {

constexpr int s_levelTooLow = 1900002;  // Of the error table.

const EventPage page(nbActivityShowType::DengjiTouzi, "levelFund", Owes::Nothing);

dengjiTouzi::Fund look(Role& role, const dengjiTouzi::getData&)
{
    const auto& profile = role.get<Profile>();
    const auto& fund = role.get<LevelFund>();
    return {.vip = profile.vip, .hasGet = fund.paid, .lv = profile.level, .hasBuy = fund.bought};
}

dengjiTouzi::Bought sell(Role& role, const dengjiTouzi::buy&)
{
    page.run(role);
    auto& fund = role.get<LevelFund>();
    // Nothing here ever clears the mark, so a second purchase is refused before any gold is taken.
    if (fund.bought)
        refuse(Error::BadMessage);
    needOpen(role, OPENCHECK_TYPE::DengjiTouzi_buy);
    pay(role, {.id = Money::gold, .num = table<data_config_config>()[1].jijincost});
    fund.bought = true;
    return {.result = 1, .gold = moneyLeft(role).gold};
}

// Who has bought it is paid, also while operators show no page of it.
dengjiTouzi::Paid take(Role& role, const dengjiTouzi::getReward& message)
{
    auto& fund = role.get<LevelFund>();
    const auto& steps = table<data_touzi_touzi>();
    const auto step = std::ranges::find(steps, message.lv, &data_touzi_touzi::level);
    // An unknown level, a fund not bought and a step already paid get the same answer. The end of
    // the table is tested first, since step may be read only after that.
    if (step == steps.end() || !fund.bought || std::ranges::count(fund.paid, message.lv))
        refuse(Error::BadMessage);
    if (step->level > role.get<Profile>().level)
        refuse(s_levelTooLow);
    giveAll(role, {{ITEM_TYPE(step->type), step->itemid, step->num}});
    // Notes the level, not the row's position, which is also what the count above looks for.
    fund.paid.push_back(message.lv);
    return {.result = 1};
}

const Handler looking(look);
const Handler selling(sell);
const Handler taking(take);

}
