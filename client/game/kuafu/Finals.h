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
using FinalsTrees = std::array<FinalsTree, 2>;  // By division.

// Those of the finals are found in the trees, those of the knockout tell of themselves.
std::vector<BoutShown> shownBouts(const std::vector<cross::Bout>&, const FinalsTrees&);

// With the first answer to such a question, and all that come later.
void openBouts(Game&, std::string_view title, const cross::crossBattleInfoHistory&, const cross::Bouts& first,
    const FinalsTrees&);
void openBets(Game&, const cross::crossStakeHistory::Reply& first, const FinalsTrees&);
