// Asking for somebody's friendship, and answering those who ask.
#include "data/BannedWords.h"
#include "engine/Utf8.h"
#include "server/Handler.h"
#include "server/game/Mails.h"
#include "server/game/Names.h"
#include "server/game/People.h"
#include "server/game/Refusals.h"
#include "server/game/chat/Answers.h"
#include "server/game/friend/Friends.h"

namespace {

namespace Told {  // Rows of data_error_error.
// Unscoped, so that a row passes as a plain int, while the namespace keeps the names apart.
enum : int {
    OwnListFull = 3200004,
    OthersListFull = 3200005,
    Oneself = 3200009,
    InOwnBlackList = 3200014,
    AlreadyFriends = 3200016,
    InOthersBlackList = 3200018,
    TooShort = 3200102,
    TooLong = 3200103,
};
}

// The order of the checks decides which reason the player reads when several apply. Nothing is
// written until all have passed.
friend_::applyFriend::Reply apply(Role& role, const friend_::applyFriend& message)
{
    constexpr size_t s_shortest = 2, s_longest = 40;
    Role& other = otherOf(role, message.account);
    if (other.id == role.id)
        refuse(Told::Oneself);
    if (isBlocked(other.id, role))
        refuse(Told::InOwnBlackList);
    if (isBlocked(role.id, other))
        refuse(Told::InOthersBlackList);
    if (areFriends(role, other.id))
        refuse(Told::AlreadyFriends);
    // Both ends are allowed: 2 and 40 characters pass, 1 and 41 don't. The words are measured as
    // typed, before banned ones are taken out.
    if (const size_t length = Utf8::count(message.content); length < s_shortest || length > s_longest)
        refuse(length < s_shortest ? Told::TooShort : Told::TooLong);
    if (!Names::readable(message.content))
        refuse(Names::UnreadableWords);
    // A request waits already: it keeps its first words, and no second answer is expected.
    if (hasAsked(role.id, other))
        return {.result = 2};
    ask(role, other, withoutBannedWords(message.content));
    expectAnswer(role, other, Answer::Friendship);
    return {.result = 1};
}
const Handler applying(apply);

// accept() doesn't look whether there was a request, so this check keeps a player from befriending
// somebody who never asked. It also refuses one that has been answered in the meantime.
Role& applicant(Role& role, const std::string& account)
{
    Role& other = otherOf(role, account);
    if (!hasAsked(other.id, role))
        refuse(Error::Outdated);
    return other;
}

friend_::acceptFriend::Reply acceptOne(Role& role, const friend_::acceptFriend& message)
{
    Role& other = applicant(role, message.account);
    if (const Full full = accept(role, other); full != Full::Nobody)
        refuse(full == Full::Player ? Told::OwnListFull : Told::OthersListFull);
    // The new friend's gift and duels are read from the list. If he is on the black list he isn't
    // in it, and the empty reply goes out.
    for (const friend_::Entry& entry : friendsOf(role))
        if (entry.account == message.account)
            return {entry.isSendNaili, entry.surplusCnt};
    return {};
}
const Handler acceptingOne(acceptOne);

// Those for whom there is no room go on waiting.
friend_::acceptAll::Reply acceptThem(Role& role, const friend_::acceptAll&)
{
    Full full = Full::Nobody;
    // Goes through a copy, because accept() erases from the requests themselves. Blocked people
    // are passed over and go on waiting.
    for (const Friends::Request& request : std::vector(role.get<Friends>().requests))
        if (!isBlocked(request.from, role))
            if (const Full now = accept(role, otherOf(role, request.from)); full != Full::Player)
                full = std::max(full, now);
    return {friendsOf(role), requestsOf(role), full};
}
const Handler acceptingAll(acceptThem);

Done<ReturnReply> reject(Role& role, const friend_::rejectFriend& message)
{
    std::erase_if(role.get<Friends>().requests,
        [id = applicant(role, message.account).id](
            const Friends::Request& request) { return request.from == id; });
    return {};
}
const Handler rejecting(reject);

Done<ReturnReply> rejectThem(Role& role, const friend_::rejectAll&)
{
    // Requests of blocked people stay, as the player didn't see them in his list.
    std::erase_if(role.get<Friends>().requests,
        [&](const Friends::Request& request) { return !isBlocked(request.from, role); });
    return {};
}
const Handler rejectingAll(rejectThem);

Done<ReturnReply> leave(Role& role, const friend_::removeFriend& message)
{
    Role& other = otherOf(role, message.account);
    // Must come before part(): a second try is refused here and sends no second letter.
    needFriends(role, other);
    part(role, other);
    sendMail(other, Letter::FriendLeft, {role});
    return {};
}
const Handler leaving(leave);

}
