/*
 * Keeps the life of each guild's dungeon bosses and what every striker has done to them in the
 * week. A player's blow is fought out in strike, while a daily habit reckons one from power alone;
 * both end in wound, which takes the life and keeps the tally. At the end of the week the
 * unclaimed rewards of slain bosses are settled, the dungeons are cleared and the damage is paid.
 * A boss has an entry only once he has been struck, and without one he counts as unhurt.
 */
#include "server/game/union/Bosses.h"

#include "data/Kinds.h"
#include "data/data_battle_battle.h"
#include "data/data_card_card.h"
#include "data/data_npc_npc.h"
#include "data/data_union_fubenjiangli_union_fubenjiangli.h"
#include "engine/Clock.h"
#include "rules/Enemies.h"
#include "rules/FightScenes.h"
#include "rules/LevelRewards.h"
#include "rules/Rules.h"
#include "rules/Strength.h"
#include "server/Dice.h"
#include "server/game/Habits.h"
#include "server/game/Latest.h"
#include "server/game/Mails.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/fight/Fight.h"

#include <cmath>

namespace {

using namespace std::chrono_literals;
using Row = GuildBosses::Row;

struct Dungeons {
    static constexpr auto part = "guildDungeons";
    std::map<int, GuildBosses> of;  // By guild.
    void fields(auto& field) { field("of", of); }
};

struct DungeonTerms {
    static constexpr auto section = "guild_dungeon";
    int heroLevel = 0;
    double soft = 1;
    void fields(auto& field)
    {
        field("hero_level", heroLevel);
        field("soft", soft);
    }
};

// The boss enters with the life he has left, not his full one. A soft above 1 makes both
// reductions negative, so he takes more damage: 1.5 gives -5000, which is minus 50 per cent, and 1
// changes nothing.
Fighter bossWith(int64_t life, int card)
{
    constexpr int s_middle = 2;
    enum { PhysicalReduction = 55, MagicReduction };  // In hundredths of a per cent.
    Fighter boss = enemyOf(card, s_middle);
    boss.isBoss = true;
    boss.scale = 1.5;
    boss.life = life;
    for (const int reduction : {PhysicalReduction, MagicReduction})
        boss.attributes[reduction] = -std::lround(10000 * (rules<DungeonTerms>().soft - 1));
    return boss;
}

int fullLife(const Row& row)
{
    return ResMgr::getCardData(row.card).base[0];
}

// The damage must not exceed the life that is left; both callers see to that.
void wound(Role& role, const Row& row, int64_t damage)
{
    constexpr size_t s_told = 30;
    GuildBosses& bosses = bossesOf(role.world, guildOf(role).id);
    // Has to be read before the entry is made below. A new Boss starts with a life of 0, and
    // lifeOf would then take an unhurt one for slain.
    const int64_t life = bosses.lifeOf(row);
    GuildBosses::Boss& boss = bosses.struck[row.id];
    boss.life = life - damage;
    GuildBosses::Striker& striker = boss.strikers[role.id];
    if (striker.strikes++ == 0)
        striker.since = Clock::seconds();
    striker.damage += damage;
    addLatest(boss.hits, GuildBosses::Hit{role.id, damage}, s_told);
    if (boss.life <= 0)
        note(role, GuildNews::BossSlain, {row.bossname});
}

void pay(Role& role, int64_t damage)
{
    // Pays the first tier that the damage reaches and stops, so the table has to run from the
    // highest down. With tiers of 1000 and 500, a damage of 700 passes over the first and gets the
    // second. Below the lowest there is nothing.
    for (const auto& tier : table<data_union_fubenjiangli_union_fubenjiangli>()) {
        if (damage < tier.damage)
            continue;
        const auto rewards = rewardsOf(tier.type, tier.itemid, tier.num);
        owe(role, Owed::GuildDungeon, rewards, {std::to_string(damage)});
        // The letter names two rewards, and at() throws if a tier brings fewer.
        return sendMail(role, Letter::GuildDungeonReward, {damage, rewards.at(0), rewards.at(1)});
    }
}

// The reward of a slain boss that nobody has claimed waits in the reward centre.
void settle(World& world, const Row& row, GuildBosses::Boss& boss)
{
    if (boss.life > 0)
        return;
    for (auto& [id, striker] : boss.strikers)
        if (Role& role = *world.find(id); !isRewarded(role, row)) {
            owe(role, Owed::Event, rewardsOf(row),
                {"帮派副本的" + row.bossname + "已被击败，这份奖励还没有领："});
            // Seen by isRewarded, which looks through all guilds. Whoever struck the same boss in
            // two guilds this week is therefore given his reward only once.
            striker.rewarded = true;
        }
}

// Also whoever has left his guild since.
const Ending week("guildDungeon", [](World& world) {
    auto& dungeons = world.get<Dungeons>().of;
    // Added up over all guilds before anything is paid, so 300 in one and 400 in another count as
    // 700 for the tier.
    std::map<int64_t, int64_t> damage;
    for (auto& [guild, bosses] : dungeons)
        for (auto& [id, boss] : bosses.struck) {
            settle(world, table<Row>()[id], boss);
            for (const auto& [role, striker] : boss.strikers)
                damage[role] += striker.damage;
        }
    // Only after the settling, which still needs the marks of who has been rewarded.
    dungeons.clear();
    for (const auto& [id, done] : damage)
        if (Role& role = *world.find(id); !role.isMadeUp())
            pay(role, done);
});

// Of the others, those who have come as far in the world as he stands. Nobody watches, so their power
// decides: against weak bosses all of it counts, against one of their own level half.
double strikeOf(const Person& person, const Row& boss)
{
    const double his = table<data_npc_npc>()[table<data_battle_battle>()[boss.battle].npc1].level;
    // Whoever goes on is at least of the boss's level, so the share below stays between 0.55 and
    // 1.15.
    if (person.level < std::max<double>(rules<DungeonTerms>().heroLevel, his))
        return 0;
    // For example, level 80 against a boss of 40 gives 1.15 - 0.3 = 0.85, so with a soft of 1 a
    // power of 10000 strikes for 8500.
    return rules<DungeonTerms>().soft * (1.15 - 0.6 * his / person.level) * double(person.power);
}

// Used for the daily blow and for the forecast in deepen, which would drift apart with two
// numbers.
constexpr double s_comes = 0.7;  // On how many days.

const Habit strikes("guildDungeon", {.every = 24h}, [](Role& other) {
    GuildRecord* guild = findGuild(other);
    if (!guild || !other.world.dice.happens(s_comes))
        return;
    const GuildBosses& bosses = bossesOf(other.world, guild->id);
    // The first in the order of the table who is alive; with none the day passes without a blow.
    const auto boss = std::ranges::find_if(table<Row>(), [&](const Row& row) {
        return bosses.stateOf(row, guild->level(GUILD_BUILD_TYPE::fuben)) == GuildBoss::State::Alive;
    });
    if (boss == table<Row>().end())
        return;
    // The luck averages 1, as deepen expects. The blow is cut to the life left, so nobody is
    // credited with more than he took.
    if (const double strike = strikeOf(personOf(other), *boss) * other.world.dice.between(0.85, 1.15);
        strike > 0)
        wound(other, *boss, std::min(bosses.lifeOf(*boss), int64_t(strike)));
});

}

