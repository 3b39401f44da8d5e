// Points of luck buy a prize out of one of two rings; whoever has gathered most of them is rewarded at the
// end.
#include "network/messages/activity/luckyPool.h"
#include "data/data_lucky_jiangli_lucky_jiangli.h"
#include "rules/LevelRewards.h"
#include "server/Handler.h"
#include "server/game/Habits.h"
#include "server/game/Luck.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/activity/LuckyPool.h"
#include "server/game/activity/Scores.h"

namespace {

using namespace std::chrono_literals;

constexpr std::string_view s_event = "luckyPool";
constexpr std::chrono::hours s_often{6};  // The others gather.
constexpr int s_tooFew = 100018;  // Of the error table.
const EventPage page(nbActivityShowType::luckyPool, std::string(s_event), Owes::ByItsEnding);

struct PoolGame {
    static constexpr auto game = "lucky_pool";
    struct Ring {
        int cost = 0;
        std::vector<Prize> prizes;
        void fields(auto& field)
        {
            field("cost", cost);
            field("prizes", prizes);
        }
    };
    // Requests number the rings from 1, so ring 1 is rings[0].
    std::array<Ring, 2> rings;
    std::vector<int> heroes;  // Points of a draw, by its kind.
    int pets = 0;
    // Chance per VIP level that one of the others buys: 0.05 at level 4 makes 0.2.
    double others = 0;

    void fields(auto& field)
    {
        field("rings", rings);
        field("heroes", heroes);
        field("pets", pets);
        field("others", others);
    }
};

// Points to spend. They are kept apart from the score, so buying a prize does not cost a place in
// the ranking.
struct LuckPoints {
    static constexpr auto part = "luckPoints";
    int left = 0;  // Also for the next run.
    void fields(auto& field) { field("left", left); }
};

// Counts whole weeks of seconds up to the start of the run: even weeks reward draws of heroes, odd
// ones draws of pets. A start at 1814400 is week 3, so pets. The start decides, so the source
// stays the same for the whole run.
int sourceOf(const Schedule::Run& run)  // Week by week.
{
    constexpr int64_t week = 7 * 24 * 60 * 60;
    return run.began / week % 2 ? LuckyPool::Pets : LuckyPool::Heroes;
}

// Adds the points both to the purse and to the ranking, and returns what was really added. That is
// 0 when the event is closed or this week's run rewards the other kind of draw, so callers need
// not ask first.
int gather(Role& role, int source, int points)
{
    const auto run = Schedule::now(role.world, s_event);
    if (!run || sourceOf(*run) != source)
        return 0;
    role.get<LuckPoints>().left += points;
    score(role, s_event, points);
    return points;
}

Returned<LuckyPool> look(Role& role, const luckInfo&)
{
    const Schedule::Span time = page.time(role);
    LuckyPool pool{.source = sourceOf(page.run(role)),
        .from = dateOf(time.from),
        .until = dateOf(lastSecond(time)),
        .ends = milliseconds(time.until),
        .points = role.get<LuckPoints>().left};
    for (size_t i = 0; i < pool.costs.size(); i++) {
        const PoolGame::Ring& ring = luckOf<PoolGame>().rings[i];
        pool.costs[i] = ring.cost;
        // The prizes of the rings follow one another in a single list, in the order of the costs.
        for (const Prize& prize : ring.prizes)
            pool.prizes.push_back(prize.thing);
    }
    return {pool};
}

Returned<LuckyPrize> win(Role& role, const luckGetItem& message)
{
    // Called for its refusal: points outlast a run, but they can be spent only while one is on.
    page.run(role);
    // Must precede the lookup below, which uses the ring number as an unchecked index.
    if (message.ring != LuckyPool::Common && message.ring != LuckyPool::Super)
        refuse(Error::BadMessage);
    const PoolGame::Ring& ring = luckOf<PoolGame>().rings[size_t(message.ring - 1)];
    // A reference into the player's part, so the subtraction below is what gets kept.
    int& points = role.get<LuckPoints>().left;
    if (points < ring.cost)
        refuse(s_tooFew);
    const Urn urn{PoolGame::game, ring.prizes};
    // Before the points are taken, so that full bags cost nothing.
    checkBags(role, urn, 1);
    points -= ring.cost;
    const size_t place = draw(role.world, urn);
    const RewardTriple& thing = ring.prizes[place].thing;
    give(role, thing);
    // The place is counted from 0 here and from 1 in the reply.
    return {{.place = int(place) + 1, .things = {thing}, .points = points}};
}

// Gives one of the others a plausible score. With 5 points per pet draw, a buyer gets 5 to 50 and
// anyone else 0 to 2. The number for pets serves in weeks of heroes too.
void gatherAsOthersDo(Role& other)
{
    const auto& numbers = luckOf<PoolGame>();
    Dice& dice = other.world.dice;
    const bool buys = dice.happens(numbers.others * other.get<Profile>().vip);
    score(other, s_event, buys ? numbers.pets * (1 + dice.below(10)) : dice.below(3));
}

Returned<LuckyRanks> rank(Role& role, const luckRank&)
{
    page.run(role);
    // Takes the same interval and function as the habit below; keep the two alike, or scores would
    // grow by different rules.
    joinLate(role.world, s_event, s_often, gatherAsOthersDo);
    const ScoreTable scores = scoreTable(role, s_event);
    LuckyRanks ranks{.rank = scores.rank, .points = scores.points};
    for (const auto& [name, points] : scores.best)
        ranks.best.push_back({name, points});
    return {ranks};
}

const Handler looking(look);
const Handler winning(win);
const Handler ranking(rank);

const Habit gathering("luckyPool", {.every = s_often, .during = s_event}, gatherAsOthersDo);

const Ending evening(s_event, [](World& world) {
    int place = 0;
    // The place is counted up for each score, even where the table has no row for it, so a gap in
    // the table does not shift the rewards of those who follow.
    for (const Score& score : takeScores(world, s_event))
        if (const auto* row = table<data_lucky_jiangli_lucky_jiangli>().find(++place))
            owe(*world.find(score.role), Owed::LuckyPoolRank, rewardsOf(*row), {std::to_string(place)});
});

}

// Kinds count from 1 and a kind beyond the list throws. The lookup comes before gather asks for
// the event, so the list must cover each kind that is drawn, also while the pool is closed.
int gatherLuck(Role& role, Recruiting kind, int draws)
{
    return gather(role, LuckyPool::Heroes, luckOf<PoolGame>().heroes.at(size_t(kind) - 1) * draws);
}

int gatherLuckOfPets(Role& role, int draws)
{
    return gather(role, LuckyPool::Pets, luckOf<PoolGame>().pets * draws);
}

// Rings count from 1; any other number than 1 or 2 throws.
const std::vector<Prize>& luckyPrizes(int ring)
{
    return luckOf<PoolGame>().rings.at(size_t(ring - 1)).prizes;
}
