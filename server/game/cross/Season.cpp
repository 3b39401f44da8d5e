/*
 * Keeps the weekly season of the war between servers: the standings by points, what a contest does
 * to them, and the rewards when the selection ends. Players' requests reach the season through
 * current(), which closes the old one and begins the next once the calendar has moved on, so a
 * season starts with the first look at it. contest() fights, then moves points by award(), which
 * keeps the list sorted, and ranks are places in that list. A habit lets made-up players attack
 * and an ending pays on time; the paid flag keeps current() and the ending from both paying.
 */
#include "server/game/cross/Season.h"

#include "data/data_kuafu_jiangli_kuafu_jiangli.h"
#include "engine/Clock.h"
#include "rules/LevelRewards.h"
#include "rules/WarCalendar.h"
#include "rules/WarRules.h"
#include "server/Handler.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/cross/Finals.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

using namespace std::chrono_literals;
using War::Standing;

namespace {

// standings holds a role once and falls by points; set() searches it on that assumption. A number
// of 0 means that no season has begun yet.
struct Season {
    static constexpr auto part = "warSeason";
    int64_t began = 0;
    int number = 0;
    bool paid = false;  // For the selection.
    std::vector<Standing> standings;  // The best first.

    void fields(auto& field)
    {
        field("began", began);
        field("number", number);
        field("paid", paid);
        field("standings", standings);
    }
};

struct Defence {
    static constexpr auto part = "warDefence";
    std::vector<cross::getTeam::Place> team;
    void fields(auto& field) { field("team", team); }
};

// Whom the saved team names can't be sold, fed or melted.
void keepDefenders(Role& role)
{
    auto& heroes = role.get<Heroes>().all;
    // All marks go first, so that heroes who have left the team are free again. Places whose hero
    // is gone are passed over.
    for (auto& [id, hero] : heroes)
        hero.battle.clear();
    for (const auto& place : role.get<Defence>().team)
        if (const auto hero = heroes.find(place.hero); hero != heroes.end())
            hero->second.battle = {place.pos};
}

constexpr double s_day = 24 * 60 * 60;

const login::GameServer& described(const World& world, int server)
{
    const auto found = std::ranges::find(world.settings.servers, server, &login::GameServer::idx);
    if (found == world.settings.servers.end())
        refuse(Error::NotOpen);
    return *found;
}

// Whoever came to as many points first stays in front.
void set(std::vector<Standing>& all, Standing changed)
{
    // The old entry goes first, so that a role stands here once; roles are told apart by id alone.
    // With 30, 20, 20, 10 in the list, a new 20 goes in behind both others, at index 3.
    std::erase_if(all, [&](const Standing& standing) { return standing.role == changed.role; });
    all.insert(std::ranges::upper_bound(all, changed.points, std::greater(), &Standing::points), changed);
}

// The others of all servers have fought before anybody looked.
std::vector<Standing> begin(World& world, double days)
{
    const auto& rules = ::rules<WarRules>();
    std::vector<Standing> all;
    for (const int server : War::servers(world)) {
        std::vector<Person> others = people(world.server(server));
        std::erase_if(others, [](const Person& person) {
            return !person.madeUp || !isOpen(person.level, person.vip, OPENCHECK_TYPE::KuaFuZhan);
        });
        for (size_t i = 0; i < others.size(); i++) {
            // Falls from 1.5 for the first to just above 0.5: four others get 1.5, 1.25, 1.0 and
            // 0.75. Over 2 days at 10 a day the first wins 2 * 10 * 1.5 = 30, times the dice.
            const double strength = 1.5 - double(i) / double(others.size());
            const double won = days * rules.othersADay * strength * world.dice.between(0.6, 1.4);
            all.push_back({server, others[i].id, WarRules::setting(WarRules::FirstPoints) + int(won)});
        }
    }
    std::ranges::stable_sort(all, std::greater(), &Standing::points);
    return all;
}

std::vector<RewardTriple> rewards(int rank)
{
    constexpr int s_selection = 1;
    // The first row that fits counts. A max of 0 leaves the range open: min 101 with max 0 covers
    // rank 101 and all behind it.
    for (const auto& row : table<data_kuafu_jiangli_kuafu_jiangli>())
        if (row.rewardtype == s_selection && rank >= row.min && (rank <= row.max || row.max == 0))
            return rewardsOf(row.type, row.itemid, row.num);
    return {};
}

void close(World& world, Season& season)
{
    // Marked before anything is paid, so that a later call, from current() or from the ending,
    // returns here.
    if (std::exchange(season.paid, true))
        return;
    for (size_t i = 0; i < season.standings.size(); i++) {
        Role& role = War::roleOf(world, season.standings[i]);
        if (role.isMadeUp())
            continue;
        // Made-up players get nothing but keep their ranks: a player behind three of them is
        // fourth.
        const int rank = int(i) + 1;
        const auto things = rewards(rank);
        owe(role, Owed::WarSelection, things, {std::to_string(rank)});
        if (things.size() == 2)
            sendMail(role, Letter::WarSelection, {rank, things[0], things[1]});
    }
}

constexpr int64_t s_week = 7 * int64_t(s_day);

// Messages come at the server's own time, so what begins later was begun while its clock stood ahead. It ends
// like last week's: else there would be no other war until then.
template <class T> void endIfAhead(World& world)
{
    // With began a week before the present season, current() closes this one and starts the next,
    // its number going up by one.
    if (auto& began = War::shared<T>(world).began; began > Clock::seconds())
        began = WarCalendar::beginOfSeason(Clock::seconds()) - s_week;
}

Season& current(World& world)
{
    Season& season = War::ofSeason<Season>(world);
    const int64_t began = WarCalendar::beginOfSeason(Clock::seconds());
    if (began <= season.began)  // A server that catches up looks back.
        return season;
    // Must come before the assignment below, which throws away the standings that are to be paid.
    close(world, season);
    // Half a week is added to round to the nearest: a week short of an hour has 601,200 seconds,
    // and (601,200 + 302,400) / 604,800 gives 1 instead of 0. Weeks in which nobody looked count
    // too.
    const int64_t weeks = season.number ? (began - season.began + s_week / 2) / s_week : 1;
    const int64_t end = WarCalendar::endOf(WarStage::Selection, began);
    // A season first looked at after its selection counts as paid from the start, and its others
    // get points only for the days up to that end.
    season = {.began = began,
        .number = season.number + int(weeks),
        .paid = Clock::seconds() >= end,  // Nobody here has fought in it.
        .standings = begin(world, double(std::min<int64_t>(Clock::seconds(), end) - began) / s_day)};
    return season;
}

const Standing* find(const Season& season, const Role& role)
{
    // The pointer leads into the vector, so it holds only until set() or a new season changes the
    // list.
    const auto found = std::ranges::find(season.standings, role.id, &Standing::role);
    return found == season.standings.end() ? nullptr : &*found;
}

void award(Role& role, int points)
{
    // Points don't fall below 0: 20 with a loss of 30 leave 0. Who isn't in the standings counts
    // from 0 and is entered.
    auto& standings = current(role.world).standings;
    set(standings, {role.world.idx, role.id, std::max(0, War::pointsOf(role) + points)});
}

void remember(Role& foe, const Role& attacker, bool won)
{
    if (foe.isMadeUp())
        return;
    auto& attacks = War::attacksOn(foe);
    (won ? attacks.lost : attacks.held)++;
    // Made from both totals, the id keeps rising within a season although the list, the latest
    // first, is cut to its limit.
    const int64_t id = attacks.held + attacks.lost;
    attacks.all.insert(attacks.all.begin(), {id, attacker.world.idx, attacker.id});
    attacks.all.resize(std::min(attacks.all.size(), size_t(WarRules::setting(WarRules::Attacks))));
}

// One of all servers' others attacks somebody who stands near him, in place of the one whose turn it is here.
const Habit attacks("warAttack", {.every = 6h, .during = "warSelection", .trace = 24h * 2}, [](Role& other) {
    World& world = other.world;
    // Read without current(), which would begin a season and fill it from the other servers.
    const Season& season = War::ofSeason<Season>(world);
    const auto& all = season.standings;
    if (season.began != WarCalendar::beginOfSeason(Clock::seconds()) || WarCalendar::isPause(Clock::seconds())
        || all.empty())
        return;  // As long as nobody has looked, nobody needs the other servers.
    const int reach = rules<WarRules>().reach;
    const int own = world.dice.below(int(all.size()));
    // Up to reach places to either side, held inside the list: from 2 with reach 5, a roll of 1
    // gives 2 - 5 + 1 = -2, so 0. If that is himself, or the attacker drawn is a real player, this
    // turn passes without a fight.
    const int foe = std::clamp(own - reach + world.dice.below(2 * reach + 1), 0, int(all.size()) - 1);
    Role& attacker = War::roleOf(world, all[size_t(own)]);
    Role& attacked = War::roleOf(world, all[size_t(foe)]);
    if (own != foe && attacker.isMadeUp() && mayAttack(attacked, "war"))
        War::contest(attacker, {}, attacked);
});

const Ending friday("warSelection", [](World& world) {
    Season& season = War::ofSeason<Season>(world);
    const int64_t now = Clock::seconds();
    const bool isOver = now >= WarCalendar::endOf(WarStage::Selection, season.began);  // Operators or not.
    // A season of an earlier week is left to current(), which closes it before it begins the next.
    if (isOver && season.began == WarCalendar::beginOfSeason(now))  // Else nobody has looked, nor fought.
        close(world, season);
});

}

