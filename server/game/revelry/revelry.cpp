/*
 * Runs the carnivals: works out which day each kind is on, keeps a player's progress in their
 * missions, and hands out gifts and half-price goods. Deeds, requests, red dots and the evening's
 * work all find the time first and then go through settled, which brings the player's run up to
 * date before anything is read from it. Progress, claims and purchases belong to the player, while
 * beginnings and sold goods are shared by the whole world. Rewards that were reached but not
 * claimed are owed to him when the claiming days end or another run takes the place of the old
 * one.
 */
#include "network/messages/revelry.h"
#include "engine/Clock.h"
#include "engine/Date.h"
#include "rules/CarnivalRules.h"
#include "rules/MissionRules.h"
#include "rules/Rules.h"
#include "rules/TableTexts.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Exchange.h"
#include "server/game/Habits.h"
#include "server/game/Owed.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/iap/Recharge.h"
#include "server/game/mission/Progress.h"
#include "server/game/revelry/Carnivals.h"

#include <algorithm>
#include <array>
#include <ctime>

namespace {

using namespace CarnivalRules;
using namespace std::chrono_literals;
using kaifukuanghuan::Carnival;
using kaifukuanghuan::CarnivalGift;
using kaifukuanghuan::CarnivalGoods;
using Mission = data_missiondefine_missiondefine;
using Status = Carnival::Mission::Status;

// --- When they run ---

struct CarnivalTimes {
    static constexpr auto section = "carnival";
    int claim = 0;  // Days for claiming, after the seventh.
    std::vector<int> springs;  // As 20270206.
    void fields(auto& field)
    {
        field("claim", claim);
        field("springs", springs);
    }
};

// The position is the kind's number, so the order has to match KUANGHUAN_TYPE and s_restOf. The
// names are also the keys that are looked up in the operators' settings, and the size is the bound
// for kinds in requests.
constexpr std::array s_names{"openingCarnival", "mergeCarnival", "springCarnival"};  // By kind.

// Takes the digits apart: 20270206 gives year 127 (from 1900), month 1 (from 0) and day 6. Noon
// keeps an hour of summer time from moving the result to a neighbouring day, and -1 leaves it to
// mktime whether summer time applies.
int dayOf(int date)
{
    std::tm noon{};
    noon.tm_year = date / 10000 - 1900;
    noon.tm_mon = date / 100 % 100 - 1;
    noon.tm_mday = date % 100;
    noon.tm_hour = 12;
    noon.tm_isdst = -1;
    return Days::of(std::mktime(&noon));
}

struct Time {
    int first = 0;  // The day on which it began.
    // Counted from 1, the day of the beginning. It runs on past the end while gifts can be
    // claimed, and is 0 or less before a spring carnival.
    int day = 1;

