// What the tables say of a fight before it begins: its ground, how both teams come in, and what a player may
// do.
#pragma once

#include "data/Table.h"
#include "game/GameConst.h"

#include <optional>
#include <string>

struct PlayerRole;

struct BattleStage {
    enum Arise { AllAtOnce = 1, OneByOne, Flash, Fan };
    enum Walk { Stand = 1, Advance, FoesWalk, FoesFlash };

    std::string ground;  // A layout in battle_bg.
    float moveRate = 0;  // The part of the ground's height by which it scrolls when the team advances.
    int arise = OneByOne;
    Values<int> walks{Stand};  // One a wave.
    int rounds = 30;
    std::string music = "boss1";

    bool isTold = false;  // By a scripted story: no speeds.
    bool hasCounter = true;  // Of the rounds.
    bool hasSkip = true;
    bool hasMusic = true;
    bool showsFoes = true;  // Their life, rage and names.
    bool refills = false;  // Between waves the living get back all their life.

    int walk(int wave) const { return size_t(wave) <= walks.size() ? walks[wave - 1] : Stand; }
};

BattleStage battleStage(FightType, int id);

// Why a player can't skip yet, or nothing when he can.
std::optional<std::string> whyNoSkip(FightType, int id, bool isPassed, const PlayerRole&);