WarStage War::stage(const World& world)
{
    // No entry leaves the war to the calendar; only an entry of 0 closes it.
    const auto told = world.settings.open.find("war");
    return told != world.settings.open.end() && !told->second ? WarStage::Closed
                                                              : WarCalendar::stageAt(Clock::seconds());
}

int War::season(World& world)
{
    return current(world).number;
}

std::vector<int> War::servers(const World& world)
{
    std::vector<int> linked;
    for (const auto& server : world.settings.servers)
        if (server.zoneId == zone(world))
            linked.push_back(server.idx);
    return linked;
}

int War::zone(const World& world)
{
    return described(world, world.idx).zoneId;
}

std::string War::serverName(const World& world, int server)
{
    return described(world, server).name;
}

void War::enter(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::KuaFuZhan);
    if (stage(role.world) == WarStage::Closed)
        refuse(IsOver);
    // Both come before current(), which would keep a season that lies ahead.
    endIfAhead<Season>(role.world);
    endIfAhead<Finals>(role.world);
    if (auto& season = current(role.world); !find(season, role))
        set(season.standings, {role.world.idx, role.id, WarRules::setting(WarRules::FirstPoints)});
    keepDefenders(role);
}

void War::enter(Role& role, WarStage needed)
{
    enter(role);
    if (stage(role.world) != needed)
        refuse(IsOver);
}

