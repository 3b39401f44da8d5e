/*
 * Plays simulated fights and prints two reports on how they end. The first lists what opens at a
 * level, each with a function that plays one try. For each it counts how often teams of that level
 * and of five levels more win, and it searches for the power that wins half the tries. The second
 * sends 24 players through a Journey day by day, lets them try prizes and the tower besides, and
 * prints their longest waits and the stages that held them.
 */
#include "Report.h"

#include "Floors.h"
#include "Journey.h"
#include "Teams.h"

#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_npc_npc.h"
#include "rules/Enemies.h"
#include "rules/Strength.h"
#include "server/game/Player.h"

#include <mutex>

namespace {

constexpr int s_tower = 26;  // The level at which it opens.

struct Opening {
    std::string name;
    double level = 1;
    int recommended = 0;  // Power; 0: none.
    std::function<bool(const Fighters&, Dice&)> isWonBy;
};

std::vector<Opening> openings()
{
    std::vector<Opening> all;
    for (const auto& field : table<data_field_field>()) {
        const auto stage = [](int id) { return table<data_battle_battle>()[id].npc1; };
        // The higher of both levels counts: a field of level 20 whose last line-up has level 23 is
        // tried with teams of level 23.
        for (const auto& [lineUp, what] :
            {std::pair(stage(field.arr_battle.front()), " 1"), {stage(field.arr_battle.back()), " 头领"}})
            all.push_back(
                {field.name + what, std::max<double>(field.level, table<data_npc_npc>()[lineUp].level), 0,
                    [lineUp](const Fighters& own, Dice& dice) {
                        return tryStage(own, enemies(lineUp, 1), dice).won;
                    }});
    }
    for (const Prize& prize : prizes())
        all.push_back(
            {prize.name, double(prize.level), prize.power, [prize](const Fighters& own, Dice& dice) {
                 std::vector<Fighters> waves;
                 for (const int lineUp : prize.lineUps)
                     waves.push_back(enemies(lineUp));
                 return tryDungeon(own, waves, dice).won;
             }});
    constexpr int s_floors = 15;
    for (int floor = 1; floor <= s_floors; floor++)
        all.push_back({"论剑 " + std::to_string(floor), s_tower, 0,
            [floor](const Fighters& own, Dice& dice) { return climbedBy(own, dice) >= floor; }});
    return all;
}

// With which half of the tries are won.
int64_t powerNeeded(const Opening& opening, const Teams& teams, Dice& dice)
{
    constexpr int s_tries = 40;
    const auto& all = teams.byPower();
    double low = double(all.front().first), high = double(all.back().first);
    // Halves the range by ratio, not by difference: between 1000 and 100000 the first guess is
    // 10000. Nine steps leave the 512th root of that ratio, here less than 1 per cent. The lowest
    // power must be above zero for this.
    for (int step = 0; step < 9; step++) {
        const double power = std::sqrt(low * high);
        int won = 0;
        for (int i = 0; i < s_tries; i++)
            won += opening.isWonBy(teams.with(power, dice), dice);
        (2 * won > s_tries ? high : low) = power;
    }
    // If every guess was won, this is still the weakest team's power; if none was, it comes close
    // to the strongest's.
    return int64_t(low);
}

}

void showArrivals()
{
    constexpr int s_later = 5, s_tries = 100;
    const Teams teams;
    const std::vector<Opening> all = openings();
    std::vector<std::string> lines(all.size());
    onAllCores(int(all.size()), [&](int i) {
        const Opening& opening = all[size_t(i)];
        // Seeded by the row and not shared, so a row comes out the same whichever core takes it.
        // More tries below would also change the dice that powerNeeded() gets.
        Dice dice{uint32_t(i)};
        std::array<int, 2> won{};
        for (int later = 0; later < 2; later++)
            for (int k = 0; k < s_tries; k++)
                won[size_t(later)] += opening.isWonBy(teams.at(opening.level + later * s_later, dice), dice);
        char line[200];
        std::snprintf(line, sizeof line, "%4.1f  %3d %%  %3d %%  %7d  %7d  %s", opening.level, won[0], won[1],
            opening.recommended, int(powerNeeded(opening, teams, dice)), opening.name.c_str());
        lines[size_t(i)] = line;
    });
    std::printf("level  won  5 later  recommended and needed power\n");
    for (const std::string& line : lines)
        std::puts(line.c_str());
}

