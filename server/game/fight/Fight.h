// Decides a fight and tells it as a record. In a fight of several waves the same own side goes through all:
//
//     const BattleRecord first = fight(own, enemies(1101), FIGHT_ROUNDS, dice);
//     rest(own);
//     const BattleRecord second = fight(own, enemies(1102), FIGHT_ROUNDS, dice);
//
// Whoever still has enemies standing after the last round has lost.
#pragma once

#include "network/messages/BattleRecord.h"
#include "rules/Fighter.h"
#include "server/Dice.h"

struct data_battle_battle;

constexpr int FIGHT_ROUNDS = 30;
constexpr int SHORT_FIGHT_ROUNDS = 5;  // In the guild's dungeons and activity dungeon 1.

// Leaves in own what the next wave begins with: lives, rage and what lasts on them.
BattleRecord fight(std::vector<Fighter>& own, const std::vector<Fighter>& foes, int rounds, Dice& dice);

// As a stage's fight ends: of several the one in the middle. So a team that hardly ever wins can't tap until
// it is lucky, and one that nearly always does isn't robbed.
BattleRecord usualFight(const std::vector<Fighter>& own, const std::vector<Fighter>& foes, Dice& dice);

// Between the waves of elite and activity fights: whoever lives is whole again, with rage 2 and no buffs.
// True bodies go on as they are.
void rest(std::vector<Fighter>& own);

// Who fights a stage with sbattle 2 until it is won: heroes of the story, and the player's own.
std::vector<Fighter> scriptedTeam(const data_battle_battle& stage, Fighter lead);
