// Two friends measure their strength. Nothing is won by it.
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/People.h"
#include "server/game/fight/Duel.h"
#include "server/game/friend/Friends.h"

namespace {

// Sent when the day's count with this friend is used up, before anything is fought or counted.
constexpr int s_noDuelsLeft = 3200006;  // A row of data_error_error.

friend_::pkWithFriend::Reply fight(Role& role, const friend_::pkWithFriend& message)
{
    Role& other = otherOf(role, message.facc);
    needFriends(role, other);
    // A reference, so that duels++ below changes the stored count; it is kept for each friend by
    // his id.
    int& duels = (*role.get<Friends>().duels)[other.id];
    if (duels >= rules<FriendRules>().duels)
        refuse(s_noDuelsLeft);
    // Counted before the fight and whatever its outcome. With a limit of 3, counts of 0, 1 and 2
    // pass and the fourth request is refused.
    duels++;
    Duel fought = duel(role, other);
    friend_::pkWithFriend::Reply reply;
    reply.battle.outcome = {{fought.won ? VersusReply::Won : VersusReply::Lost}};
    reply.battle.records.value = std::move(fought.record);
    return reply;
}
const Handler handler(fight);

}