    bool isOver() const { return day > days; }
    // On the days for claiming this stays at the last day of the carnival, so tasks are never
    // looked up beyond it.
    int lastDay() const { return std::min(day, days); }
    int64_t left(int until) const  // In milliseconds.
    {
        // With first at 100 and until at 7 the end is the moment of day 107, the eighth day. Once
        // that has passed the answer is 0, not a negative time.
        return std::max<int64_t>(Date::moment(first + until) - Clock::seconds(), 0) * 1000;
    }
};

bool isOpen(int day)  // As long as something can be claimed.
{
    // If days is 7 and claim is 2, this holds from day 1 to day 9. The lower bound keeps out a
    // spring carnival that is still to come.
    return day >= 1 && day <= days + rules<CarnivalTimes>().claim;
}

// Finds the run that is on or can still be claimed from. A setting by the operators, even one that
// closes, replaces the usual times. Looking also tidies up beginnings that have no more use, so
// this isn't a mere reading.
std::optional<Time> timeOf(World& world, int kind)
{
    auto& own = world.get<Carnivals>();
    std::vector<Time> times;
    const auto add = [&times](FirstDay& first) { times.push_back({first.day(), first.today()}); };
    if (const auto told = world.settings.open.find(s_names[size_t(kind)]);
        told != world.settings.open.end()) {
        // Open but not begun gives nothing here, as only timeNow begins it. Closed keeps the
        // beginning while its claiming days last, so opening it again in that time goes on with
        // the same run.
        const auto begun = own.begun.find(kind);
        if (begun != own.begun.end() && told->second)
            add(begun->second);
        else if (begun != own.begun.end() && !isOpen(begun->second.today()))
            own.begun.erase(begun);  // The next one begins anew.
    } else {
        // Without a setting the operators' beginning is dropped, and a merge carnival has no time
        // at all.
        own.begun.erase(kind);
        if (kind == int(KUANGHUAN_TYPE::KAIFU))
            add(own.opened);
        // The date itself is day 1 and the day before it is 0, which isOpen turns down. Of several
        // dates the first in the list that is open wins.
        if (kind == int(KUANGHUAN_TYPE::CHUNJIE))
            for (const int date : rules<CarnivalTimes>().springs)
                times.push_back({dayOf(date), Days::today() - dayOf(date) + 1});
    }
    for (const Time& time : times)
        if (isOpen(time.day))
            return time;
    return {};
}

// What operators open begins when a player is there, and not on a day that is caught up with.
std::optional<Time> timeNow(World& world, int kind)
{
    const auto told = world.settings.open.find(s_names[size_t(kind)]);
    // try_emplace leaves a beginning that is already there, so later looks don't push the first
    // day on.
    if (told != world.settings.open.end() && told->second)
        world.get<Carnivals>().begun.try_emplace(kind);
    return timeOf(world, kind);
}

// --- What a player has done ---

struct Revelry {
    static constexpr auto part = "revelry";
    struct Run {
        CountedDay first;
        bool ended = false;  // Nothing counts any more.
        std::map<int, int64_t> before;  // What had been done until then, by Deed.
        std::map<int, int64_t> paid;  // Gold, by the day.
        std::map<int, int64_t> done;  // The most that was ever seen, by mission.
        std::vector<int> taken;  // Missions.
        std::vector<int> bought;  // Days.
        void fields(auto& field)
        {
            field("first", first);
            field("ended", ended);
            field("before", before);
            field("paid", paid);
            field("done", done);
            field("taken", taken);
            field("bought", bought);
        }
    };
    std::map<int, Run> runs;  // The latest of each kind.
    void fields(auto& field) { field("runs", runs); }
};
using Run = Revelry::Run;

void oweRest(Role&, int kind);
Run& settled(Role&, int kind, const Time&);

// Gives the player's run for this beginning. If the stored one belongs to another, its unclaimed
// rewards are owed first, because the assignment after that wipes progress, claims and purchases.
// For somebody new the stored run is empty and yields no rewards.
Run& runOf(Role& role, int kind, const Time& time)
{
    Run& run = role.get<Revelry>().runs[kind];
    if (!run.first.isNow(time.first)) {
        oweRest(role, kind);
        run = {.first = time.first};
    }
    return run;
}

const Adds<Deed> noting([](Role& role, Deed& deed) {
    if (role.isMadeUp())
        return;
    for (int kind = 0; kind < int(s_names.size()); kind++) {
        // timeOf and not timeNow: a deed alone doesn't begin what operators have opened.
        const auto time = timeOf(role.world, kind);
        if (!time || time->isOver())
            continue;
        Run& run = runOf(role, kind, *time);
        auto& all = role.get<Deeds>();
        const int64_t today = (*all.today)[int(deed)];
        // The deed is already in both counts here. With 100 ever and 5 of them today, 95 is noted
        // and doneFor then gives 5. Only the first deed of its sort in a run sets this; later ones
        // must not move it.
        run.before.try_emplace(int(deed), all.ever[int(deed)] - today);
        // Set and not added, since today is already the sum of the whole day.
        if (deed == Deed::Recharge)
            run.paid[time->day] = today;
        settled(role, kind, *time);  // Operators may stop it before he looks again.
    }
});

// The bare count for a mission, before settled compares it with the target and keeps the highest.
// Recharge missions read the gold noted by day, some others the player's present state through
// reachedBy, and the rest are deeds less what had been done before.
int64_t doneFor(Role& role, const Run& run, int day, const Mission& mission)
{
    // Only the mission's own day counts: 60 on day 1 and 60 on day 2 give 60 to each day's
    // mission.
    if (mission.property == int(Deed::Recharge)) {
        const auto paid = run.paid.find(day);
        return paid == run.paid.end() ? 0 : paid->second;
    }
    if (mission.property == Reached::RechargeEver) {
        int64_t sum = 0;
        // In spite of the name only gold paid during this run is summed.
        for (const auto& [on, gold] : run.paid)
            sum += gold;
        return sum;
    }
    if (const auto reached = reachedBy(role, mission))
        return *reached;
    // Nothing noted means that no such deed was counted in this run, so 0 and not the total of all
    // time.
    const auto before = run.before.find(mission.property);
    return before == run.before.end() ? 0 : role.get<Deeds>().ever[mission.property] - before->second;
}

// Visits the tasks of days 1 to lastDay, day by day. Half-price goods are left out because they
// are no missions; goodsOf finds them.
template <class Work> void forEachTask(int kind, int lastDay, Work work)
{
    for (int day = 1; day <= lastDay; day++)
        for (const Tab& tab : tabsOf(KUANGHUAN_TYPE(kind), day))
            for (const Task* task : tab.tasks)
                if (task->type != Goods)
                    work(day, *task);
}

// What has been reached stays so. The first look after the end is the last that counts.
Run& settled(Role& role, int kind, const Time& time)
{
    Run& run = runOf(role, kind, time);
    if (run.ended)
        return run;
    forEachTask(kind, time.lastDay(), [&](int day, const Task& task) {
        const Mission& mission = missionOf(task);
        // The entry is made even for a gift, at 0, and takeRest reads it as a sign that the
        // mission's day had come. Counting stops at the target, and max keeps a value that has
        // since fallen, such as one read from the player's state.
        if (int64_t& done = run.done[mission.id]; !isGift(task) && done < missionTarget(mission.prams))
            done = std::max(done, doneFor(role, run, day, mission));
    });
    // Set after the missions are counted, so that the first look after the end still takes in what
    // was done before it.
    run.ended = time.isOver();
    return run;
}

// Gifts have no target and are reached from the start, even those of days to come. Callers
// therefore have to limit the days themselves or, like takeRest, look for an entry in done.
Status statusOf(const Run& run, const Task& task)
{
    const Mission& mission = missionOf(task);
    if (std::ranges::count(run.taken, mission.id))
        return Status::Taken;
    const auto done = run.done.find(mission.id);
    const bool reached = done != run.done.end() && done->second >= missionTarget(mission.prams);
    return isGift(task) || reached ? Status::Reached : Status::Running;
}

// --- What is left at the end ---

// Nobody can ask him any more: the first thing that he hasn't got, or else the first.
RewardTriple choose(Role& role, const std::vector<RewardTriple>& things)
{
    const auto isNew = [&role](const RewardTriple& thing) { return owned(role, thing) == 0; };
    const auto found = std::ranges::find_if(things, isNew);
    // Needs at least one thing to choose from: at(0) throws on an empty list.
    return found == things.end() ? things.at(0) : *found;
}

// Collects what is reached but not taken and marks it as taken in the same step, so a second call
// for the same run gives nothing.
std::vector<RewardTriple> takeRest(Role& role, int kind)
{
    Run& run = role.get<Revelry>().runs[kind];
    std::vector<RewardTriple> rest;
    // Goes through all the days because the run doesn't know how far it came; missing entries in
    // done rule out the days he never reached.
    forEachTask(kind, days, [&](int, const Task& task) {
        const bool hasBegun = run.done.contains(*task.achieve_id);
        if (!hasBegun || statusOf(run, task) != Status::Reached)
            return;
        const auto things = rewardsOf(missionOf(task));
        if (isChoice(task))
            rest.push_back(choose(role, things));
        else
            std::ranges::copy(things, std::back_inserter(rest));
        run.taken.push_back(*task.achieve_id);
    });
    return rest;
}

// By kind, in the same order as s_names.
constexpr std::array s_restOf{"开服狂欢结束了，这些奖励还没有领：", "合服狂欢结束了，这些奖励还没有领：",
    "新春狂欢结束了，这些奖励还没有领："};

void oweRest(Role& role, int kind)
{
    owe(role, Owed::Event, takeRest(role, kind), {s_restOf[size_t(kind)]});
}

Evening lastOf(int kind)
{
    // The kind is captured by value because the work is kept and called long after lastOf has
    // returned.
    return {s_names[size_t(kind)], s_restOf[size_t(kind)], [kind](Role& role) {
                const auto& runs = role.get<const Revelry>().runs;
                const auto run = runs.find(kind);
                if (run == runs.end())
                    return std::vector<RewardTriple>();
                const auto time = timeOf(role.world, kind);
                // A run that operators have closed, or whose place a later beginning has taken,
                // doesn't go on, and its rest is handed over without waiting for the claiming
                // days.
                const bool goesOn = time && run->second.first.isNow(time->first);
                if (goesOn)
                    settled(role, kind, *time);
                // If days is 7 and claim is 2, this waits through day 8 and hands over the rest on
                // day 9, the last on which he could claim.
                if (goesOn && time->day < days + rules<CarnivalTimes>().claim)
                    return std::vector<RewardTriple>();
                return takeRest(role, kind);
            }};
}
const Evening opening = lastOf(int(KUANGHUAN_TYPE::KAIFU));
const Evening merge = lastOf(int(KUANGHUAN_TYPE::HEFU));
const Evening spring = lastOf(int(KUANGHUAN_TYPE::CHUNJIE));

// --- What is said ---

struct Visited {
    const int kind;
    const Time time;
    Run& run;
};

// The common start of all three requests. The kind is checked before anything else because it is
// used as an index, and refuse must not return, since the time is read right after it.
Visited visit(Role& role, int kind)
{
    if (kind < 0 || kind >= int(s_names.size()))
        refuse(Error::BadMessage);
    const auto time = timeNow(role.world, kind);
    if (!time)
        refuse(eventIsOver);
    // Before settling, so that a recharge credited now can count in this very look.
    Recharge::credit(role);
    return {kind, *time, settled(role, kind, *time)};
}

int goodsLeft(World& world, int kind, int first, int day)
{
    const Task* goods = goodsOf(KUANGHUAN_TYPE(kind), day);
    // Sold goods are kept by calendar day: a run that began on day 100 has its third day under
    // 102. So the next run of the same kind starts with full stock.
    return goods ? *goods->limit_cnt - world.get<Carnivals>().sold[kind][first + day - 1] : 0;
}

kaifukuanghuan::getBaseInfo::Reply enter(Role& role, const kaifukuanghuan::getBaseInfo& message)
{
    const auto& [kind, time, run] = visit(role, message.type);
    kaifukuanghuan::getBaseInfo::Reply reply;
    reply.day = time.day;
    reply.timeLeft = time.left(days);
    reply.claimLeft = time.left(days + rules<CarnivalTimes>().claim);
    forEachTask(kind, time.lastDay(), [&, &run = run](int day, const Task& task) {
        const Status status = statusOf(run, task);
        const auto done = run.done.find(*task.achieve_id);
        reply.missions.push_back({*task.achieve_id, status, done == run.done.end() ? 0 : done->second});
        if (isGift(task) && status == Status::Taken)
            (isChoice(task) ? reply.choices : reply.logins).push_back(day);
    });
    for (const int day : run.bought)
        reply.bought[day] = 1;
    // The stock of every day is sent, also of those to come, while missions are sent only up to
    // today.
    for (int day = 1; day <= days; day++)
        reply.goodsLeft.push_back(goodsLeft(role.world, kind, time.first, day));
    return reply;
}

kaifukuanghuan::getItem::Reply take(Role& role, const kaifukuanghuan::getItem& message)
{
    const auto& [kind, time, run] = visit(role, message.type);
    const Task* task = nullptr;
    // Day and id must belong together, and tomorrow's missions aren't visited, so a wrong pair
    // ends as a bad message.
    forEachTask(kind, time.lastDay(), [&](int day, const Task& one) {
        if (day == message.dayIndex && *one.achieve_id == message.id)
            task = &one;
    });
    if (!task)
        refuse(Error::BadMessage);
    if (statusOf(run, *task) != Status::Reached)
        refuseOld();
    auto things = rewardsOf(missionOf(*task));
    if (isChoice(*task)) {
        // The option counts from 1: 2 means things[1]. It is checked only for gifts with a choice
        // and ignored for others.
        if (message.option < 1 || message.option > int(things.size()))
            refuse(Error::BadMessage);
        things = {things[size_t(message.option - 1)]};
    }
    kaifukuanghuan::getItem::Reply reply;
    reply.fullBags = fullBags(role, things);
    // With full bags nothing is given and the mission stays open, so he can make room and ask
    // again.
    if (reply.fullBags.empty()) {
        give(role, things);
        run.taken.push_back(message.id);
        reply.things = things;
    }
    const MoneyLeft money = moneyLeft(role);
    reply.silver = money.silver;
    reply.gold = money.gold;
    return reply;
}

kaifukuanghuan::halfBuy::Reply buy(Role& role, const kaifukuanghuan::halfBuy& message)
{
    const auto& [kind, time, run] = visit(role, message.type);
    const int day = message.dayIndex;
    // Goods of earlier days can still be bought, even on the days for claiming, as lastDay then
    // stays at the last day.
    if (day < 1 || day > time.lastDay())
        refuse(Error::BadMessage);
    if (std::ranges::count(run.bought, day))
        refuseOld();
    const Task* goods = goodsOf(KUANGHUAN_TYPE(kind), day);
    if (!goods)
        refuse(Error::BadMessage);
    const RewardTriple thing{ITEM_TYPE(*goods->shop_type), *goods->shop_id, *goods->shop_num};
    kaifukuanghuan::halfBuy::Reply reply;
    reply.fullBags = fullBags(role, {thing});
    // Being sold out goes before full bags: the list is cleared so that he isn't told to make room
    // for something that is gone.
    if (goodsLeft(role.world, kind, time.first, day) <= 0) {
        reply.fullBags.clear();
        reply.result = CarnivalGoods::SoldOut;
    } else if (reply.fullBags.empty()) {
        // Paying comes before giving and noting, so that a refusal there leaves neither goods nor
        // a purchase behind.
        pay(role, {.id = Money::gold, .num = *goods->shop_sale});
        give(role, thing);
        run.bought.push_back(day);
        role.world.get<Carnivals>().sold[kind][time.first + day - 1]++;
        reply.thing = thing;
    }
    reply.left = goodsLeft(role.world, kind, time.first, day);
    const MoneyLeft money = moneyLeft(role);
    reply.silver = money.silver;
    reply.gold = money.gold;
    return reply;
}

const Handler entering(enter);
const Handler taking(take);
const Handler buying(buy);

// The others like a bargain, too.
const Habit shopping("carnival", {.every = 48h}, [](Role& other) {
    // Only the stock shrinks: nobody pays or receives anything. The check of what is left keeps
    // the count within the limit and passes over days without goods.
    for (int kind = 0; kind < int(s_names.size()); kind++)
        if (const auto time = timeOf(other.world, kind); time && !time->isOver())
            if (goodsLeft(other.world, kind, time->first, time->day) > 0)
                other.world.get<Carnivals>().sold[kind][time->first + time->day - 1]++;
});

// Gifts that wait, and today's bargain.
ShownCount waiting(Role& role, int kind)
{
    // Uses timeNow, so working out the red dots can already begin a carnival that operators have
    // opened.
    const auto time = timeNow(role.world, kind);
    if (!time)
        return {};
    const Run& run = settled(role, kind, *time);
    // Starts at 1 if today's bargain can still be had, else at 0; each reached mission or gift
    // adds one. A bargain and two gifts make 3.
    int count = !time->isOver() && !std::ranges::count(run.bought, time->day)
        && goodsLeft(role.world, kind, time->first, time->day) > 0;
    forEachTask(kind, time->lastDay(),
        [&](int, const Task& task) { count += statusOf(run, task) == Status::Reached; });
    return {1, count};
}

const RedDot dot([](Role& role, RedDots& dots) {
    dots.openingCarnival = waiting(role, int(KUANGHUAN_TYPE::KAIFU));
    dots.mergeCarnival = waiting(role, int(KUANGHUAN_TYPE::HEFU));
    dots.springCarnival = waiting(role, int(KUANGHUAN_TYPE::CHUNJIE));
});

}
