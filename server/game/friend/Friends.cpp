/*
 * Keeps friendships, requests, gifts and blocks, and builds from them the lists a player sees. A
 * friendship stands in both records, so accept() and part() write both, while a request lies only
 * with the one who is asked and a block only with the one who blocks. Blocking doesn't end a
 * friendship or erase a request: both stay stored and are passed over when the lists are built.
 * The lists, the news and the heart's mark call hearAnswers() before they read, so that whatever
 * it changes is in the reply.
 */
#include "server/game/friend/Friends.h"

#include "data/data_config_config.h"
#include "engine/Clock.h"
#include "network/messages/union/members.h"
#include "network/messages/usr.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Adds.h"
#include "server/game/Latest.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/chat/Answers.h"
#include "server/game/friend/Strangers.h"

#include <algorithm>

namespace {

using friend_::Entries;
using friend_::Entry;

bool holds(const std::vector<int64_t>& ids, int64_t id)
{
    return std::ranges::find(ids, id) != ids.end();
}

bool isFull(Role& role)
{
    return int(role.get<Friends>().friends.size()) >= table<data_config_config>()[1].max_friend_num;
}

Entry friendEntry(Role& role, const Acquaintances& all, int64_t id)
{
    auto& own = role.get<Friends>();
    Entry entry = all.entry(id);
    entry.isChat = holds(own.unread, id);
    entry.isSendNaili = holds(*own.given, id);
    // Whoever has no entry has fought 0 duels. With 3 allowed and 4 on record it stays at 0
    // instead of -1.
    entry.surplusCnt = std::max(0, rules<FriendRules>().duels - (*own.duels)[id]);
    return entry;
}

friend_::Lists listsOf(Role& role, const friend_::getFriendList&)
{
    hearAnswers(role);
    return friendLists(role);
}
const Handler handler(listsOf);

friend_::updateChatList::Reply news(Role& role, const friend_::updateChatList&)
{
    hearAnswers(role);
    friend_::updateChatList::Reply reply;
    for (const Entry& entry : friendsOf(role))
        reply.friends.push_back({entry.account, entry.isChat, entry.isOnline, entry.offlineDays});
    // Both numbers are taken from the built lists, so they match what the player finds there:
    // requests of blocked people don't count, their gifts do.
    reply.gifts = int(giftsOf(role).size());
    reply.requests = int(requestsOf(role).size());
    return reply;
}
const Handler newsHandler(news);

const Adds<HeartReply> mark([](Role& role, HeartReply& heart) {
    hearAnswers(role);
    auto& own = role.get<Friends>();
    const auto isShown = [&own](int64_t id) { return !holds(own.black, id); };  // In the lists.
    // Gifts light the mark only while one can be taken, and news or requests only if one comes
    // from somebody who isn't blocked. Otherwise it would point to something the lists don't show.
    heart.times->friendActive = (!own.gifts.empty() && mayTakeGifts(role))
        || std::ranges::any_of(own.unread, isShown)
        || std::ranges::any_of(own.requests, isShown, &Friends::Request::from);
});

const Adds<GuildMember> inGuild([](Role& role, GuildMember& member) {
    // Asked means that the player's own request still waits with the member, not the other way
    // round.
    member.isFriend = areFriends(role, member.id)     ? GuildMember::Friend::Yes
        : hasAsked(role.id, otherOf(role, member.id)) ? GuildMember::Friend::Asked
                                                      : GuildMember::Friend::No;
});

}

bool areFriends(Role& role, int64_t other)
{
    return holds(role.get<Friends>().friends, other);
}

bool hasAsked(int64_t who, Role& whom)
{
    const auto& requests = whom.get<Friends>().requests;
    return std::ranges::find(requests, who, &Friends::Request::from) != requests.end();
}

bool isBlocked(int64_t who, Role& by)
{
    return holds(by.get<Friends>().black, who);
}

