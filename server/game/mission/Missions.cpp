/*
 * Follows a role's missions from progress to reward. Deeds drive it: a deed settles the missions
 * that hang on it, and the list and the red dot settle them all before they answer. A daily
 * mission pays at once and adds points that open the day's chests. A road mission is merely noted
 * as reached, pays when it is claimed, and may then let others begin. Lists and claims that aren't
 * for these missions go to whatever has registered for events.
 */
#include "server/game/mission/Missions.h"

#include "data/data_jifenjiangli_jifenjiangli.h"
#include "data/data_missiondefine_missiondefine.h"
#include "engine/Clock.h"
#include "rules/MissionRules.h"
#include "rules/TableTexts.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/Habits.h"
#include "server/game/Online.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/chat/Talk.h"
#include "server/game/fmt/Places.h"
#include "server/game/iap/Recharge.h"
#include "server/game/mission/Progress.h"

#include <algorithm>

namespace {

using namespace dialyTask;
using Mission = data_missiondefine_missiondefine;
using Chest = data_jifenjiangli_jifenjiangli;

// In milliseconds, unlike Clock::seconds().
int64_t now()
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now().time_since_epoch()).count();
}

bool isEnded(Role& role, const Mission& mission)
{
    return role.get<Missions>().today->ended.contains(mission.id);
}

bool isTaken(Role& role, int mission)
{
    return std::ranges::count(role.get<Missions>().taken, mission);
}

// A daily mission runs until it has ended today. A road mission runs until it is reached, and
// starts when the one named by limitMissionId has been taken; having reached that one isn't
// enough.
bool isUnderWay(Role& role, const Mission& mission)
{
    if (mission.category == MissionRules::Daily)
        return !isEnded(role, mission);
    return mission.category == MissionRules::Road && !isTaken(role, mission.id)
        && !role.get<Missions>().reached.contains(mission.id)
        && (!mission.limitMissionId || isTaken(role, mission.limitMissionId));
}

// Takes note of what has been reached since, also before missions opened for him.
void settle(Role& role, const Mission& mission)
{
    // Settling can be repeated at will because of isUnderWay(): what has ended or been reached
    // returns here and isn't paid again.
    if (!isOpen(role, OPENCHECK_TYPE::DailyTask) || !isUnderWay(role, mission)
        || progress(role, mission) < missionTarget(mission.prams))
        return;
    auto& own = role.get<Missions>();
    if (mission.category == MissionRules::Road) {
        own.reached[mission.id] = now();
        return;
    }
    // Marked before the reward is given, so that if giving leads back to settling, this mission
    // has already ended.
    own.today->ended[mission.id] = now();
    give(role, rewardsOf(mission));
}

void settle(Role& role)
{
    for (const Mission& mission : table<data_missiondefine_missiondefine>())
        settle(role, mission);
}

const Adds<Deed> deeds([](Role& role, Deed& deed) {
    if (role.isMadeUp())
        return;
    for (const Mission& mission : table<data_missiondefine_missiondefine>())
        if (mission.property == int(deed))
            settle(role, mission);
});

// --- What the player is told ---

// Whoever can't enter the place isn't sent there.
bool canBeDone(Role& role, const Mission& mission)
{
    using enum OPENCHECK_TYPE;
    static const std::map<Deed, OPENCHECK_TYPE> s_places{{Deed::EliteFight, JiYing_FuBen},
        {Deed::DungeonFight, HuoDong_FuBen}, {Deed::ArenaFight, JingJiChang},
        {Deed::TowerWin, HuashanLunjian}, {Deed::Snatch, DuoBao}, {Deed::Escort, YABIAO},
        {Deed::FavourGift, QunxiaLu}, {Deed::GuildDonation, Guild}, {Deed::OrbCollected, ZhenQi_XiTong}};
    // Talking hangs on a level rather than on a place that opens, so it isn't in the map.
    if (mission.property == int(Deed::Chat))
        return role.get<Profile>().level >= TALK_LEVEL;
    if (mission.property == int(Deed::DungeonFight) && Recharge::isReviewed(role.world))
        return false;
    const auto place = s_places.find(Deed(mission.property));
    // A closed place holds back daily missions only. The two tests above apply to road missions as
    // well.
    return mission.category != MissionRules::Daily || place == s_places.end() || isOpen(role, place->second);
}

MissionRecord record(Role& role, const Mission& mission)
{
    auto& own = role.get<Missions>();
    MissionRecord record{.id = mission.id, .category = mission.category, .done = progress(role, mission)};
    const auto& times = mission.category == MissionRules::Daily ? own.today->ended : own.reached;
    if (const auto time = times.find(mission.id); time != times.end()) {
        record.finishTime = time->second;
        // An ended daily mission counts as taken, because settle() has already paid it. A road
        // mission still waits for its claim.
        record.status
            = mission.category == MissionRules::Daily ? MissionRecord::Taken : MissionRecord::Reached;
    }
    return record;
}

