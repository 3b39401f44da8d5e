// Whether a game of luck brings what its odds say, and nothing else. A player's message is played until
// 10,000 prizes have come, each time as if it were the first, so that money and limited prizes never run out:
//
//     expectOdds(*server, player, luckOf<Fishing>().prizes, dofishing{10},
//         [](const Catch& reply) { return reply.rewardItem; });
#pragma once

#include "server/Server.h"
#include "server/game/Luck.h"

void expectOddsOf(Server&, const Server::Player&, std::span<const Prize>, const Json& message,
    const std::function<std::vector<RewardTriple>(const Json& reply)>& won);

template <class M, class Won>
void expectOdds(
    Server& server, const Server::Player& player, std::span<const Prize> prizes, const M& message, Won won)
{
    expectOddsOf(server, player, prizes, Message::request(message), [&won](const Json& json) {
        Message::Fault fault;
        const auto reply = Message::result<typename M::Reply>(json, fault);
        return reply ? won(*reply) : std::vector<RewardTriple>();
    });
}
