/*
 * Gives the gifts of a role's first days, one for each row of the table. FirstDay tells which day
 * it is for him, and the list of days taken keeps each gift to a single claim. A day that was
 * missed can be made up for later.
 */
#include "network/messages/logingift.h"
#include "data/data_qitianle_kaifulibao.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"
#include "server/game/Times.h"

namespace {

struct OpeningGifts {
    static constexpr auto part = "openingGifts";
    FirstDay firstDay;
    std::vector<int> taken;
    void fields(auto& field)
    {
        field("firstDay", firstDay);
        field("taken", taken);
    }

    bool has(int day) const { return std::ranges::find(taken, day) != taken.end(); }
};

kaifuReward::Days check(Role& role, const kaifuReward::getInfo&)
{
    auto& opening = role.get<OpeningGifts>();
    kaifuReward::Days reply{.today = opening.firstDay.today(), .taken = opening.taken};
    for (const auto& row : table<data_qitianle_kaifulibao>())
        reply.days.push_back({row.id, row.id, gifts(row)});
    return reply;
}

GiftReply take(Role& role, const kaifuReward::getReward& message)
{
    auto& opening = role.get<OpeningGifts>();
    const auto* row = table<data_qitianle_kaifulibao>().find(message.day);
    // On day 3 the gifts of days 1 to 3 can be had, as far as they aren't taken, and that of day 4
    // is refused.
    if (!row || message.day > opening.firstDay.today() || opening.has(message.day))
        refuse(Error::BadMessage);
    // Checked before anything changes, so the day stays open until there is room.
    if (const auto full = fullBags(role, gifts(*row)); !full.empty())
        return {{moneyLeft(role)}, full};
    give(role, gifts(*row));
    opening.taken.push_back(message.day);
    return {{moneyLeft(role)}, {}};
}

void countOpen(Role& role, RedDots& dots)
{
    auto& opening = role.get<OpeningGifts>();
    const int days = table<data_qitianle_kaifulibao>().count(), taken = int(opening.taken.size());
    // Days beyond the table add nothing: with 7 rows, on day 9 and with 5 taken, min(9, 7) - 5
    // leaves 2.
    dots.openingGift = {taken < days, std::min(opening.firstDay.today(), days) - taken};
}

const Handler checking(check);
const Handler taking(take);
const RedDot dot(countOpen);

}
