// What a fight on a stage takes and brings, whether it is fought or swept. Only a win takes anything:
//
//     mayFight(role, stage);
//     if (record.isWon())
//         reply.things = win(role, stage, grade).things;
#pragma once

#include "network/messages/Reward.h"
#include "server/World.h"

struct data_battle_battle;

struct Spoils {
    std::vector<RewardTriple> coins;  // Silver, hero souls and experience.
    std::vector<RewardTriple> things;  // By chance, some of those that the stage shows.
};

void mayFight(Role&, const data_battle_battle&, int times = 1);  // Refuses without tries, stamina or room.
Spoils win(Role&, const data_battle_battle&, int grade);  // With a new level when it's time.

int fightExperience(int level);  // Of the player, in any kind of dungeon; none at the end.