namespace {

struct Waits {
    int now = 0;
    std::array<std::pair<int, int>, 2> longest{};  // Up to level 70, and after it; with the level.
    // A run that crosses level 70 is not cut: three days at 69 and two more at 70 leave {3, 69} in
    // the first and {5, 70} in the second. From level 90 on the days still count but set no
    // record.
    void pass(bool isOver, int level)
    {
        constexpr int s_late = 70, s_last = 90;
        now = isOver ? 0 : now + 1;
        auto& most = longest[level >= s_late];
        if (level < s_last && now > most.first)
            most = {now, level};
    }
};

struct Held {  // By a stage that was open, since the first defeat there.
    int stage = 0, since = 0;
    std::map<int, int> days;
};

// What is won for the first time besides stages and stars; he tries each once a day.
class Firsts {
public:
    bool winsAny(Player& player, Dice& dice)
    {
        const int level = player.role().get<Profile>().level;
        const auto& met = player.role().get<Album>().heroes;
        const Fighters own = player.team();
        const size_t before = m_left.size();
        bool hasLostElite = false;
        // False keeps a prize for another day. One with an "after" needs the campaign to be past
        // that stage, and once such a prize is lost the others of its sort wait for the next call.
        // The album must be sorted for the binary search.
        std::erase_if(m_left, [&](const Prize& prize) {
            if (level < prize.level || (prize.after && (hasLostElite || player.furthest() <= prize.after))
                || (prize.hero && !std::ranges::binary_search(met, prize.hero)))
                return false;
            std::vector<Fighters> waves;
            for (const int lineUp : prize.lineUps)
                waves.push_back(enemies(lineUp));
            const bool isWon = tryDungeon(own, waves, dice).won;
            hasLostElite = hasLostElite || (prize.after && !isWon);
            return isWon;
        });
        const int floors = level < s_tower ? 0 : climbedBy(own, dice);
        const bool isHigher = floors > m_floors;
        m_floors = std::max(m_floors, floors);
        return isHigher || m_left.size() < before;
    }

private:
    std::vector<Prize> m_left = prizes();
    int m_floors = 0;
};

void follow(const char* name, const Player::Way& way, int days)
{
    constexpr int s_players = 24;
    Journey journey(s_players, way);
    std::vector<Waits> anything(s_players);
    std::vector<Held> held(s_players);
    std::vector<Firsts> firsts(s_players);
    Dice dice{1};
    // The index is taken by value because it ends with the loop; each function changes only its
    // own player's entry.
    for (size_t i = 0; i < s_players; i++)
        journey.players[i]->fought
            = [&, i](const data_battle_battle& stage, int grade, const BattleRecord& record) {
                  if (grade > 1)
                      return;
                  // The first fight at a stage starts the clock: fought on day 12 and won on day
                  // 15 gives 3. A win on the next day gives 1 and is not noted.
                  if (held[i].stage != stage.id)
                      held[i].stage = stage.id, held[i].since = journey.day();
                  if (record.isWon() && journey.day() - held[i].since > 1)
                      held[i].days[stage.id] = journey.day() - held[i].since;
              };
    std::printf("%s\n", name);
    while (journey.day() < days) {
        journey.playDay();
        for (size_t i = 0; i < s_players; i++) {
            const auto& today = journey.players[i]->today();
            const bool isAway = journey.day() >= way.leaves && journey.day() < way.returns;
            // Worked out ahead of pass(), since inside its condition || would skip the prizes and
            // the tower on days when a stage was won.
            const bool hasOther
                = !way.campaignAlone && !isAway && firsts[i].winsAny(*journey.players[i], dice);
            anything[i].pass(today.stages + today.stars > 0 || hasOther || isAway,
                journey.players[i]->role().get<Profile>().level);
        }
        Player& player = *journey.players[0];
        if (journey.day() == 1 || journey.day() == 7 || journey.day() % 30 == 0)
            std::printf("  day %3d: level %2d, stage %d, power %7d\n", journey.day(),
                player.role().get<Profile>().level, player.furthest(), int(powerOf(player.team())));
    }
    std::printf("  days without anything new won, at most: up to level 70");
    for (const int late : {0, 1}) {
        if (late)
            std::printf("; up to 90");
        for (const Waits& one : anything)
            if (const auto [time, level] = one.longest[size_t(late)]; time > 3)
                std::printf(" %d (at %d)", time, level);
            else
                std::printf(" %d", time);
    }
    std::printf("\n  held longer than a day by:");
    for (const Held& one : held)
        for (const auto& [stage, time] : one.days)
            std::printf(" %d (%d)", stage, time);
    std::printf("\n");
}

}

// Each call builds new players and new dice, so nothing carries over from one way to the next.
void showWays(int days)
{
    follow("a typical player", {}, days);
    follow("half the income", {.income = 0.5}, days);
    follow("twice the income", {.income = 2}, days);
    follow("one visit a day, campaign and signing in alone", {.visits = 1, .campaignAlone = true}, days);
    follow("always the weakest heroes", {.weakest = true}, days);
    follow("two weeks away", {.leaves = 20, .returns = 34}, days);
}