void block(int64_t whom, Role& by)
{
    constexpr size_t s_most = 100;
    auto& own = by.get<Friends>();
    addLatest(own.black, whom, s_most);
    // Old news would otherwise light the mark again if he ever left the black list.
    std::erase(own.unread, whom);
}

void ask(Role& who, Role& whom, const std::string& words)
{
    addLatest(
        whom.get<Friends>().requests, Friends::Request{who.id, words}, size_t(rules<FriendRules>().waiting));
}

// Full::Nobody is success, also for those who are friends already. Room is checked on both sides
// before either record is written, and the player's own full list is reported first when both are
// full.
Full accept(Role& role, Role& applicant)
{
    if (areFriends(role, applicant.id))
        return Full::Nobody;
    if (isFull(role))
        return Full::Player;
    if (isFull(applicant))
        return Full::Others;
    for (const auto& [one, other] : {std::pair{&role, &applicant}, {&applicant, &role}}) {
        one->get<Friends>().friends.push_back(other->id);
        // If each had asked the other, both requests go; one left behind would ask for a
        // friendship that exists.
        std::erase_if(one->get<Friends>().requests,
            [other = other->id](const Friends::Request& request) { return request.from == other; });
    }
    return Full::Nobody;
}

void needFriends(Role& role, const Role& other)
{
    constexpr int s_noMore = 3200007;
    if (!areFriends(role, other.id))
        refuse(s_noMore);
}

// Requests, gifts and the count of duels stay, so friends who part and make up don't begin with
// all their duels again.
void part(Role& role, Role& other)
{
    for (const auto& [one, gone] : {std::pair{&role, other.id}, {&other, role.id}}) {
        auto& own = one->get<Friends>();
        std::erase(own.friends, gone);
        std::erase(own.unread, gone);
    }
}

void sendGift(Role& from, Role& to)
{
    // Noted before made-up players are sorted out, so a gift to one of them shows as sent as well.
    from.get<Friends>().given->push_back(to.id);
    if (to.isMadeUp())
        return;  // It does him good all the same.
    addLatest(
        to.get<Friends>().gifts, Friends::Gift{from.id, Days::today()}, size_t(rules<FriendRules>().waiting));
}

int claimsLeft(Role& role)
{
    return std::max(0, rules<FriendRules>().claims - *role.get<Friends>().claimed);
}

// One below the limit is enough to take a gift; at the limit, or without claims left, it isn't
// possible.
bool mayTakeGifts(Role& role)
{
    return role.get<Endurance>().now() < role.get<Endurance>().limit() && claimsLeft(role) > 0;
}

Entries friendsOf(Role& role)
{
    const Acquaintances all(role);
    auto& own = role.get<Friends>();
    Entries friends;
    // A blocked friend is missing here although areFriends() still says yes, so don't take this
    // list for the whole record.
    for (const int64_t id : own.friends)
        if (!holds(own.black, id))
            friends.push_back(friendEntry(role, all, id));
    return friends;
}

Entries giftsOf(Role& role)
{
    const Acquaintances all(role);
    Entries gifts;
    for (const Friends::Gift& gift : role.get<Friends>().gifts) {
        // The reference holds only until the next emplace_back, so the entry is finished within
        // its turn.
        Entry& entry = gifts.emplace_back(all.entry(gift.from));
        entry.time = Days::ago(gift.day);
        entry.nailiNum = rules<FriendRules>().gift;
    }
    return gifts;
}

Entries requestsOf(Role& role)
{
    const Acquaintances all(role);
    auto& own = role.get<Friends>();
    Entries requests;
    for (const Friends::Request& request : own.requests)
        if (!holds(own.black, request.from))
            requests.emplace_back(all.entry(request.from)).content = request.words;
    return requests;
}

friend_::Lists friendLists(Role& role)
{
    const Acquaintances all(role);
    Entries black;
    for (const int64_t id : role.get<Friends>().black)
        black.push_back(all.entry(id));
    // Blocked friends, left out of the first list, appear in the black one.
    return {friendsOf(role), strangers(role), giftsOf(role), requestsOf(role), black, claimsLeft(role)};
}
