// What the replies of fights against players have in common: arena, tournament, snatching and robbery. Each
// feature's reply derives from it, and names what only it tells:
//
//     struct ArenaFought : VersusReply {
//         std::optional<int> level;
//         void fields(auto& field)
//         {
//             VersusReply::fields(field);
//             field("7", level);
//         }
//         PlayerNumbers changes() const { return {.lv = level}; }
//     };
#pragma once

#include "network/messages/BattleRecord.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"

struct VersusReply {
    using Form = NumberedReply;
    template <class T> struct One {  // A list that never has another entry.
        T value = {};
        void entries(auto& entry) { entry(value); }
    };
    enum Outcome : int { Won = 1, Lost = 2 };

    std::optional<One<int>> outcome;  // Nothing when there was no fight; another field tells why.
    One<BattleRecord> records;
    std::vector<RewardTriple> cards;  // After a win: the first is the player's, whichever he turns.
    std::vector<RewardTriple> coins;

    bool wasFought() const { return outcome.has_value(); }
    bool isWon() const { return outcome && outcome->value == Won; }
    const BattleRecord& record() const { return records.value; }

    void fields(auto& field)
    {
        field("1", outcome);
        if (wasFought())
            field("2", records);
        field("3", cards, std::vector<RewardTriple>());
        field("4", coins, std::vector<RewardTriple>());
    }
};

// Who fought whom, where a reply tells it. Whoever tells more derives from it.
struct FightersTold {
    std::string name1, name2;  // The player's, then the foe's.
    int64_t attack1 = 0, attack2 = 0;  // Their power.

    void fields(auto& field)
    {
        field("name1", name1);
        field("name2", name2);
        field("attack1", attack1);
        field("attack2", attack2);
    }
};
