// Silver on who wins a match: one bet in each division before each round.
#include "rules/FinalsRules.h"
#include "server/Handler.h"
#include "server/game/People.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/cross/Bouts.h"

using cross::Bout;
using War::Finals;

namespace {

// The one that stands in the window for bets, or stood in the last.
const Finals::Bet* latest(const Finals& finals, const Role& role, cross::Division division)
{
    // Once all rounds are fought, fought() + 1 would be a round without bets; the bound keeps the
    // bet on the last one in sight. With one round fought it looks for round 2.
    const int round = std::min(finals.fought() + 1, FinalsRules::rounds);
    for (const Finals::Bet& bet : finals.bets)
        if (bet.by.role == role.id && bet.division == division && bet.round == round)
            return &bet;
    return nullptr;
}

cross::Finalist tell(Role& role, const War::Standing& player)
{
    const cross::Player told = War::tell(role, War::roleOf(role.world, player));
    return {told.account, told.server, told.serverName, told.name, told.power, told.team};
}

cross::crossStakeList::Reply list(Role& role, const cross::crossStakeList&)
{
    const Finals& finals = War::enterFinals(role);
    cross::crossStakeList::Reply reply;
    // One entry for each fought round, made before the loop, since both divisions add their keys
    // to the same entries: won[0] holds those of the first round, Supreme before Renowned.
    reply.won.resize(size_t(finals.fought()));
    for (const cross::Division division : {cross::Division::Supreme, cross::Division::Renowned}) {
        const Finals::Tree& tree = finals.tree(division);
        auto& players = reply.divisions.emplace_back();
        for (const War::Standing& player : tree.players)
            players.push_back(tell(role, player));
        for (size_t round = 0; round < tree.won.size(); round++) {
            auto& keys = reply.won[round].emplace_back();
            for (const int place : tree.won[round])
                keys.push_back(players[size_t(place)].key());
        }
        const Finals::Bet* bet = latest(finals, role, division);
        // An entry is added without a bet, too, so that the places match those of the divisions.
        reply.bets.push_back(bet ? players[size_t(bet->on)].key() : "");
    }
    return reply;
}

// Refuses a division or a player that can't be betted on at all, but answers false when the round
// is already fought, the player is out or a bet stands already.
cross::crossStake::Reply bet(Role& role, const cross::crossStake& message)
{
    Finals& finals = War::enterFinals(role);
    const int round = FinalsRules::betsOn(War::stage(role.world));
    if (message.division != cross::Division::Supreme && message.division != cross::Division::Renowned)
        refuse(Error::BadMessage);
    const Finals::Tree& tree = finals.tree(message.division);
    const int on = tree.placeOf(otherOf(role, message.account, message.server));
    const std::vector<int> in = tree.in(round);
    const auto found = std::ranges::find(in, on);
    if (on < 0)
        refuse(Error::BadMessage);
    if (round <= finals.fought() || found == in.end() || latest(finals, role, message.division))
        return {false};
    // Paid after the checks, so that a bet that isn't taken costs nothing, and before it is
    // entered, so that none stands unpaid.
    pay(role, FinalsRules::amount(FinalsRules::Stake));
    // Neighbours in the round meet: for a player at 5, 5 / 2 * 2 = 4, so the match is in[4]
    // against in[5]; one at 4 gives the same match.
    const size_t first = size_t(found - in.begin()) / 2 * 2;
    // Ids count from 1 by the number of bets, so they stay unique only as long as none is removed.
    finals.bets.push_back({.id = int(finals.bets.size()) + 1,
        .by = {role.world.idx, role.id},
        .division = message.division,
        .round = round,
        .match = {in[first], in[first + 1]},
        .on = on});
    return {true};
}

Bout tell(Role& role, const Finals& finals, const Finals::Bet& bet)
{
    const Finals::Tree& tree = finals.tree(bet.division);
    Bout row{.id = bet.id,
        .left = FinalsRules::leftAfter(bet.round),
        .division = bet.division,
        .state = finals.stateOf(bet),
        .staked = FinalsRules::amount(FinalsRules::Stake).num,
        .betOn = bet.on == bet.match[0] ? Bout::First : Bout::Second};
    for (size_t i = 0; i < 2; i++)
        row.fighters[i] = War::fighter(role, tree.players[size_t(bet.match[i])]);
    // The state is about the bet, the winner about the match: a lost bet on First means that
    // Second won, a lost one on Second that First did. Otherwise the one he bet on has won.
    if (row.state != Bout::Open)
        row.winner = (row.state == Bout::Lost) == (row.betOn == Bout::First) ? Bout::Second : Bout::First;
    if (row.state == Bout::Claimable || row.state == Bout::Claimed)
        row.won = FinalsRules::amount(FinalsRules::Winnings).num;
    return row;
}

cross::crossStakeHistory::Reply listBets(Role& role, const cross::crossStakeHistory&)
{
    const Finals& finals = War::enterFinals(role);
    cross::crossStakeHistory::Reply reply;
    // Later bets are put in front, so the reply begins with the newest.
    for (const Finals::Bet& bet : finals.bets)
        if (bet.by.role == role.id)
            reply.all.insert(reply.all.begin(), tell(role, finals, bet));
    return reply;
}

cross::crossStakeHistoryBonus::Reply claim(Role& role, const cross::crossStakeHistoryBonus& message)
{
    Finals& finals = War::enterFinals(role);
    const auto bet = std::ranges::find(finals.bets, message.id, &Finals::Bet::id);
    // A bet of somebody else is refused just as an unknown one or one without winnings to fetch.
    if (bet == finals.bets.end() || bet->by.role != role.id || finals.stateOf(*bet) != Bout::Claimable)
        refuse(Error::Outdated);
    bet->claimed = true;
    const RewardTriple silver = FinalsRules::amount(FinalsRules::Winnings);
    give(role, silver);
    return {silver.num};
}

const Handler listing(list);
const Handler betting(bet);
const Handler listingBets(listBets);
const Handler claiming(claim);

}
