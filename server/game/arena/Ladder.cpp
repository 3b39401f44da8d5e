/*
 * Keeps the arena's ranks as one vector of role ids whose index plus one is the rank. The world
 * stores it, and it is filled with the made-up players the first time it is found empty. Real
 * players are appended by enter, and after that ranks move only when challenge swaps a winning
 * attacker with a foe above him. A habit lets others make such challenges on their own, and an
 * evening run pays everybody real by the rank he then holds.
 */
#include "server/game/arena/Ladder.h"

#include "server/game/Days.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

#include <cmath>

using namespace std::chrono_literals;

namespace {

struct Ranks {
    static constexpr auto part = "arenaRanks";
    std::vector<int64_t> roles;  // The best first.
    void fields(auto& field) { field("roles", roles); }
};

// Before anybody looks, luck has brought some of them above stronger ones.
std::vector<int64_t> begin(World& world)
{
    std::vector<Person> others = people(world);
    std::erase_if(others, [](const Person& person) { return !person.madeUp; });
    // The factor runs from 90 to 109 and hangs on the id alone, so the same people give the same
    // order: id 3 gets 90 + 21 % 20 = 91.
    std::ranges::stable_sort(others, std::greater(),
        [](const Person& person) { return person.power * (90 + person.id * 7 % 20); });
    std::vector<int64_t> ranks;
    for (const Person& person : others)
        ranks.push_back(person.id);
    return ranks;
}

// Gives the stored vector itself, so changes made through the reference are kept.
std::vector<int64_t>& ranks(World& world)
{
    auto& ranks = world.get<Ranks>().roles;
    if (ranks.empty())
        ranks = begin(world);
    return ranks;
}

void tell(Role& foe, Role& attacker, bool won, bool hasRisen)
{
    if (!won)
        sendMail(foe, Letter::ArenaHeld, {attacker});
    else if (hasRisen)
        sendMail(foe, Letter::ArenaLost, {attacker, Ladder::rankOf(foe)});
    else
        sendMail(foe, Letter::ArenaLostInVain, {attacker});
}

const Habit duels("arenaDuel", {.every = 8h, .trace = 24h * 3}, [](Role& other) {
    const int rank = Ladder::rankOf(other);
    if (rank < 2)
        return;
    // Passing his own rank as the size ends the list with him, and leaving out the last entry
    // below keeps him from drawing himself.
    const std::vector<int> seen = Ladder::seenFrom(rank, rank);  // Above him, and he himself.
    const size_t chosen = size_t(other.world.dice.share() * double(seen.size() - 1));
    Role& foe = otherOf(other, Ladder::standsAt(other.world, seen[chosen]));
    if (mayAttack(foe, "arena"))
        Ladder::challenge(other, foe);
});

void payRanks(World& world)
{
    for (const Person& person : people(world)) {
        if (person.madeUp)
            continue;
        Role& role = *world.find(person.id);
        const int rank = Ladder::rankOf(role);
        // He has never entered the arena, so there is nothing to pay.
        if (rank == 0)
            continue;
        const auto things = Ladder::rewards(rank, role.get<Profile>().level);
        owe(role, Owed::ArenaRank, things, {Days::date(), std::to_string(rank)});
        sendMail(role, Letter::ArenaReward, {Days::date(), rank, things.at(0), things.at(1)});
    }
}
const Ending evening("arena", payRanks, {.onceARun = true});

}

int Ladder::rankOf(Role& role)
{
    const auto& all = ranks(role.world);
    const auto found = std::ranges::find(all, role.id);
    return found == all.end() ? 0 : int(found - all.begin()) + 1;
}

int Ladder::enter(Role& role)
{
    if (rankOf(role) == 0)
        ranks(role.world).push_back(role.id);
    return rankOf(role);
}

int64_t Ladder::standsAt(World& world, int rank)
{
    const auto& all = ranks(world);
    return rank < 1 || rank > int(all.size()) ? 0 : all[size_t(rank - 1)];
}

int Ladder::size(World& world)
{
    return int(ranks(world).size());
}

// With apart 0.25 and above 4, rank 20 has a step of 5 and room for only 19 / 5 = 3 steps up, so
// the list starts at 5 and goes 5, 10, 15, 20 and on. The length is capped as a whole, so whoever
// has few above him sees more below.
std::vector<int> Ladder::seenFrom(int rank, int size)
{
    const auto& now = rules<ArenaRules>();
    const int step = std::max(1, int(rank * now.apart));
    const int first = rank - std::min(now.above, (rank - 1) / step) * step;
    std::vector<int> seen;
    for (int next = first; next <= size && int(seen.size()) <= now.above + now.below; next += step)
        seen.push_back(next);
    return seen;
}

// The attacker must be on the ladder already, because his place is what gets swapped.
Duel Ladder::challenge(Role& attacker, Role& foe)
{
    Duel fought = duel(attacker, foe);
    auto& all = ranks(attacker.world);
    const auto own = std::ranges::find(all, attacker.id), other = std::ranges::find(all, foe.id);
    const bool rises = fought.won && other < own;
    if (rises)
        std::iter_swap(own, other);
    // Comes after the swap, so the letter names the rank the foe has fallen to.
    tell(foe, attacker, fought.won, rises);
    return fought;
}

// Silver stands first and prestige second, and callers read them by that position. The curve's
// value is cut to a whole number before it is multiplied: 12.7 at level 10 gives 120.
std::vector<RewardTriple> Ladder::rewards(int rank, int level)
{
    const auto& now = rules<ArenaRules>();
    return {{ITEM_TYPE::daoju, Money::silver, int(at(now.silver, rank)) * level},
        {ITEM_TYPE::daoju, Money::prestige, int(at(now.prestige, rank))}};
}
