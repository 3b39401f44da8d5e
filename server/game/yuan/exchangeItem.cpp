/*
 * Buys orbs for stored experience. They are drawn straight from master 5, so the role's own master
 * stays where he is.
 */
#include "rules/GatheringRules.h"
#include "server/Handler.h"
#include "server/game/yuan/TrueQi.h"

namespace {

constexpr int s_bagIsFull = 2300010, s_tooLittleExp = 2300013;
constexpr int s_lastMaster = 5;

spirit::OrbsBought exchange(Role& role, const spirit::resolves& message)
{
    auto& trueQi = role.get<TrueQi>();
    if (message.count < 1)
        refuse(Error::BadMessage);
    // Dividing keeps a huge count from overflowing. At 1000 for an orb, 12'000 allow 12 and not
    // 13, so the subtraction below never ends under zero.
    if (message.count > trueQi.convertExp / GatheringRules::orbExp())
        refuse(s_tooLittleExp);
    if (!hasRoom(role, message.count))
        refuse(s_bagIsFull);
    trueQi.convertExp -= message.count * GatheringRules::orbExp();
    std::vector<int> kinds;
    for (int i = 0; i < message.count; i++)
        kinds.push_back(drawOrb(role, s_lastMaster));
    return {trueQi.convertExp, keep(role, kinds)};
}

const Handler handler(exchange);

}
