/*
 * Turns ids into the entries that lists of friends show, and finds people by id, by part of a name
 * or by level. Acquaintances takes the people once and indexes them, so a list of many entries
 * needs just a lookup for each. Whoever is found or recommended goes through stranger(), which
 * adds whether the player has asked him already.
 */
#include "server/game/friend/Strangers.h"

#include "engine/Clock.h"
#include "engine/Utf8.h"
#include "server/Handler.h"
#include "server/game/Things.h"
#include "server/game/friend/Friends.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int s_mostShown = 20;

friend_::Entry stranger(Role& role, const Acquaintances& all, int64_t id)
{
    friend_::Entry entry = all.entry(id);
    entry.isApply = hasAsked(role.id, otherOf(role, id));
    return entry;
}

friend_::recommendList::Reply recommend(Role& role, const friend_::recommendList& message)
{
    return {strangers(role, std::clamp(message.num, 1, s_mostShown))};
}
const Handler recommending(recommend);

// The strongest first. "flag" is how many have been told before.
friend_::searchFriend::Reply search(Role& role, const friend_::searchFriend& message)
{
    constexpr int s_byId = 0;
    const int count = std::clamp(message.searchNum, 1, s_mostShown);
    const Acquaintances all(role);
    friend_::searchFriend::Reply reply;
    if (message.type == s_byId) {
        const int64_t id = std::strtoll(message.content.c_str(), nullptr, 10);  // Spaces may stand around it.
        for (const Person& person : people(role))
            if (person.id == id)
                reply.found.push_back(stranger(role, all, person.id));
        return reply;
    }
    // Only names need two characters; the search by id has returned by now, so a single digit will
    // do there.
    if (Utf8::count(message.content) < 2)
        refuse(Error::BadMessage);
    // Counts every match, shown or not. With 25 matches and 20 a page, flag 0 shows places 0 to 19
    // and returns 20; flag 20 shows the last five, reaches 25 and returns 0.
    int place = 0;
    for (const Person& person : people(role))
        if (person.name.find(message.content) != person.name.npos && place++ >= message.flag
            && int(reply.found.size()) < count)
            reply.found.push_back(stranger(role, all, person.id));
    reply.flag = std::max(0, message.flag) + int(reply.found.size());
    if (reply.flag >= place)
        reply.flag = 0;  // It begins anew.
    return reply;
}
const Handler searching(search);

}

Acquaintances::Acquaintances(Role& role)
    : m_role(role)
    , m_all(people(role))
{
    for (const Person& person : m_all)
        m_byId[person.id] = &person;
}

friend_::Entry Acquaintances::entry(int64_t id) const
{
    constexpr int64_t s_day = 24 * 60 * 60;
    // Throws for an id that isn't among the people.
    const Person& person = *m_byId.at(id);
    const int64_t away = Clock::seconds() - person.lastSeen();
    // Days are whole ones: 47 hours away count as 1.
    return {.account = person.accountFor(m_role),
        .name = person.name,
        .level = person.level,
        .battlepoint = person.power,
        .charm = held(otherOf(m_role, id), Money::charm),
        .resId = person.resId,
        .cls = person.cls,
        .isOnline = person.isHere(),
        .offlineDays = person.isHere() ? 0 : int(away / s_day)};
}

friend_::Entries strangers(Role& role, int count)
{
    const Acquaintances all(role);
    const int level = personOf(role).level;
    std::vector<std::pair<double, int64_t>> nearest;
    // The dice make the choice vary. For a player of level 30, somebody of level 40 who rolls 1
    // has distance 11 and comes before one of level 30 who rolls 12. Equal distances go by the
    // lower id.
    for (const Person& person : people(role))
        if (person.id != role.id && !areFriends(role, person.id) && !isBlocked(person.id, role))
            nearest.emplace_back(std::abs(person.level - level) + role.world.dice.between(0, 15), person.id);
    std::ranges::sort(nearest);
    // With fewer people than asked for, all of them are shown.
    nearest.resize(std::min(nearest.size(), size_t(count)));
    friend_::Entries strangers;
    for (const auto& [distance, id] : nearest)
        strangers.push_back(stranger(role, all, id));
    return strangers;
}
