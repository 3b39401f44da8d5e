// The missions that an event brings with it, as its page lists them.
#pragma once

#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "network/messages/mission.h"
#include "utility/ClaimButton.h"

// Leaves the drawing to the derived page: showGoals() is pure virtual, so a page decides how
// m_goals looks, while goalsOf() and take() are shared.
class EventMissionsPage : public HallPage {
public:
    using HallPage::HallPage;

protected:
    struct Goal : dialyTask::EventMission {
        int status = 0;
        int64_t done = 0, target = 0;
        std::vector<RewardEntry> things;

        // Rests on the inherited property alone; neither status nor done changes the answer.
        bool isRepeated() const { return property == singlePayment; }
        Claim claim() const;
    };
    static std::vector<Goal> goalsOf(const dialyTask::MissionList&);

    void take(int id, dialyTask::getTaskList::Type);
    virtual void showGoals() = 0;

    std::vector<Goal> m_goals;
};
