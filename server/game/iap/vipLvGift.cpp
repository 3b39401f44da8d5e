/*
 * Sells gift packs for gold, one for each open VIP level and each once per role. The packs are
 * rows of the level table. A role keeps the levels whose packs he has bought, which both bars a
 * second sale and tells the client what is gone.
 */
#include "data/data_viplevel_viplevel.h"
#include "network/messages/iap.h"
#include "rules/LevelRewards.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

constexpr int s_vipTooLow = 1900003;

struct GiftPacks {
    static constexpr auto part = "giftPacks";
    std::vector<int> bought;  // Their VIP levels.
    void fields(auto& field) { field("bought", bought); }
};

vipLibao::Packs list(Role& role, const vipLibao::getData&)
{
    return {role.get<GiftPacks>().bought, role.get<Profile>().vip};
}

vipLibao::PackBought sell(Role& role, const vipLibao::getReward& message)
{
    const auto& packs = table<data_viplevel_viplevel>();
    const auto pack
        = std::ranges::find_if(packs, [&](const auto& row) { return row.vip == message.vipLv && row.open; });
    auto& bought = role.get<GiftPacks>().bought;
    if (pack == packs.end() || std::ranges::find(bought, message.vipLv) != bought.end())
        refuse(Error::BadMessage);
    // Packs of lower levels stay on sale: at level 3 he may still buy that of level 1, but not yet
    // that of level 4.
    if (message.vipLv > role.get<Profile>().vip)
        refuse(s_vipTooLow);
    const auto things = rewardsOf(pack->arr_type1, pack->arr_item1, pack->arr_num1);

    const auto full = fullBags(role, things);
    // When a bag is full nothing is paid, given or noted, so he can make room and ask again.
    if (full.empty()) {
        pay(role, {.id = Money::gold, .num = pack->new_price});
        give(role, things);
        bought.push_back(message.vipLv);
    }
    const MoneyLeft money = moneyLeft(role);
    return {int(full.empty()), money.silver, money.gold, full};
}

const Handler listing(list);
const Handler selling(sell);

}