// Makes an empty dungeon for a guild that has none, which means all its bosses are unhurt. The
// reference is good until the week's end clears them.
GuildBosses& bossesOf(World& world, int guild)
{
    return world.get<Dungeons>().of[guild];
}

bool isRewarded(Role& role, const Row& row)
{
    return std::ranges::any_of(role.world.get<Dungeons>().of,
        [&](const auto& dungeon) { return dungeon.second.strikerOf(row, role.id).rewarded; });
}

// Raises the dungeon to the level its members can fight through in a week, going by the same
// strength and attendance as the daily habit.
void deepen(GuildRecord& guild, const std::vector<const Person*>& members)
{
    double days = 0;
    int level = 0;
    for (const Row& row : table<Row>()) {
        double damage = 0;  // A day.
        for (const Person* member : members)
            damage += s_comes * strikeOf(*member, row);
        // Looks at the days before this boss, so one begun within the week still counts. At 3 days
        // each, the bosses begun on days 0, 3 and 6 are taken and the fourth is not. Without
        // damage the division below would fail.
        if (days >= 7 || damage <= 0)
            break;
        days += fullLife(row) / damage;
        level = row.limitlevel;
    }
    int &dungeon = guild.level(GUILD_BUILD_TYPE::fuben), &hall = guild.level(GUILD_BUILD_TYPE::dadian);
    // Levels are only ever raised, and the hall is never left below the dungeon.
    dungeon = std::max(dungeon, level);
    hall = std::max(hall, dungeon);
}

int64_t GuildBosses::lifeOf(const Row& row) const
{
    const auto boss = struck.find(row.id);
    return boss == struck.end() ? fullLife(row) : boss->second.life;
}

// Slain comes before the other questions, so a dead boss stays so whatever the dungeon's level. A
// prefield of 0 means that nobody stands before him; otherwise that one has to be dead.
GuildBoss::State GuildBosses::stateOf(const Row& row, int dungeonLevel) const
{
    if (lifeOf(row) <= 0)
        return GuildBoss::State::Slain;
    const bool isFirst = row.prefield == 0 || lifeOf(table<Row>()[row.prefield]) <= 0;
    return isFirst && dungeonLevel >= row.limitlevel ? GuildBoss::State::Alive : GuildBoss::State::Closed;
}

// Gives a copy, and an empty one for who hasn't struck, without making an entry.
GuildBosses::Striker GuildBosses::strikerOf(const Row& row, int64_t role) const
{
    const auto boss = struck.find(row.id);
    if (boss == struck.end())
        return {};
    const auto striker = boss->second.strikers.find(role);
    return striker == boss->second.strikers.end() ? Striker() : striker->second;
}

// Slain bosses count too, and it is never less than 1.
int GuildBosses::chapter(int dungeonLevel) const
{
    int furthest = 1;
    for (const Row& row : table<Row>())
        if (stateOf(row, dungeonLevel) != GuildBoss::State::Closed)
            furthest = std::max(furthest, row.chapter);
    return furthest;
}

// A win takes exactly the life that was left, a defeat at most all but 1. With 1000 left and
// wounds of 1200 in a lost fight, because he healed, the damage is 999 and he lives on with 1.
// That the boss is alive and open has to be checked before.
Struck strike(Role& role, const Row& row, const LineUp& team)
{
    const int64_t life = bossesOf(role.world, guildOf(role).id).lifeOf(row);
    std::vector<Fighter> own = fighters(team);
    Dice falls(role.world.dice.seed());
    Struck struck{fight(own, {bossWith(life, row.card)}, SHORT_FIGHT_ROUNDS, falls)};
    // Whoever still stands lives, whatever his wounds add up to: some heal.
    struck.damage
        = struck.record.isWon() ? life : std::min(life - 1, BattleScript::damageToFoes(struck.record));
    wound(role, row, struck.damage);
    return struck;
}