// Points aren't stored but added up from the missions that ended today, so they start again from 0
// with the new day.
int pointsOf(Role& role)
{
    int points = 0;
    for (const auto& [id, time] : role.get<Missions>().today->ended)
        points += table<data_missiondefine_missiondefine>().get(id).jifen;
    return points;
}

// Those that his points open, and that he hasn't taken.
std::vector<const Chest*> openChests(Role& role)
{
    std::vector<const Chest*> open;
    const int points = pointsOf(role);
    // Opening a chest uses up no points: with 50 of them, chests at 20 and at 50 are both open.
    for (const Chest& chest : table<Chest>())
        if (points >= chest.jifen && !std::ranges::count(role.get<Missions>().today->chests, chest.id))
            open.push_back(&chest);
    return open;
}

MissionList list(Role& role, const getTaskList& message)
{
    if (message.missionType != getTaskList::Own) {
        EventList events{.type = message.missionType, .list = {}};
        Adds<EventList>::to(events, role);
        events.list.now = now();
        return events.list;
    }
    countDay(role);
    // This may give rewards and end missions that carry points, so it comes before points, chests
    // and money are read.
    settle(role);
    auto& own = role.get<Missions>();
    MissionList reply{.missions = {},
        .day = {pointsOf(role), own.today->chests},
        .events = {},
        .now = now(),
        .money = moneyLeft(role)};
    // Only missions still under way are hidden when they can't be done; what is reached or ended
    // is listed in any case.
    for (const Mission& mission : table<data_missiondefine_missiondefine>())
        if ((isUnderWay(role, mission) && canBeDone(role, mission)) || own.reached.contains(mission.id)
            || isEnded(role, mission))
            reply.missions.push_back(record(role, mission));
    return reply;
}

// --- What he takes ---

MissionGift open(Role& role, const getGift& message)
{
    const Chest* chest = table<Chest>().find(message.id);
    if (!chest)
        refuse(Error::BadMessage);
    // Compares addresses, as openChests() points into the same table. This refuses a chest that
    // lacks points as well as one already opened.
    if (!std::ranges::count(openChests(role), chest))
        refuse(Error::Outdated);
    const auto things = rewardsOf(*chest);
    // Returns before anything is marked, so the chest can still be opened once there is room.
    if (const auto full = fullBags(role, things); !full.empty())
        return {.followers = {}, .money = {}, .fullBags = full};
    give(role, things);
    role.get<Missions>().today->chests.push_back(chest->id);
    return {.followers = {}, .money = moneyLeft(role), .fullBags = {}};
}

MissionGift claim(Role& role, const getTaskGift& message)
{
    const Mission* mission = table<data_missiondefine_missiondefine>().find(message.id);
    // Daily missions are never claimed, since settle() pays them. Their ids go to the events like
    // unknown ones, and are refused if no event answers with a gift.
    if (!mission || mission->category != MissionRules::Road) {
        EventClaim event{.id = message.id, .gift = {}};
        Adds<EventClaim>::to(event, role);
        if (!event.gift)
            refuse(Error::Outdated);
        return *event.gift;
    }
    // Catches up with progress that hasn't been settled yet, so a claim needs no list to be asked
    // for first.
    settle(role, *mission);
    auto& own = role.get<Missions>();
    if (!own.reached.contains(mission->id))
        refuse(Error::Outdated);
    const auto things = rewardsOf(*mission);
    if (const auto full = fullBags(role, things); !full.empty())
        return {.followers = {}, .money = {}, .fullBags = full};
    give(role, things);
    own.reached.erase(mission->id);
    // Has to come before the loop: a follower is under way only when it finds this mission among
    // those taken.
    own.taken.push_back(mission->id);
    MissionGift gift{.followers = {}, .money = moneyLeft(role), .fullBags = {}};
    for (const Mission& next : table<data_missiondefine_missiondefine>())
        if (next.limitMissionId == mission->id && next.category == MissionRules::Road) {
            // Earlier progress may already meet the follower's target, and then it is reported as
            // reached at once.
            settle(role, next);
            gift.followers.push_back(record(role, next));
        }
    return gift;
}

const Handler listing(list);
const Handler opening(open);
const Handler claiming(claim);

const RedDot dot([](Role& role, RedDots& dots) {
    settle(role);
    auto& own = role.get<Missions>();
    // Counts what waits to be taken: 2 missions reached and 1 open chest make 3.
    dots.growthRoad = int(own.reached.size()) + int(openChests(role).size());
});

// He has earned them, and tomorrow they are others.
const Evening forgotten("missionChests", "每日积分的宝箱还没有打开：", [](Role& role) {
    std::vector<RewardTriple> things;
    for (const Chest* chest : openChests(role)) {
        // Marking is harmless to the loop, which walks a list made beforehand. The contents are
        // returned, not given here.
        role.get<Missions>().today->chests.push_back(chest->id);
        std::ranges::copy(rewardsOf(*chest), std::back_inserter(things));
    }
    return things;
});

}
