// The finals of the war of the servers. Who has signed up fights in the knockout until sixteen are left in
// each division; each of their four rounds is fought when its bets are closed:
//
//     const War::Finals& finals = War::finals(role.world);  // With all that has been fought by now.
#pragma once

#include "network/messages/finals.h"
#include "server/game/cross/Season.h"

namespace War {

struct Finals {
    static constexpr auto part = "warFinals";

    struct Tree {
        std::vector<Standing> players;  // As they stand in it. None before the knockout is over.
        std::vector<std::vector<int>> won;  // By round: the places of who won, in the same order.

        // Who fights in a round, from 1; behind the last one that was fought, nobody.
        std::vector<int> in(int round) const;
        int placeOf(const Role&) const;  // -1: he isn't one of the sixteen.
        void fields(auto& field)
        {
            field("players", players);
            field("won", won);
        }
    };
    struct Bout {
        int id = 0;
        cross::Division division = {};
        int round = 0;  // 0: of the knockout.
        std::array<Standing, 2> fighters;
        bool firstWon = false;

        void fields(auto& field)
        {
            field("id", id);
            field("division", division);
            field("round", round);
            field("fighters", fighters);
            field("firstWon", firstWon);
        }
    };
    struct Bet {
        int id = 0;
        Standing by;
        cross::Division division = {};
        int round = 0;
        std::array<int, 2> match{};  // Places in the tree.
        int on = 0;  // The place of whom it stands on.
        bool claimed = false;

        void fields(auto& field)
        {
            field("id", id);
            field("by", by);
            field("division", division);
            field("round", round);
            field("match", match);
            field("on", on);
            field("claimed", claimed);
        }
    };

    int64_t began = 0;  // The season.
    int season = 0;  // 0: nobody has looked yet.
    std::vector<Standing> signedUp;  // By themselves; many others come besides.
    int entrants = 0;
    std::array<Tree, 2> trees;  // By division.
    std::vector<Bout> bouts;  // All of the finals, and those of the knockout that somebody may want to see.
    std::vector<Bet> bets;
    bool paid = false;  // For the places.

    const Tree& tree(cross::Division division) const { return trees.at(size_t(division)); }
    bool isIn(const Role&) const;
    int fought() const { return int(trees[0].won.size()); }  // Rounds.
    cross::Bout::State stateOf(const Bet&) const;

    void fields(auto& field)
    {
        field("began", began);
        field("season", season);
        field("signedUp", signedUp);
        field("entrants", entrants);
        field("trees", trees);
        field("bouts", bouts);
        field("bets", bets);
        field("paid", paid);
    }
};
Finals& finals(World&);

std::string recordOf(World&, const Finals::Bout&);  // The fight itself, written.

// The three best of each season that is over, from the first one on.
const std::vector<cross::Champion>& champions(World&);

}
