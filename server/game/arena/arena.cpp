// Whom a player may challenge, the best of all, and the fight itself.
#include "network/messages/arena.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"
#include "server/game/arena/Ladder.h"
#include "server/game/fight/Versus.h"
#include "server/game/fmt/Places.h"
#include "server/game/mission/Progress.h"

namespace {

// What the arena remembers of a role between messages. The check writes checked and checkedRank
// together, and the next battle compares them with the ladder and clears checked.
struct Visits {
    static constexpr auto part = "arena";
    int best = 0;  // His highest rank, 0 before his first visit.
    int64_t checked = 0;  // Whom he found when he asked last,
    int checkedRank = 0;  // and where.

    void fields(auto& field)
    {
        field("best", best);
        field("checked", checked);
        field("checkedRank", checkedRank);
    }
};

// Refuses before the ladder is touched, so nobody gets a rank while the arena is closed to him.
// The first rank becomes his best, which means gold is paid only for climbing from there.
int enter(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::JingJiChang);
    const int rank = Ladder::enter(role);
    if (int& best = role.get<Visits>().best; best == 0)
        best = rank;
    return rank;
}

// Each rank must be taken by somebody, which is why both callers stay within Ladder::size.
std::vector<ArenaPlayer> tell(Role& viewer, const std::vector<int>& ranks)
{
    std::vector<ArenaPlayer> players;
    for (const int rank : ranks) {
        Role& other = otherOf(viewer, Ladder::standsAt(viewer.world, rank));
        const Person person = personOf(other);
        const auto rewards = Ladder::rewards(rank, viewer.get<Profile>().level);  // What it would bring him.
        players.push_back({.account = person.accountFor(viewer),
            .name = person.name,
            .level = person.level,
            .rank = rank,
            .power = person.power,
            .guild = guildName(viewer.world, person.guild),
            .silver = rewards.at(0).num,
            .prestige = rewards.at(1).num,
            .heroes = shownHeroes(other)});
    }
    return players;
}

ArenaList list(Role& role, const getArenaData&)
{
    // Must come before the size is read, so that a newcomer's own rank is within the list.
    const int rank = enter(role);
    const auto period = Schedule::now(role.world, "arena");
    return {.players = tell(role, Ladder::seenFrom(rank, Ladder::size(role.world))),
        .rank = rank,
        .prestige = held(role, Money::prestige),
        .seconds = period ? period->left : 0,
        .best = role.get<Visits>().best};
}

ArenaBest best(Role& role, const getArenaRank&)
{
    // Also refuses whoever the arena isn't open for.
    enter(role);
    std::vector<int> ranks;
    for (int rank = 1; rank <= std::min(rules<ArenaRules>().best, Ladder::size(role.world)); rank++)
        ranks.push_back(rank);
    return {tell(role, ranks)};
}

FoeChecked check(Role& role, const sendCheckRankList& message)
{
    enter(role);
    const int64_t there = Ladder::standsAt(role.world, message.rank);
    const int64_t asked = otherOf(role, message.acc2).id;
    if (there == 0 || asked == role.id)
        refuse(Error::BadMessage);
    // Returns before anything is stored, so what an earlier check found stays as it was.
    if (const auto full = fullBags(role, {BAG_TYPE::daoju}); !full.empty())
        return {FoeChecked::BagsFull, full};
    auto& visits = role.get<Visits>();
    // Keeps who really stands there, even when the answer is Changed, so a battle for that rank
    // then meets him. The 0 for himself makes dare answer RanksChanged.
    visits.checked = there == role.id ? 0 : there;  // He may have fallen there himself.
    visits.checkedRank = message.rank;
    return {there == asked ? FoeChecked::May : FoeChecked::Changed};
}

// Gold for ranks that he has never reached before.
int goldFor(int rank, int& best)
{
    // A smaller number is the higher rank. Only the difference to the old best is paid: if the
    // curve gives 10 at rank 200 and 40 at 150, climbing from one to the other brings 30, in one
    // step or in several.
    if (rank >= best)
        return 0;
    const Curve& worth = rules<ArenaRules>().gold;
    const int gold = int(at(worth, rank)) - int(at(worth, best));
    best = rank;
    return gold;
}

ArenaFought dare(Role& role, const ArenaBattle& message)
{
    const int before = enter(role);
    auto& visits = role.get<Visits>();
    // Clears the check whatever comes next, so one check allows one battle at most, and a message
    // with the wrong rank uses it up too.
    const int64_t foe = std::exchange(visits.checked, 0);
    // The ladder may have moved since the check, so the foe must still stand where he was found.
    if (foe == 0 || visits.checkedRank != message.rank || Ladder::standsAt(role.world, message.rank) != foe)
        return {.status = ArenaFought::RanksChanged};
    Role& other = otherOf(role, foe);
    ArenaFought reply{versus(role, Ladder::challenge(role, other), VersusKind::Arena)};
    reply.status = ArenaFought::Fought;
    reply.told = ArenaFought::Told{tellFighters(role, other)};
    // Read after the challenge has swapped the two: from 201 to 150 he has climbed 51, and after a
    // defeat 0.
    reply.told->newRank = Ladder::rankOf(role);
    reply.told->climbed = before - reply.told->newRank;
    reply.told->gold = goldFor(reply.told->newRank, visits.best);
    give(role, {.id = Money::gold, .num = reply.told->gold});
    count(role, Deed::ArenaFight);
    reply.level = role.get<Profile>().level;
    reply.exp = role.get<Profile>().exp;
    return reply;
}

// Amount is 1 or 0. A best of 12 fulfils a mark of 20 but not one of 10, and 0 fulfils none, as he
// has never been there.
const Adds<Reached> highest([](Role& role, Reached& reached) {
    const int best = role.get<Visits>().best;
    if (reached.what == Reached::ArenaRank)
        reached.amount = best > 0 && best <= reached.mark;
});

const Handler listing(list);
const Handler bestOfAll(best);
const Handler checking(check);
const Handler fighting(dare);

}
