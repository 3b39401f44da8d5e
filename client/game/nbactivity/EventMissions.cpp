/*
 * Joins the missions of an event with the player's records into goals, and takes their gifts.
 * goalsOf builds and sorts the goals, claim turns a status into what the button may offer, and
 * take updates the goal in m_goals once the server has answered, then draws the goals again.
 */
#include "game/nbactivity/EventMissions.h"

#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/BestThings.h"

using namespace dialyTask;

// For a repeated goal the status is a count of gifts still to be taken: at 2 it is ready, and it
// stays so after one is taken. It never becomes Taken.
Claim EventMissionsPage::Goal::claim() const
{
    if (isRepeated())
        return status > 0 ? Claim::Ready : Claim::Later;
    return status == MissionRecord::Taken  ? Claim::Taken
        : status == MissionRecord::Reached ? Claim::Ready
                                           : Claim::Later;
}

std::vector<EventMissionsPage::Goal> EventMissionsPage::goalsOf(const MissionList& list)
{
    std::vector<Goal> goals;
    for (const EventMission& mission : list.events) {
        const auto record = std::ranges::find(list.missions, mission.id, &MissionRecord::id);
        // A mission for which the player has no record is left out.
        if (record == list.missions.end())
            continue;
        Goal& goal = goals.emplace_back(Goal{mission, record->status, record->done});
        // A repeated goal takes its second number if there is one, the others their last: {1, 5,
        // 9} gives 5 when repeated and 9 otherwise. Without numbers the target is left alone.
        if (!mission.prams.empty())
            goal.target
                = goal.isRepeated() && mission.prams.size() > 1 ? mission.prams[1] : mission.prams.back();
        goal.things = giftsOf(mission.rewardTypes, mission.rewardIds, mission.rewardNums);
        for (RewardEntry& thing : goal.things)
            thing.shines = isBest(thing);
    }
    // Stable, so goals of equal order keep the sequence of the list.
    std::ranges::stable_sort(goals, {}, &Goal::order);
    return goals;
}

void EventMissionsPage::take(int id, getTaskList::Type list)
{
    send(getTaskGift{id, list}, [this, id](const MissionGift& gift) {
        if (!gift.fullBags.empty())
            return LackBagSpaceLayer::open(m_game, gift.fullBags);
        // Looked up by id only when the answer arrives, since the goals may have changed
        // meanwhile.
        const auto goal = std::ranges::find(m_goals, id, &Goal::id);
        if (goal == m_goals.end())
            return;
        goal->status = goal->isRepeated() ? goal->status - 1 : int(MissionRecord::Taken);
        RewardMsgBox::open(m_game, {.cellDatas = goal->things});
        showGoals();
    });
}
