/*
 * Joins the server's mission records with their table rows and derives from them what the player
 * can claim. Nothing is kept here: each function works from the list it is given, so a changed
 * list only has to be passed in again.
 */
#include "game/DialyTask/TaskModel.h"

#include "data/data_jifenjiangli_jifenjiangli.h"
#include "rules/TableTexts.h"

#include <algorithm>

using namespace dialyTask;

std::vector<MissionRow> missionRows(const MissionList& list, MissionRules::Category category)
{
    // The first number is the group, the second the order inside it: the finish time, or
    // renwupaixu for what is under way. Comparing the group first keeps these two kinds of number
    // apart.
    std::vector<std::tuple<int, int64_t, MissionRow>> rows;  // In groups, each with an order of its own.
    for (const MissionRecord& record : list.missions) {
        // A record whose id the table doesn't know is left out, so the pointer in a row is never
        // null.
        const auto* mission = table<data_missiondefine_missiondefine>().find(record.id);
        if (!mission || record.category != category)
            continue;
        const MissionRow row{mission, record.done, missionTarget(mission->prams), record.status};
        if (record.status == MissionRecord::Reached)
            rows.emplace_back(0, record.finishTime, row);
        else if (record.status == MissionRecord::Running)
            rows.emplace_back(1, mission->renwupaixu, row);
        else if (record.status == MissionRecord::Taken && category == MissionRules::Daily)
            rows.emplace_back(2, record.finishTime, row);
    }
    // Only group and order are compared; rows equal in both keep the order of the list.
    std::ranges::stable_sort(
        rows, {}, [](const auto& row) { return std::pair(std::get<0>(row), std::get<1>(row)); });
    std::vector<MissionRow> sorted;
    for (const auto& [group, order, row] : rows)
        sorted.push_back(row);
    return sorted;
}

int mostPoints(const MissionList& list)
{
    int points = 0;
    for (const MissionRow& row : missionRows(list, MissionRules::Daily))
        points += row.mission->jifen;
    return points;
}

Claim stateOf(const data_jifenjiangli_jifenjiangli& chest, const MissionList::Day& day)
{
    // Points equal to the chest's jifen are enough. With 60 points a chest at 60 is ready, or
    // taken once its id is in day.chests, and one at 90 comes later.
    if (day.points < chest.jifen)
        return Claim::Later;
    return std::ranges::count(day.chests, chest.id) ? Claim::Taken : Claim::Ready;
}

bool hasChest(const MissionList& list)
{
    return std::ranges::any_of(table<data_jifenjiangli_jifenjiangli>(),
        [&](const auto& chest) { return stateOf(chest, list.day) == Claim::Ready; });
}

bool hasReward(const MissionList& list)
{
    return std::ranges::any_of(missionRows(list, MissionRules::Road),
        [](const MissionRow& row) { return row.status == MissionRecord::Reached; });
}
