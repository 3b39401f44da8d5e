// Those whom a player doesn't want to hear. A friend stays one, and is back when he is taken off the list.
#include "server/Handler.h"
#include "server/game/People.h"
#include "server/game/friend/Friends.h"

namespace {

using Was = friend_::pullBack::Reply::Was;

// Puts a player on the list for type 1 and takes him off for any other type. The call
// block(other.id, role) goes to another overload, not back here.
friend_::pullBack::Reply block(Role& role, const friend_::pullBack& message)
{
    constexpr int s_add = 1;
    Role& other = otherOf(role, message.facc);
    const bool isOn = isBlocked(other.id, role);
    // Nothing to change: he named himself, or the list is already as he wants it. Type 1 for
    // someone who is on it compares true with true and gives 0.
    if (other.id == role.id || isOn == (message.type == s_add))
        return {.result = 0};
    if (isOn)
        std::erase(role.get<Friends>().black, other.id);
    else
        block(other.id, role);
    return {1,
        areFriends(role, other.id)     ? Was::Friend
            : hasAsked(other.id, role) ? Was::Applicant
                                       : Was::Stranger};
}
const Handler blocking(block);

// Friendship is looked at before requests. hasAsked takes the one who asks first, so turning its
// arguments round tells Asked from Asks; isBlocked is turned round likewise for black and blacked.
friend_::getRelation::Reply relation(Role& role, const friend_::getRelation& message)
{
    using Status = friend_::getRelation::Reply::Status;
    Role& other = otherOf(role, message.facc);
    return {.status = areFriends(role, other.id) ? Status::Friend
            : hasAsked(role.id, other)           ? Status::Asked
            : hasAsked(other.id, role)           ? Status::Asks
                                                 : Status::Stranger,
        .black = isBlocked(other.id, role),
        .blacked = isBlocked(role.id, other)};
}
const Handler telling(relation);

}
