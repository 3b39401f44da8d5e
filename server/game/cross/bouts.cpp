/*
 * Lists the fights of the finals and shows the record of a single one. Both requests pass through
 * enterFinals first, which enters the player and refuses while there are no finals to see, and
 * which the bets use as well. The fighters are told as the asking player's world sees them, each
 * with the first of his shown heroes.
 */
#include "server/game/cross/Bouts.h"

#include "rules/FinalsRules.h"
#include "server/Handler.h"
#include "server/game/People.h"

using War::Finals;

namespace {

cross::Bout tell(Role& role, const Finals::Bout& bout)
{
    // Round 0 is the knockout, for which there is no count of players left.
    cross::Bout row{.id = bout.id,
        .winner = bout.firstWon ? cross::Bout::First : cross::Bout::Second,
        .left = bout.round ? FinalsRules::leftAfter(bout.round) : int(cross::Bout::Knockout),
        .division = bout.division};
    for (size_t i = 0; i < 2; i++)
        row.fighters[i] = War::fighter(role, bout.fighters[i]);
    return row;
}

cross::Bouts list(Role& role, const cross::crossBattleInfoHistory& message)
{
    const Finals& finals = War::enterFinals(role);
    const Role& first = otherOf(role, message.first, message.firstServer);
    // Without a second player all fights of the first are listed, the knockout too; with one, only
    // those between both, in the given division and after the knockout.
    const Role* second = message.division == cross::crossBattleInfoHistory::AllOfFirst
        ? nullptr
        : &otherOf(role, message.second.value_or(""), message.secondServer.value_or(0));
    const auto fights = [](const Finals::Bout& bout, const Role& who) {
        return bout.fighters[0].role == who.id || bout.fighters[1].role == who.id;
    };
    cross::Bouts reply;
    for (const Finals::Bout& bout : finals.bouts)
        if (fights(bout, first)
            && (!second
                || (bout.round > 0 && int(bout.division) == message.division && fights(bout, *second))))
            reply.all.insert(reply.all.begin(), tell(role, bout));
    return reply;
}

cross::crossBattleInfoShow::Reply show(Role& role, const cross::crossBattleInfoShow& message)
{
    const Finals& finals = War::enterFinals(role);
    const auto bout = std::ranges::find(finals.bouts, message.id, &Finals::Bout::id);
    if (bout == finals.bouts.end())
        refuse(Error::BadMessage);
    return {War::recordOf(role.world, *bout)};
}

const Handler listing(list);
const Handler showing(show);

}

War::Finals& War::enterFinals(Role& role)
{
    enter(role);
    Finals& all = finals(role.world);
    // The comparison relies on the stages being declared in their order. An earlier stage and an
    // empty tree are refused alike.
    if (stage(role.world) < WarStage::BetOn16 || all.tree(cross::Division::Supreme).players.empty())
        refuse(IsOver);
    return all;
}

cross::Bout::Fighter War::fighter(Role& viewer, const Standing& player)
{
    Role& role = roleOf(viewer.world, player);
    const cross::Player told = tell(viewer, role);
    return {told.account, told.server, told.name, told.serverName,
        cross::Champion::written(shownHeroes(role).at(0))};
}
