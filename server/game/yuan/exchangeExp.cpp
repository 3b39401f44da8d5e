/*
 * Draws ten orbs for silver, keeps those of the chosen qualities and turns the others into
 * experience. Everything that can be refused is refused before the draw; the experience is stored
 * in the role's TrueQi.
 */
#include "data/data_item_item.h"
#include "rules/GatheringRules.h"
#include "rules/OrbRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"
#include "server/game/yuan/TrueQi.h"

namespace {

constexpr int s_tenPlacesNeeded = 2300011, s_noneChosen = 2300014, s_tooLittleSilver = 1407;

spirit::Converted convert(Role& role, const spirit::converts& message)
{
    needOpen(role, OPENCHECK_TYPE::Zhenqi_ZhuanHuan);
    const std::vector<ObjectId> kept = parted(message.ids);
    if (kept.empty())
        refuse(s_noneChosen);
    // These are qualities and not ids of orbs. One wrong entry spoils the whole choice: "4,5"
    // passes, "1,4,5" doesn't.
    if (!std::ranges::all_of(kept, [](ObjectId quality) { return quality == 4 || quality == 5; }))
        refuse(Error::BadMessage);
    // Nobody knows yet how many will be kept, so there must be room for all ten.
    if (!hasRoom(role, GatheringRules::tenTimes))
        refuse(s_tenPlacesNeeded);
    pay(role, {.id = Money::silver, .num = GatheringRules::priceOfTen()}, s_tooLittleSilver);

    auto& trueQi = role.get<TrueQi>();
    std::vector<int> kinds;
    spirit::Converted reply;
    for (const int kind : gatherTen(role)) {
        if (std::ranges::count(kept, table<data_item_item>()[kind].quality)) {
            kinds.push_back(kind);
        } else {
            trueQi.convertExp += int(OrbRules::foodExp(kind, {.level = 0}));
            reply.orbs.spent.push_back({kind});
        }
    }
    // The whole store, with what was there before, and not just the gain of this draw.
    reply.exp = trueQi.convertExp;
    reply.orbs.kept = keep(role, kinds);
    reply.collector = trueQi.master;
    reply.silver = role.get<Purse>().silver;
    return reply;
}

const Handler handler(convert);

}
