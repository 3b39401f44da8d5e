// The carts on the road: who has sent one, when it arrives, and what robbers have left of its load.
#pragma once

#include "network/messages/Reward.h"
#include "server/game/Daily.h"
#include "server/game/Unloaded.h"
#include "server/game/fight/Duel.h"

struct Cart {
    int quality = 1;
    int level = 1;  // Of who has sent it, when he did.
    bool hasBonus = false;
    Until arrives;
    int robbed = 0;

    void fields(auto& field)
    {
        field("quality", quality);
        field("level", level);
        field("hasBonus", hasBonus);
        field("arrives", arrives);
        field("robbed", robbed);
    }

    std::string key() const { return std::to_string(arrives.number); }
    int64_t left() const;  // Seconds; 0: it has arrived.
    bool canBeRobbed() const;
    std::vector<RewardTriple> load() const;
    std::vector<RewardTriple> loot() const;  // What the next robber gets.
};

struct Escorts {
    static constexpr auto part = "escorts";
    struct Today {
        int sent = 0, robberies = 0, rolls = 0;
        int quality = 0;  // Rolled for the next cart.
        void fields(auto& field)
        {
            field("sent", sent);
            field("robberies", robberies);
            field("rolls", rolls);
            field("quality", quality);
        }
    };
    Daily<Today> today;
    CountedDay choseOn;  // The day that he was shown with his choice.
    std::vector<int64_t> met;  // Whose carts he sees.
    Since lookedAt;  // When he looked for others.
    Unloaded unloaded;

    void fields(auto& field)
    {
        field("today", today);
        field("choseOn", choseOn);
        field("met", met);
        field("lookedAt", lookedAt);
        field("unloaded", unloaded);
    }
};

namespace Carts {

bool isBonusTime();

Cart* of(World&, int64_t owner);  // Also one that has arrived and waits for him.
Cart* underway(World&, int64_t owner);
Cart& send(World&, int64_t owner, int level, int quality, int64_t gone = 0);  // Seconds ago.
std::vector<RewardTriple> unload(Role& owner);  // Gives him what is on it. It is gone then.

struct Robbery {
    Duel fought;
    std::vector<RewardTriple> loot;
};
Robbery rob(Role& thief, Role& owner);  // The owner gets a letter, the thief nothing yet.

}
