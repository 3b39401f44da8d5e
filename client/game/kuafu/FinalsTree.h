// The finals of one division, worked out from the server's answer: who has come how far, and who meets whom.
#pragma once

#include "network/messages/finals.h"
#include "rules/FinalsRules.h"

struct FinalsTree {
    struct Player : cross::Finalist {
        int won = 0;  // Rounds, of four.
    };
    struct Match {
        int first = 0, second = 0;  // Places in the tree.
        std::optional<int> winner = {};
    };

    FinalsTree() = default;
    FinalsTree(const cross::crossStakeList::Reply&, cross::Division);

    std::vector<Player> players;  // Sixteen, or none as long as nobody knows them.
    std::vector<std::vector<int>> rounds;  // The places of who came into each, from the first to the next.
    std::optional<int> bet;  // The place of whom the player bets on.

    int fought() const { return int(rounds.size()) - 1; }
    std::optional<Match> match(
        int round, int number) const;  // Counted from 1 and 0. Nothing when it is open who fights.
    const Player* champion() const;
    const Player* find(std::string_view account, int server) const;
    bool isOut(const Player& player) const { return player.won < fought(); }
};

std::string finalsCaption(WarStage);  // What goes on until there is a champion.
std::string roundName(int left);  // By how many players are left after it.
