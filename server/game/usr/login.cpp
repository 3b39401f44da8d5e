/*
 * Answers a player who enters the game. The secret is checked first, then whether the world is
 * open, and only then is a role looked up by its account. A role that is found is brought up to
 * date and described by enteredRole(); without one the reply marks the player as new and brings
 * the prologue, and no role is made here.
 */
#include "data/data_card_card.h"
#include "server/Handler.h"
#include "server/game/Online.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/iap/Recharge.h"
#include "server/game/owned/Team.h"
#include "server/game/usr/Entered.h"
#include "server/game/usr/Prologue.h"
#include "server/login/Accounts.h"

EnteredRole enteredRole(Role& role)
{
    const auto& profile = role.get<Profile>();
    const auto& purse = role.get<Purse>();
    // propLimitAry goes by position: stamina, endurance, then the experience for the next level.
    return {
        .id = std::to_string(role.id),
        .name = role.name(),
        .level = profile.level,
        .exp = profile.exp,
        .gold = purse.gold,
        .silver = purse.silver,
        .resisVal = role.get<Endurance>().now(),
        .physVal = role.get<Stamina>().now(),
        .attack = battlePoint(role),
        .cls = leader(role).cls,
        .star = table<data_card_card>()[profile.resId].star[leader(role).cls],
        .propLimitAry = {role.get<Stamina>().limit(), role.get<Endurance>().limit(), nextLevelExp(role)},
        .resId = profile.resId,
        .vip = profile.vip,
        .guideState = 1,
    };
}

namespace {

EnterReply enter(Visit& visit, const game::loginGame& message)
{
    login::check(visit, visit.account, message.SessionId);
    visit.world.checkOpen();

    EnterReply reply;
    reply.open = visit.world.settings.open;
    if (Role* role = visit.world.findAccount(visit.account)) {
        assemble(*role);  // Those who were here before there were line-ups have none.
        // This and the step before it come ahead of enteredRole(), which copies numbers out of the
        // role: what they change would otherwise be missing from the reply.
        Recharge::credit(*role);
        reply.role = enteredRole(*role);
        reply.notes = visit.world.settings.announcements;
        reply.serverKey = role->enter();
        comeOnline(*role);
        noteVisit(*role);
        handOver(*role);
    } else {
        reply.player = EnterReply::Player::New;
        BattleRecord fight = prologue();
        reply.prologue = Message::write(fight);
    }
    return reply;
}

const Handler handler(enter);

}
