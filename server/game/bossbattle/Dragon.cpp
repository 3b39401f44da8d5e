/*
 * Keeps the dragon's fight in the world's Coming part and brings it up to date when somebody asks
 * for it. Dragon::fight holds the schedule against the fight it has: a new run wakes him, a missed
 * evening is fought afterwards, and otherwise the fight at hand goes on. Each way ends in live,
 * which lets the made-up foes catch up and pays when catchUp says that it is over.
 */
#include "server/game/bossbattle/Dragon.h"

#include "rules/BossRules.h"
#include "rules/Rules.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/News.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Schedule.h"

using namespace std::chrono_literals;

namespace {

constexpr std::string_view s_event = "worldBoss";
constexpr int s_day = 24 * 60 * 60;

struct DragonRules {
    static constexpr auto section = "bosses";
    int lasts = 0;
    std::vector<int> ranks;
    void fields(auto& field)
    {
        field("lasts", lasts);
        field("ranks", ranks);
    }
};

struct Coming {
    static constexpr auto part = "dragon";
    CountedRun run;
    BossFight fight;
    void fields(auto& field)
    {
        field("run", run);
        field("fight", fight);
    }
};

std::vector<Person> othersOf(World& world)
{
    std::vector<Person> others = people(world);
    std::erase_if(others, [](const Person& person) { return !person.madeUp; });
    return others;
}

void pay(World& world, const BossFight& fight)
{
    constexpr int s_slayer = 1;
    for (const auto& [role, rank, isSlayer] : fight.winners(world)) {
        const int level = role.get<Profile>().level;
        const auto things = Dragon::rewards(rank, level);
        owe(role, Owed::Dragon, things);
        // Both calls of at throw if a tier brings fewer than two things, so every row used for a
        // rank needs two.
        sendMail(role, Letter::DragonReward, {rank, things.at(0), things.at(1)});
        if (isSlayer) {
            const auto more = dragonRewards(table<data_boss_boss>()[s_slayer], level);
            owe(role, Owed::DragonSlain, more);
            sendMail(role, Letter::DragonSlain, {more.begin(), more.end()});
        }
    }
}

BossFight& live(World& world, Coming& visit)
{
    if (visit.fight.catchUp(world, [&] { return people(world); }))
        pay(world, visit.fight);
    return visit.fight;
}

// He is as old as the most experienced of those who fight him.
void wake(World& world, Coming& visit, int64_t from)
{
    // The old fight is finished and paid here, because the new one is about to overwrite it.
    live(world, visit);
    const auto others = othersOf(world);
    // At least one made-up person must live in the world, for max has no answer to an empty range.
    const int level = std::ranges::max(others, {}, &Person::level).level;
    visit.fight = BossFight::begin(level, from, from + rules<DragonRules>().lasts, others, world.dice);
}

// Only a fight that somebody has looked at is ended then. Of evenings that all have missed the last is
// fought, when somebody asks for it. Whom operators send away before his time may be called again.
const Ending evening("worldBoss", [](World& world) {
    auto& visit = world.get<Coming>();
    if (live(world, visit).isOver())
        return;
    visit.fight.ends = Clock::seconds();
    // With the run emptied, renew takes the same beginning for a new one if he is called again
    // this evening.
    visit.run = {};
    live(world, visit);
});

int64_t lastEvening(World& world)  // Its end; 0: there was none.
{
    const auto now = Clock::now();
    int64_t last = 0;
    for (const auto& run : Schedule::runs(world, s_event, now - 48h, now))
        if (run.until <= now)
            last = std::max(last, int64_t(Clock::Moment::clock::to_time_t(run.until)));
    return last;
}

const News awake([](Role& role, chat::Unread& news) {
    news.events.bossState = Schedule::now(role.world, s_event) && !Dragon::fight(role.world).isOver();
});

}

BossFight& Dragon::fight(World& world)
{
    auto& visit = world.get<Coming>();
    const int64_t time = Clock::seconds();
    const int lasts = rules<DragonRules>().lasts;
    const auto run = Schedule::now(world, s_event);
    // With lasts at 1800, a run 600 seconds old with 1200 left isn't longer than a fight, so he
    // has been awake for 600 seconds already. A run of 7200 seconds is longer, so he begins now
    // and has his full 1800.
    if (run && visit.run.renew(run->began)) {
        // Whom the operators have called for longer comes when he is looked for.
        wake(world, visit, run->gone + run->left > lasts ? time : time - run->gone);
    } else if (const int64_t last = lastEvening(world); visit.fight.ends < last) {
        wake(world, visit, last - lasts);  // Nobody has looked.
    } else if (visit.fight.ends == 0) {
        // No fight yet and no evening in the last 48 hours: one that ended exactly a day ago is
        // made up, so that there is a last visit to tell of.
        wake(world, visit, time - s_day - lasts);
    }
    return live(world, visit);
}

int Dragon::untilAwake(World& world)
{
    if (!fight(world).isOver())
        return 0;
    const auto now = Clock::now();
    // A run that has begun is passed over, as he may be slain before it ends. Rounding up keeps
    // the answer above 0 while he sleeps: 0.4 seconds become 1.
    for (const auto& run : Schedule::runs(world, s_event, now, now + 48h))
        if (run.from > now)
            return int(std::chrono::ceil<std::chrono::seconds>(run.from - now).count());
    return s_day;
}

// Each entry of ranks is the last rank of its tier, in rising order. With 1, 3 and 10, rank 1
// takes row 2, rank 3 takes row 3, and rank 11 takes row 5, so the table needs one row more than
// there are tiers listed. Rank 0 would get the best tier, so callers must leave it out.
std::vector<RewardTriple> Dragon::rewards(int rank, int level)
{
    constexpr int s_first = 2;  // Behind the row of who strikes last.
    const auto& ranks = rules<DragonRules>().ranks;
    const auto tier = std::ranges::lower_bound(ranks, rank) - ranks.begin();
    return dragonRewards(table<data_boss_boss>()[s_first + int(tier)], level);
}
