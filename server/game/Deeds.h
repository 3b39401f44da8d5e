// What a player does, counted for missions: one line in the action that does it.
//
//     count(role, Deed::ArenaFight);
//
// What he has reached (levels, stars, power) is no deed: missions look at the player himself. Whoever must
// know at once hears it: const Adds<Deed> missions([](Role& role, Deed& deed) { ... });
#pragma once

#include "server/game/Adds.h"
#include "server/game/Daily.h"

#include <map>

enum class Deed {  // The property of a mission, as "counts" in content/world/rules.json names them.
    Login = 1000,  // Counted by its days.
    Recharge = 1002,  // Counted by its gold.
    Recruit = 1020,
    Strengthen = 1030,
    BookCombined = 1040,
    OrbCollected = 1050,
    CampaignFight = 1063,
    EliteFight = 1072,
    DungeonFight = 1080,
    ArenaFight = 1092,
    TowerWin = 1102,
    Snatch = 1111,
    Escort = 1121,
    FavourGift = 1132,
    GuildDonation = 1141,
    WorldBoss = 1151,
    WorldBossDamage = 1152,  // Counted by its amount.
    Chat = 1161,  // To all the world.
    EnduranceSent = 1162,
    MysteryShopBuy = 1171,
    MysteryShopRefresh = 1172,
};

struct Deeds {
    static constexpr auto part = "deeds";
    std::map<int, int64_t> ever;  // By Deed.
    Daily<std::map<int, int64_t>> today;
    void fields(auto& field)
    {
        field("ever", ever);
        field("today", today);
    }
};

void count(Role&, Deed, int64_t times = 1);
