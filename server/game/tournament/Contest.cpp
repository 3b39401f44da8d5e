/*
 * Runs the tournament: a table of points sorted best first, the duels that change it, and the
 * rewards at the end of its week. Reads and awards go through points(), which fills the table at
 * its first use and empties it when another week begins. A contest fights one duel, moves points
 * between the two, sends the foe a letter and updates the lists of enemies. Made-up roles duel
 * through the same contest on a timer, and the week's ending pays real players by rank.
 */
#include "server/game/tournament/Contest.h"

#include "rules/Rules.h"
#include "rules/TournamentRules.h"
#include "server/game/Days.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Schedule.h"
#include "server/game/Times.h"
#include "server/game/fmt/Places.h"

using namespace std::chrono_literals;
using Tournament::Standing;

namespace {

// The list won is indexed by the worth of a duel, and taken is the part of the points won that the
// loser gives up.
struct ContestRules {
    static constexpr auto section = "tournament";
    std::vector<int> won;  // By Worth.
    int lost = 0;
    double taken = 0;
    int othersCount = 1, othersADay = 0;
    int enemies = 0;

    void fields(auto& field)
    {
        field("won", won);
        field("lost", lost);
        field("taken", taken);
        field("others_count", othersCount);
        field("others_a_day", othersADay);
        field("enemies", enemies);
    }
};

struct Points {
    static constexpr auto part = "tournamentPoints";
    bool begun = false;
    CountedRun week;
    // Holds the number of the week that was paid last, so that a week isn't paid twice.
    int64_t paid = 0;  // Which one has been.
    std::vector<Standing> all;  // The best first.

    void fields(auto& field)
    {
        field("begun", begun);
        field("week", week);
        field("paid", paid);
        field("all", all);
    }
};

struct Losses {
    static constexpr auto part = "tournamentEnemies";
    std::vector<int64_t> to;
    void fields(auto& field) { field("to", to); }
};

// Whoever came to as many points first stays in front.
void set(std::vector<Standing>& all, int64_t role, int points)
{
    // Removing the old entry first keeps each role in the table once. Whoever has no points left
    // isn't put back.
    std::erase_if(all, [role](const Standing& standing) { return standing.role == role; });
    if (points > 0)
        all.insert(std::ranges::upper_bound(all, points, std::greater(), &Standing::points), {role, points});
}

// The others have fought before anybody looked.
void begin(World& world, std::vector<Standing>& all, double days)
{
    // With 2 days gone and 10 points a day, a made-up role starts with 10 to 30.
    for (const Person& person : people(world))
        if (person.madeUp && isOpen(person.level, person.vip, OPENCHECK_TYPE::BiWu))
            set(all, person.id, int(days * rules<ContestRules>().othersADay * world.dice.between(0.5, 1.5)));
}

std::vector<Standing>& points(World& world)
{
    // Six and a half days stand in for the time gone when no week is running.
    constexpr double s_day = 24 * 60 * 60, s_week = 6.5;
    auto& points = world.get<Points>();
    const auto week = Schedule::now(world, "tournamentWeek");
    // The renewal has to come before the comparison with paid, which needs the number of the
    // present week.
    const bool isAnother = week && points.week.renew(week->began);
    const bool isOpenAgain = week && points.paid == points.week.number;  // Operators had stopped it.
    // The very first call fills the table, and later weeks start from an empty one.
    if (!std::exchange(points.begun, true))
        begin(world, points.all, week ? week->gone / s_day : s_week);
    else if (isAnother || isOpenAgain)
        points.all.clear();
    // Without this the reopened week would still count as paid, and its ending would give nothing.
    if (isOpenAgain)
        points.paid = 0;
    return points.all;
}

void remember(Role& loser, const Role& winner)
{
    if (loser.isMadeUp())
        return;
    auto& enemies = Tournament::enemies(loser);
    // Erasing before inserting moves a known enemy to the front instead of listing him twice.
    std::erase(enemies, winner.id);
    enemies.insert(enemies.begin(), winner.id);
    // The smaller of the two sizes, since a plain resize would pad a short list with zeros.
    enemies.resize(std::min(enemies.size(), size_t(rules<ContestRules>().enemies)));
}

const Habit duels("tournamentDuel", {.every = 6h, .during = "tournament"}, [](Role& other) {
    if (!isOpen(other, OPENCHECK_TYPE::BiWu))
        return;
    // Throws if no opponent is found, as at() checks the index.
    Role& foe = otherOf(other, opponents(other, 1, 0.8, 1.15).at(0).id);
    if (isOpen(foe, OPENCHECK_TYPE::BiWu) && mayAttack(foe, "tournament"))
        Tournament::contest(other, foe, Tournament::Worth::Fair);
});

const Ending saturday("tournamentWeek", [](World& world) {
    // Takes the stored table directly, because points() could empty it before it is paid.
    auto& points = world.get<Points>();
    // Marks the week as paid and learns in the same step whether it already was.
    if (std::exchange(points.paid, points.week.number) == points.week.number)
        return;  // Nobody has looked since, nor fought.
    for (size_t i = 0; i < points.all.size(); i++) {
        Role& role = *world.find(points.all[i].role);
        // Made-up roles get nothing but keep their ranks: a player behind two of them is paid as
        // third.
        if (role.isMadeUp())
            continue;
        const int rank = int(i) + 1;
        const auto things = TournamentRules::rewards(rank, role.get<Profile>().level);
        owe(role, Owed::TournamentRank, things, {Days::date(), std::to_string(rank)});
        std::vector<MailValue> values{Days::date(), rank};
        values.insert(values.end(), things.begin(), things.end());
        sendMail(role, Letter::DuelReward, values);
    }
});

}