const std::vector<Standing>& War::standings(World& world)
{
    return current(world).standings;
}

int War::rankOf(Role& role)
{
    const Season& season = current(role.world);
    const Standing* own = find(season, role);
    return own ? int(own - season.standings.data()) + 1 : 0;
}

int War::pointsOf(Role& role)
{
    const Standing* own = find(current(role.world), role);
    return own ? own->points : 0;
}

Role& War::roleOf(World& world, const Standing& standing)
{
    Role* role = world.server(standing.server).find(standing.role);
    if (!role)
        refuse(Error::BadMessage);
    return *role;
}

cross::Player War::tell(Role& viewer, Role& other)
{
    const Person person = personOf(other);
    return {.account = person.accountFor(viewer),
        .server = other.world.idx,
        .serverName = serverName(viewer.world, other.world.idx),
        .name = person.name,
        .level = person.level,
        .points = pointsOf(other),
        .rank = rankOf(other),
        .guild = guildName(other.world, person.guild),
        .power = person.power,
        .team = cross::writtenList(shownHeroes(other))};
}

std::vector<TeamSlot> War::defenders(Role& role)
{
    std::vector<TeamSlot> team;
    for (const auto& place : role.get<Defence>().team)
        if (owns<Heroes>(role, place.hero))
            team.push_back({place.hero, place.pos});
    // The everyday team steps in only if no saved hero is left: of three saved with one gone, two
    // defend.
    if (team.empty())
        for (const Team::Place& place : role.get<Team>().places)
            if (place.hero)
                team.push_back({place.hero, place.board});
    return team;
}

void War::defendBy(Role& role, const std::vector<TeamSlot>& team)
{
    auto& chosen = role.get<Defence>().team;
    chosen.clear();
    for (const TeamSlot& slot : team)
        chosen.push_back({slot.hero, slot.pos});
    keepDefenders(role);
}

LineUp War::defence(Role& role)
{
    return teamOf(role, defenders(role));
}

std::vector<TeamSlot> War::sentTeam(Role& role, std::string_view fmt)
{
    constexpr int s_nobody = 2900097;
    auto team = readTeam(fmt);
    if (!team)
        refuse(Error::BadMessage);
    // Heroes who aren't his or are too low drop out silently; the message is refused only if none
    // remain. owns() is asked first, so that own() and grown() see only heroes he has.
    std::erase_if(*team, [&](const TeamSlot& slot) {
        return !owns<Heroes>(role, slot.hero)
            || grown(role, own<Heroes>(role, slot.hero)).level < rules<WarRules>().heroLevel;
    });
    if (team->empty())
        refuse(s_nobody);
    return *team;
}

War::Contest War::contest(Role& attacker, const LineUp& attacking, Role& foe)
{
    const auto& now = rules<WarRules>();
    Contest fought;
    if (attacker.isMadeUp())
        fought.duel
            = foe.isMadeUp() ? duel(attacker, foe) : duel(attacker, lineUp(attacker), foe, defence(foe));
    else
        fought.duel = duel(attacker, attacking, foe, defence(foe));
    const bool won = fought.duel.won;
    // Taken from the points before either award. With apart 50, a foe 100 points ahead gives 2: a
    // win brings won + 2, a loss costs lost - 2, both held between least and most. Against a
    // weaker foe it turns round.
    const int above = (pointsOf(foe) - pointsOf(attacker)) / now.apart;
    const int points = std::clamp((won ? now.won + above : now.lost - above), now.least, now.most);
    fought.points = won ? points : -points;
    // A made-up attacker's contest counts othersCount times for himself. The foe's share comes
    // from the single one, with the sign turned and cut to whole points.
    award(attacker, fought.points * (attacker.isMadeUp() ? now.othersCount : 1));
    award(foe, -int(fought.points * now.taken));
    remember(foe, attacker, won);
    return fought;
}

War::Attacks& War::attacksOn(Role& role)
{
    auto& attacks = role.get<Attacks>();
    // A record of another season gives way to an empty one, so counts and ids start over.
    if (const int now = season(role.world); attacks.season != now)
        attacks = {.season = now};
    return attacks;
}
