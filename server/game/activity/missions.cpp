// Missions that two events bring with them: welfare for whoever plays, rebates for whoever buys gold.
#include "server/game/mission/Missions.h"
#include "network/messages/mission.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>
#include <array>
#include <numeric>

namespace {

using namespace dialyTask;

constexpr int s_single = EventMission::singlePayment;  // A payment of so much gold, some times over.
// Gold bought in all since the event began; done reads it from the recharge deed.
constexpr int s_total = 1003;

struct EventGoal {
    int id = 0;
    std::string name, text;
    int property = 0;  // A deed, or one of the two above.
    // For a single payment {100, 3} means at least 100 gold, up to three times. For other goals
    // the last number is the one to reach.
    std::vector<int> prams;  // How many; the gold and the times of single payments.
    std::vector<RewardTriple> things;
    void fields(auto& field)
    {
        field("id", id);
        field("name", name);
        field("text", text, "");
        field("property", property, 0);
        field("prams", prams, std::vector<int>());
        field("things", things, std::vector<RewardTriple>());
    }
};
struct WelfareGoals {
    static constexpr auto section = "welfare";
    std::vector<EventGoal> goals;
    void fields(auto& field) { field("goals", goals); }
};
// Same fields as the welfare goals, read from another section: the constant here hides the
// inherited one.
struct RebateGoals : WelfareGoals {
    static constexpr auto section = "rebate";
};

// Progress is not counted here. It is the difference between the lifetime deeds and the figure
// noted in before, so a deed without an entry there has no progress yet.
struct EventDeeds {  // Since an event has begun.
    CountedRun run;
    std::map<int, int64_t> before;  // What had been done until then, by Deed.
    std::vector<int64_t> payments;
    std::map<int, int> taken;  // How often, by the goal's id.
    Daily<std::map<int, int64_t>> settled;  // What had been done today when operators stopped the event.
    void fields(auto& field)
    {
        field("run", run);
        field("before", before);
        field("payments", payments);
        field("taken", taken);
        field("settled", settled);
    }
};
// A type of its own for each event, so that the two records are stored separately though they look
// alike.
struct Welfare : EventDeeds {
    static constexpr auto part = "welfare";
};
struct Rebate : EventDeeds {
    static constexpr auto part = "rebate";
};

template <class Goals> const std::vector<EventGoal>& goalsOf()
{
    return rules<Goals>().goals;
}
template <class Part> EventDeeds& keptBy(Role& role)
{
    return role.get<Part>();
}

// Ties an event's page to its goals and to the player's record through plain functions, so the
// code below treats both events alike.
struct GoalEvent {
    int list = 0;
    EventPage page;
    const std::vector<EventGoal>& (*goals)();
    EventDeeds& (*kept)(Role&);
};
// Declared ahead because the pages below name it in their callbacks.
std::vector<RewardTriple> takeRest(Role&, const GoalEvent&);

// The callback names the object that is still being built. That works because it runs only when a
// page settles, not during construction.
const GoalEvent s_welfare{getTaskList::Welfare,
    {nbActivityShowType::DialyActivity, "welfare",
        {"福利活动结束了，这些奖励还没有领：", [](Role& role) { return takeRest(role, s_welfare); }}},
    goalsOf<WelfareGoals>, keptBy<Welfare>};
const GoalEvent s_rebate{getTaskList::Rebate,
    {nbActivityShowType::chongzhihuikui, "rebate",
        {"充值回馈结束了，这些奖励还没有领：", [](Role& role) { return takeRest(role, s_rebate); }}},
    goalsOf<RebateGoals>, keptBy<Rebate>};
const std::array s_events{&s_welfare, &s_rebate};

// Progress since the event began. With 50 deeds ever and 42 before, it is 8. For a single payment
// of {100, 3}, payments of 50, 120 and 300 give 2, and five large ones still give 3.
int64_t done(Role& role, const EventDeeds& deeds, const EventGoal& goal)
{
    if (goal.property == s_single)
        return std::min<int64_t>(goal.prams[1],
            std::ranges::count_if(deeds.payments, [&](int64_t gold) { return gold >= goal.prams[0]; }));
    const int deed = goal.property == s_total ? int(Deed::Recharge) : goal.property;
    const auto before = deeds.before.find(deed);
    return before == deeds.before.end() ? 0 : role.get<Deeds>().ever[deed] - before->second;
}

// How many rewards of it wait.
int64_t waiting(Role& role, const EventDeeds& deeds, const EventGoal& goal)
{
    // A goal without rewards never has one waiting, so its status stays at running however far it
    // is done.
    if (goal.things.empty())
        return 0;
    const auto taken = deeds.taken.find(goal.id);
    const int64_t reached = done(role, deeds, goal);
    // An ordinary goal yields 1 once reached, a single payment one for each time. Three matching
    // payments with one reward taken leave 2.
    return (goal.property == s_single ? reached : reached >= goal.prams.back())
        - (taken == deeds.taken.end() ? 0 : taken->second);
}

std::vector<RewardTriple> takeRest(Role& role, const GoalEvent& event)
{
    EventDeeds& deeds = event.kept(role);
    std::vector<RewardTriple> things;
    // Leaving early also keeps the noted figures of settled as they are.
    if (deeds.before.empty())  // Nothing has been done since it was settled.
        return things;
    for (const EventGoal& goal : event.goals())
        for (int64_t left = waiting(role, deeds, goal); left > 0; left--)
            things.insert(things.end(), goal.things.begin(), goal.things.end());
    // Forgets the whole record, then notes today's deeds so that a run starting again on the same
    // day does not count them twice. If 5 were done at settling and 7 are by now, noting sees 2.
    deeds = {};
    *deeds.settled = *role.get<Deeds>().today;
    return things;
}

// The way to the record for whoever acts during a run. It refuses when the event is closed, and on
// first contact with a new run it settles what the old one left.
EventDeeds& deedsOf(Role& role, const GoalEvent& event)
{
    EventDeeds& deeds = event.kept(role);
    const int64_t began = event.page.run(role).began;
    if (!deeds.run.isNow(began)) {
        event.page.settle(role);  // Of a run that operators have stopped.
        // Only after settling, because takeRest clears the run along with the rest.
        deeds.run = began;
    }
    return deeds;
}

// For single payments the number of waiting rewards takes the place of a state. Otherwise a
// waiting reward is asked for first, and a taken one only when none waits.
int statusOf(Role& role, const EventDeeds& deeds, const EventGoal& goal)
{
    const int64_t open = waiting(role, deeds, goal);
    if (goal.property == s_single)
        return int(open);
    return open > 0                     ? MissionRecord::Reached
        : deeds.taken.contains(goal.id) ? MissionRecord::Taken
                                        : MissionRecord::Running;
}

const Adds<EventList> lists([](Role& role, EventList& asked) {
    for (const GoalEvent* event : s_events) {
        if (event->list != asked.type)
            continue;
        // Brings the record up to the present run before any goal is judged by it.
        const EventDeeds& deeds = deedsOf(role, *event);
        const Schedule::Span time = event->page.time(role);
        for (const EventGoal& goal : event->goals()) {
            EventMission mission{.id = goal.id,
                .name = goal.name,
                .description = goal.text,
                .startTime = milliseconds(time.from),
                .endTime = milliseconds(time.until),
                .order = int(asked.list.events.size()) + 1,
                .property = goal.property,
                .prams = goal.prams};
            // The three lists run in parallel: the same index means the same thing.
            for (const RewardTriple& thing : goal.things) {
                mission.rewardIds.push_back(thing.id);
                mission.rewardTypes.push_back(int(thing.type));
                mission.rewardNums.push_back(thing.num);
            }
            asked.list.events.push_back(std::move(mission));
            asked.list.missions.push_back({.id = goal.id,
                .category = event->list,
                .status = statusOf(role, deeds, goal),
                .done = done(role, deeds, goal)});
        }
    }
});

const Adds<EventClaim> claims([](Role& role, EventClaim& claim) {
    for (const GoalEvent* event : s_events) {
        const auto goal = std::ranges::find(event->goals(), claim.id, &EventGoal::id);
        if (goal == event->goals().end())
            continue;
        // Found by its id alone, a goal may belong to an event that is closed; then this refuses.
        EventDeeds& deeds = deedsOf(role, *event);
        if (waiting(role, deeds, *goal) <= 0)
            refuseOld();
        // The gift stays unset when the id belongs to neither event.
        auto& gift = claim.gift.emplace();
        gift.fullBags = fullBags(role, goal->things);
        // With full bags the reply names them and nothing is marked, so the reward goes on
        // waiting.
        if (gift.fullBags.empty()) {
            give(role, goal->things);
            // One reward per claim: a single payment reached three times takes three claims.
            deeds.taken[goal->id]++;
        }
        gift.money = moneyLeft(role);
    }
});

// The first of its kind since the event began was done today: else it would have been noted before.
const Adds<Deed> noting([](Role& role, Deed& deed) {
    // Made-up roles keep no record here.
    if (role.isMadeUp())
        return;
    auto& all = role.get<Deeds>();
    const int64_t now = all.ever[int(deed)];
    for (const GoalEvent* event : s_events) {
        if (!event->page.isOpen(role))
            continue;
        EventDeeds& deeds = deedsOf(role, *event);
        // Without what had already been settled today.
        const int64_t today = (*all.today)[int(deed)] - (*deeds.settled)[int(deed)];
        // The first deed of a kind fixes the starting figure and later ones leave it alone. With
        // 120 ever and 3 today it becomes 117, so progress starts at 3.
        const int64_t before = deeds.before.try_emplace(int(deed), now - today).first->second;
        // The deed carries no amount, so it is worked out from the totals: 1500 now, 1000 before
        // and 200 already listed make a payment of 300.
        if (deed == Deed::Recharge)
            deeds.payments.push_back(
                now - before - std::accumulate(deeds.payments.begin(), deeds.payments.end(), int64_t()));
    }
});

}