const std::vector<Standing>& Tournament::standings(World& world)
{
    return points(world);
}

// Ranks count from 1, and 0 means not in the table.
int Tournament::rankOf(Role& role)
{
    const auto& all = points(role.world);
    const auto own = std::ranges::find(all, role.id, &Standing::role);
    return own == all.end() ? 0 : int(own - all.begin()) + 1;
}

int Tournament::pointsOf(Role& role)
{
    const int rank = rankOf(role);
    return rank ? standings(role.world)[size_t(rank) - 1].points : 0;
}

// The amount may be negative; a total of zero or less takes the role out of the table.
void Tournament::award(Role& role, int won)
{
    set(points(role.world), role.id, pointsOf(role) + won);
}

Tournament::Contest Tournament::contest(Role& attacker, Role& foe, Worth worth)
{
    const auto& now = rules<ContestRules>();
    Contest fought{duel(attacker, foe)};
    const bool won = fought.duel.won;
    fought.points = won ? now.won.at(size_t(worth)) : now.lost;
    // The factor for made-up attackers goes into the table only. The points reported, and those
    // taken from the foe, are worked out without it.
    award(attacker, fought.points * (attacker.isMadeUp() ? now.othersCount : 1));
    if (won) {
        // Whoever has fought this week keeps a last point, and with it his rank.
        const int taken = std::clamp(pointsOf(foe) - 1, 0, int(fought.points * now.taken));
        // If 10 points were won and half are taken, a foe with 5 loses 4 and keeps 1. A foe
        // without points loses nothing, as the clamp stops at 0.
        award(foe, -taken);
        if (taken)
            sendMail(foe, Letter::DuelLost, {attacker, taken});
        else
            sendMail(foe, Letter::DuelLostInVain, {attacker});
        // Beating an enemy settles the score: he leaves the attacker's list, and the attacker goes
        // onto his.
        std::erase(enemies(attacker), foe.id);
        remember(foe, attacker);
    } else {
        sendMail(foe, Letter::DuelHeld, {attacker});
        remember(attacker, foe);
    }
    return fought;
}

std::vector<int64_t>& Tournament::enemies(Role& role)
{
    return role.get<Losses>().to;
}
