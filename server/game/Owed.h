// Rewards that wait in the reward centre until the player fetches them, for seven days. What he has earned
// himself (gifts of events, chests that his draws have opened, the damage he did to the guild dungeon's
// bosses, bets he has won) begins to count its days when he comes, however long he has been away. What he got
// for his rank is dated by the end of the ranking. The values fill the slots of their description:
//
//     owe(role, Owed::ArenaRank, rewards, {"3月2日", "12"});
#pragma once

#include "network/messages/Reward.h"
#include "server/World.h"

enum class Owed {  // Rows of data_lingjiang_lingjiang. Behind each stands what fills its slots.
    ArenaRank = 1,  // Date, rank
    EliteReturn = 2,
    Compensation = 3,
    SectStages = 4,  // Stages
    Return = 5,
    VipLevel = 6,
    Dragon = 7,
    DragonSlain = 8,
    RechargeLate = 9,
    FirstRecharge = 10,
    Event = 11,  // The whole description
    GuildDragon = 12,
    GuildDragonSlain = 13,
    LimitedHeroPoints = 14,  // Points
    LimitedHeroRank = 15,  // Rank
    TournamentRank = 16,  // Date, rank
    GuildDungeon = 17,  // Damage
    LuckyPoolRank = 18,  // Rank
    WarSelection = 19,  // Rank
    WarSupreme = 20,  // 1 champion, 2 runner-up, or 4, 8, 16 for the last so many
    WarRenowned = 21,  // The same
    WarOwnChampion = 22,  // His name
    WarOwnRunnerUp = 23,  // His name
    WarOwnRenowned = 24,  // His name
    WarSupremeFinal = 25,
    WarRenownedFinal = 26,
    WarBets = 27,
};

void owe(Role&, Owed, const std::vector<RewardTriple>& rewards, std::vector<std::string> values = {});
