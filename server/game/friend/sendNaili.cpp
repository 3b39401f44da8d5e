// The endurance that friends send each other.
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/friend/Friends.h"

namespace {

namespace Told {  // Rows of data_error_error.
enum : int { EnduranceFull = 3200002, NoMoreToday = 3200003, NothingThere = 3200011 };
}

friend_::sendNaili::Reply send(Role& role, const friend_::sendNaili& message)
{
    Role& other = otherOf(role, message.account);
    needFriends(role, other);
    // One gift for each friend: as long as his id stands in given, another is refused.
    if (std::ranges::count(*role.get<Friends>().given, other.id))
        refuse(Error::Outdated);
    sendGift(role, other);
    count(role, Deed::EnduranceSent);
    return {.result = 1};
}
const Handler sending(send);

// Full endurance is looked at first, so a player who is full and has no claims left hears
// EnduranceFull.
int refusalOf(Role& role)  // Of a gift that is there; 0: he can take it.
{
    return role.get<Endurance>().now() >= role.get<Endurance>().limit() ? Told::EnduranceFull
        : claimsLeft(role) == 0                                         ? Told::NoMoreToday
                                                                        : 0;
}

// Checks nothing itself: the caller must have asked refusalOf and must pass a valid iterator. The
// erase makes that iterator useless, so callers mustn't touch it afterwards.
int take(Role& role, std::vector<Friends::Gift>::iterator gift)
{
    role.get<Friends>().gifts.erase(gift);
    ++*role.get<Friends>().claimed;
    role.get<Endurance>().add(rules<FriendRules>().gift);
    return rules<FriendRules>().gift;
}

friend_::getNaili::Reply takeOne(Role& role, const friend_::getNaili& message)
{
    auto& gifts = role.get<Friends>().gifts;
    const auto gift = std::ranges::find(gifts, otherOf(role, message.account).id, &Friends::Gift::from);
    // Looked at before refusalOf, so that a player who is full still hears that this friend has
    // sent nothing.
    if (gift == gifts.end())
        refuse(Told::NothingThere);
    if (const int refusal = refusalOf(role))
        refuse(refusal);
    return {take(role, gift)};
}
const Handler takingOne(takeOne);

// As many as he can take. The others stay.
friend_::getNailiAll::Reply takeThem(Role& role, const friend_::getNailiAll&)
{
    auto& gifts = role.get<Friends>().gifts;
    if (gifts.empty())
        refuse(Told::NothingThere);
    // Before the first gift a refusal is told to the player; in the loop below it merely ends the
    // taking.
    if (const int refusal = refusalOf(role))
        refuse(refusal);
    int taken = 0;
    // Asked anew for each gift, since take changes both endurance and claims. With five gifts and
    // two claims left, the two at the front are taken and three stay, unless his endurance is full
    // sooner.
    while (!gifts.empty() && !refusalOf(role))
        taken += take(role, gifts.begin());
    return {friendsOf(role), giftsOf(role), claimsLeft(role), taken};
}
const Handler takingAll(takeThem);

}
