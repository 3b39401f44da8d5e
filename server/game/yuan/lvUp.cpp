/*
 * Feeds orbs to another orb, which grows by their experience. All of the food is checked and
 * counted before the eater changes or anything is erased, so one bad orb among them leaves the
 * rest untouched.
 */
#include "network/messages/yuan.h"
#include "rules/OrbRules.h"
#include "server/game/owned/Orbs.h"
#include "server/game/owned/Team.h"

#include <set>

namespace {

constexpr int s_fullyGrown = 2300016;

// Here eater is the kind of the eating orb and not its id.
int64_t expOf(Role& role, ObjectId id, int eater)
{
    const OwnOrb& food = own<Orbs>(role, id);
    if (isWorn(role, id) || !OrbRules::isFoodFor(food.item, eater))
        refuse(Error::BadMessage);
    return OrbRules::foodExp(food.item, {food.level, food.exp});
}

spirit::OrbFed feed(Role& role, const spirit::upgrade& message)
{
    OwnOrb& orb = own<Orbs>(role, message.id);
    const std::set<ObjectId> food(message.ids.begin(), message.ids.end());
    // The set drops repeated ids: {7, 7} becomes one entry against two in the message, and is
    // refused.
    if (food.empty() || food.size() != message.ids.size() || food.contains(message.id))
        refuse(Error::BadMessage);
    if (orb.level >= limitOf(Limit::Orb))
        refuse(s_fullyGrown);
    int64_t exp = 0;
    for (const ObjectId id : food)
        exp += expOf(role, id, orb.item);
    const Experience then = OrbRules::fed(orb.item, {orb.level, orb.exp}, exp);
    orb.level = then.level;
    orb.exp = then.exp;
    for (const ObjectId id : food)
        role.get<Orbs>().all.erase(id);
    return {orbRecords(role, {message.id}).front()};
}

const Handler handler(feed);

}
