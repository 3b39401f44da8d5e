// What opens over the war of servers when its finals have begun.
#pragma once

#include "game/kuafu/FinalsTree.h"

#include <functional>

class Game;

void openFinals(Game&);  // The trees of both divisions.

void askForBet(Game&, const FinalsTree::Player& first, const FinalsTree::Player& second,
    std::function<void(const FinalsTree::Player&)> bet);

// Who fought in a bout or will fight in a match, as rows show them.
struct BoutShown : cross::Bout {
    struct Who {
        std::string name, serverName;
        ShownHero hero;  // Who stands for him.
    };
    std::array<Who, 2> who;
    int number = 1;  // Of its round, from the first one on.

    std::string place() const;  // "武林至尊16进8"
};
// Those of the finals are found in the trees, those of the knockout tell of themselves.
std::vector<BoutShown> shownBouts(const std::vector<cross::Bout>&, const std::array<FinalsTree, 2>&);

void openBouts(Game&, std::string_view title, std::vector<BoutShown>);
void openBets(Game&, std::vector<BoutShown>);
