// The pages of torn books: who has them, and how they change hands.
#pragma once

#include "data/data_item_item.h"
#include "network/messages/Reward.h"
#include "rules/Rules.h"
#include "server/game/Daily.h"
#include "server/game/fight/Duel.h"

struct SnatchRules {
    static constexpr auto section = "snatch";
    std::map<int, int> levels;  // By quality.
    int beginner = 0;
    double holds = 0;
    int players = 0, enemies = 0;
    std::vector<double> chances;

    void fields(auto& field)
    {
        field("levels", levels);
        field("beginner", beginner);
        field("holds", holds);
        field("players", players);
        field("enemies", enemies);
        field("chances", chances);
    }
};

struct Snatching {
    static constexpr auto part = "snatching";
    struct Given {
        bool isPlayer = false;
        int64_t id = 0;  // His Role, or a row of data_npc_npc.
        int chance = 1;
        void fields(auto& field)
        {
            field("isPlayer", isPlayer);
            field("id", id);
            field("chance", chance);
        }
    };
    bool hasBegun = false;
    int won = 0;  // Pages, ever.
    Until shieldedUntil;
    int page = 0;  // Whose holders he was given last.
    std::vector<Given> holders;
    Weekly<std::map<int, bool>> found;  // What the made-up ones have looked for.

    void fields(auto& field)
    {
        field("hasBegun", hasBegun);
        field("won", won);
        field("shieldedUntil", shieldedUntil);
        field("page", page);
        field("holders", holders);
        field("found", found);
    }
};

namespace Pages {

const data_item_item* bookOf(int page);  // Nothing when it is no page.
RewardTriple one(int page);
void enter(Role&);  // Refuses until snatching has opened, and finds a beginner his first pages.
bool areAbout(Role&, const data_item_item& book);  // From some level on, or with the first one found.

int64_t shieldLeft(Role&);  // In seconds.
bool holds(Role& other, int page);
int chance(const data_item_item& book, bool isPlayer);  // 1 to 5.

struct Robbery {
    Duel fought;
    bool taken = false;
};
Robbery rob(Role& thief, Role& victim, int page, int chance);

}
