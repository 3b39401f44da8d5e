// The missions as the player reads them: what can be claimed first, then what is under way, then what is
// done.
#pragma once

#include "data/data_missiondefine_missiondefine.h"
#include "network/messages/mission.h"
#include "rules/MissionRules.h"
#include "utility/ClaimButton.h"

struct data_jifenjiangli_jifenjiangli;

struct MissionRow {
    const data_missiondefine_missiondefine* mission = nullptr;
    int64_t done = 0, goal = 0;
    int status = 0;
};

// The road shows no mission whose reward was taken.
std::vector<MissionRow> missionRows(const dialyTask::MissionList&, MissionRules::Category);

int mostPoints(const dialyTask::MissionList&);  // Of the day, if everything is done.
Claim stateOf(const data_jifenjiangli_jifenjiangli& chest, const dialyTask::MissionList::Day&);

bool hasChest(const dialyTask::MissionList&);  // One that can be taken,
bool hasReward(const dialyTask::MissionList&);  // and a mission of the road that is reached.
