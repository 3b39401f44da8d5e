/*
 * Gives one gift for each day on which the player signs. How many he has taken and the day of the
 * last are all that is stored, and row() finds today's gift from them for the list and for the
 * signing. The red dot shows until he has signed today.
 */
#include "data/data_qiandao_qiandao.h"
#include "network/messages/gift.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"
#include "server/game/Times.h"

namespace {

// The gifts come in turn, one a day on which the player signs; the last goes on.
struct SignIn {
    static constexpr auto part = "signIn";
    int taken = 0;
    CountedDay lastDay;
    void fields(auto& field)
    {
        field("taken", taken);
        field("lastDay", lastDay);
    }

    bool signedToday() const { return lastDay.isNow(); }
    int row() const
    {
        // After signing, today's row must stay the one just taken. With 2 taken and not signed it
        // is 3; signing makes 3 taken, and 3 - 1 + 1 is still 3. The minimum keeps it at the last
        // row from then on.
        return std::min((signedToday() ? taken - 1 : taken) + 1, table<data_qiandao_qiandao>().count());
    }
};

dailyLoginReward::Days check(Role& role, const dailyLoginReward::getInfo&)
{
    const auto& signIn = role.get<SignIn>();
    dailyLoginReward::Days reply{.today = signIn.row(), .signedToday = signIn.signedToday()};
    for (const auto& row : table<data_qiandao_qiandao>())
        reply.days.push_back({row.id, gifts(row)});
    reply.fullBags = fullBags(role, gifts(table<data_qiandao_qiandao>()[reply.today]));
    reply.bagIsFull = !reply.fullBags.empty();
    return reply;
}

GiftReply sign(Role& role, const dailyLoginReward::getReward& message)
{
    auto& signIn = role.get<SignIn>();
    // The day must be the one that row() gives, which also makes it a valid row for the lookup
    // below.
    if (signIn.signedToday() || message.day != signIn.row())
        refuse(Error::BadMessage);
    const auto things = gifts(table<data_qiandao_qiandao>()[message.day]);
    if (const auto full = fullBags(role, things); !full.empty())
        return {{moneyLeft(role)}, full};
    give(role, things);
    signIn.taken++;
    // Belongs with the count above: row() takes one off only if lastDay is today, so either
    // without the other would shift the gift by one.
    signIn.lastDay.renew();
    return {{moneyLeft(role)}, {}};
}

const Handler checking(check);
const Handler signing(sign);
const RedDot dot([](Role& role, RedDots& dots) { dots.signIn = !role.get<SignIn>().signedToday(); });

}
