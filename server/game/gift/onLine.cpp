/*
 * Gives a row of gifts, one after another, for time spent in the game. Only the number taken and
 * the time online at the last taking are stored; which gift is next and how long it takes are
 * worked out from these on each request.
 */
#include "server/game/Online.h"
#include "data/data_zaixian_zaixian.h"
#include "network/messages/gift.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Things.h"

namespace {

struct OnlineGifts {
    static constexpr auto part = "onlineGifts";
    int taken = 0;
    int64_t since = 0;  // The time online when the last was taken.
    void fields(auto& field)
    {
        field("taken", taken);
        field("since", since);
    }

    // Row ids start at 1, so with none taken row 1 is next. After the last row this is null.
    const data_zaixian_zaixian* next() const { return table<data_zaixian_zaixian>().find(taken + 1); }
};

int secondsLeft(Role& role)
{
    const auto& gifts = role.get<OnlineGifts>();
    const auto* next = gifts.next();
    // The table counts in minutes. With 2 in the row, the last gift taken at 60 seconds and 90
    // online now, 120 + 60 - 90 leaves 90. It is 0 too when no gift is left, so callers must ask
    // next() as well.
    return next ? int(std::max<int64_t>(0, next->time * 60 + gifts.since - secondsOnline(role))) : 0;
}

onlineReward::getRewardList::Reply check(Role& role, const onlineReward::getRewardList&)
{
    const auto* next = role.get<OnlineGifts>().next();
    if (!next)
        return {};
    const auto full = fullBags(role, gifts(*next));
    return {next->id, !full.empty(), secondsLeft(role), true, gifts(*next), full};
}

onlineReward::getReward::Reply take(Role& role, const onlineReward::getReward&)
{
    auto& taken = role.get<OnlineGifts>();
    if (!taken.next() || secondsLeft(role) > 0)
        refuse(Error::BadMessage);
    if (const auto full = fullBags(role, gifts(*taken.next())); !full.empty())
        return {moneyLeft(role), true, 0, full};
    give(role, gifts(*taken.next()));
    // Has to follow the giving, for next() moves on with it. Time waited beyond the need isn't
    // credited to the next gift, as since becomes the time now.
    taken.taken++;
    taken.since = secondsOnline(role);
    return {moneyLeft(role), taken.next() != nullptr, secondsLeft(role), {}};
}

const Handler checking(check);
const Handler taking(take);

}
