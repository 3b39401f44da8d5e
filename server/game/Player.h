// The numbers of a role that every screen shows.
#pragma once

#include "server/World.h"
#include "server/game/Growing.h"

struct Profile {
    static constexpr auto part = "profile";
    int level = 1;
    int64_t exp = 0;  // Since the last level.
    int vip = 0;
    int resId = 1;  // The hero card that stands for the player.
    bool hasBoughtGold = false;
    int guild = 0;  // 0: none.

    void fields(auto& field)
    {
        field("level", level);
        field("exp", exp);
        field("vip", vip);
        field("resId", resId);
        field("hasBoughtGold", hasBoughtGold);
        field("guild", guild);
    }
};

struct Purse {
    static constexpr auto part = "purse";
    int64_t gold = 0;
    int64_t silver = 0;

    void fields(auto& field)
    {
        field("gold", gold);
        field("silver", silver);
    }
};

struct Stamina : Growing<150, 6 * 60> {
    static constexpr auto part = "stamina";
};

struct Endurance : Growing<50, 15 * 60> {
    static constexpr auto part = "endurance";
};

int64_t nextLevelExp(Role&);  // What the step to the next level takes.
void learn(Role&, int64_t exp);  // Raises his level when it's enough, with all that a level brings.
int battlePoint(Role&);  // Of his line-up.
