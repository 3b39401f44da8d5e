/*
 * Gathers orbs for silver, one or ten at once; a message without t gathers nothing and just asks
 * how things stand. What is open, the room and the silver are all settled before the first draw,
 * so a refusal costs nothing. The drawn kinds become orbs of the role while the reply is put
 * together.
 */
#include "network/messages/yuan.h"
#include "rules/GatheringRules.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"
#include "server/game/yuan/TrueQi.h"

namespace {

constexpr int s_bagIsFull = 2300010, s_tenPlacesNeeded = 2300011, s_tooLittleSilver = 1407;

spirit::Gathered collect(Role& role, const spirit::start& message)
{
    needOpen(role, OPENCHECK_TYPE::ZhenQi_XiTong);
    std::vector<int> kinds;
    if (message.t) {
        const bool tenTimes = *message.t == spirit::start::TenTimes;
        if (!tenTimes && *message.t != spirit::start::Once)
            refuse(Error::BadMessage);
        if (tenTimes)
            needOpen(role, OPENCHECK_TYPE::LianShici_Zhenqi);
        const int times = tenTimes ? GatheringRules::tenTimes : 1;
        if (!hasRoom(role, times))
            refuse(tenTimes ? s_tenPlacesNeeded : s_bagIsFull);
        // Ten have a fixed price, while one costs what the present master asks. It must be read
        // before gather(), which moves the master on.
        const int price
            = tenTimes ? GatheringRules::priceOfTen() : GatheringRules::price(role.get<TrueQi>().master);
        pay(role, {.id = Money::silver, .num = price}, s_tooLittleSilver);
        kinds = tenTimes ? gatherTen(role) : std::vector{gather(role)};
        count(role, Deed::OrbCollected, times);
    }
    // Without t there are no kinds to keep, and the rest of the reply is the same. collector is
    // already the master who draws next.
    return {.orbs = keep(role, kinds),
        .collector = role.get<TrueQi>().master,
        .silver = role.get<Purse>().silver,
        .pills = int(held(role, GatheringRules::pill)),
        .gold = role.get<Purse>().gold};
}

const Handler handler(collect);

}
