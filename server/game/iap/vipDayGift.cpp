/*
 * Gives a daily gift that depends on the VIP level. The player takes it himself, or the event page
 * fetches it through takeForgotten() if he was there that day and left it. Both ways share one
 * mark for the day, so the gift goes out once.
 */
#include "data/data_viplevel_viplevel.h"
#include "network/messages/activity/vipFuli.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/iap/Recharge.h"

#include <algorithm>

namespace {

struct VipDayGift {
    static constexpr auto part = "vipDayGift";
    Daily<bool> taken;
    void fields(auto& field) { field("taken", taken); }
};

std::vector<RewardTriple> todaysGifts(Role& role)  // None without a level.
{
    const auto& levels = table<data_viplevel_viplevel>();
    const auto level = std::ranges::find(levels, role.get<Profile>().vip, &data_viplevel_viplevel::vip);
    // The items are optional in the table: a level without them has no daily gift.
    if (level == levels.end() || !level->arr_item2)
        return {};
    return gifts(*level->arr_type2, *level->arr_item2, *level->arr_num2);
}

// They are for whoever comes.
std::vector<RewardTriple> takeForgotten(Role&);

const EventPage page(nbActivityShowType::VipFuli, "vipWelfare", {"当天的尊享福利还没有领：", takeForgotten});
const EventPage firstRecharge(nbActivityShowType::VipShouchong, "firstRecharge", Owes::Nothing);

vipFuli::Welfare look(Role& role, const vipFuli::getData&)
{
    // Payments that have fallen due may raise the level that is read next.
    Recharge::credit(role);
    const auto vip = Recharge::vipOf(role);
    return {vip.level, vip.curExp, vip.curExpLimit, *role.get<VipDayGift>().taken ? 1 : 2};
}

vipFuli::Gift take(Role& role, const vipFuli::getReward&)
{
    page.run(role);
    const auto things = todaysGifts(role);
    // Refused before giveToday(), so that the day isn't marked as taken for nothing.
    if (things.empty())
        refuse(Error::NotOpen);
    giveToday(role, role.get<VipDayGift>().taken, things);
    return {.result = 1, .rate = 1};
}

std::vector<RewardTriple> takeForgotten(Role& role)
{
    const bool wasHere = (*role.get<Deeds>().today)[int(Deed::Login)] > 0;
    // Without a login the second test isn't reached and the mark stays as it was. With one, the
    // mark is set even if his level has no gift.
    if (!wasHere || std::exchange(*role.get<VipDayGift>().taken, true))
        return {};
    return todaysGifts(role);
}

const Handler looking(look);
const Handler taking(take);

}
