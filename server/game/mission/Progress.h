// How far a role has come in what a mission asks for:
//
//     if (progress(role, mission) >= missionTarget(mission.prams)) ...
//
// What he does is counted (server/game/Deeds.h). What he has reached each feature tells of its own:
//
//     const Adds<Reached> floor([](Role& role, Reached& reached) {
//         if (reached.what == Reached::TowerFloor)
//             reached.amount = role.get<Tower>().highest;
//     });
#pragma once

#include "server/game/Adds.h"

#include <cstdint>
#include <optional>

struct data_missiondefine_missiondefine;

struct Reached {
    enum What {  // The property of a mission, as "counts" in content/world/rules.json names them.
        Level = 1001,
        RechargeEver = 1003,
        Power = 1010,
        Heroes = 1021,
        HeroClass = 1022,  // Heroes of a class.
        HeroLevel = 1023,
        EquipmentLevel = 1031,
        AllEquipmentLevel = 1032,  // Pieces of a level.
        OrbLevel = 1051,
        FieldPassed = 1061,
        Stars = 1062,
        EliteStage = 1073,
        ArenaRank = 1093,  // 1 for whoever has ever stood at it or above.
        TowerFloor = 1101,
    };
    What what;
    int mark = 0;  // The class, level, field or rank that is asked for, where the mission names one.
    std::optional<int64_t> amount = {};  // None as long as no feature knows it.
};

// Nothing when the mission asks for deeds.
std::optional<int64_t> reachedBy(Role&, const data_missiondefine_missiondefine&);

// A mission of the day counts what was done today, any other what was ever done.
int64_t progress(Role&, const data_missiondefine_missiondefine&);
