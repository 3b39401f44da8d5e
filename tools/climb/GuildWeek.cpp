/*
 * Shows what a player of a given level adds to a week of guild bosses. It plays a journey until he
 * has the level, moves him into the strongest guild, waits for a Monday and clears the record of
 * the bosses. Then he strikes on seven days, with the clock moved on and the world caught up in
 * between, and at the end his damage stands beside that of the other members.
 */
#include "GuildWeek.h"

#include "Journey.h"

#include "engine/Clock.h"
#include "network/messages/union/dungeon.h"
#include "server/game/Habits.h"
#include "server/game/Player.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/union/Bosses.h"
#include "server/game/union/Members.h"

namespace {

using namespace std::chrono_literals;

int64_t strike(Player& player, int boss, const std::vector<TeamSlot>& team)
{
    // A refused strike counts as no damage, so the week goes on.
    const auto struck = player.tryTo(Guild::unionFBfight{.id = boss, .sysId = 1, .fmt = written(team)});
    return struck ? struck->damage : 0;
}

int strongestGuild(Role& role)
{
    // Adds up the power of the members by guild and leaves out people without one. At least one
    // person must be in a guild, as the greatest entry is read without a check.
    std::map<int, int64_t> powers;
    for (const Person& person : people(role))
        if (person.guild)
            powers[person.guild] += person.power;
    return std::ranges::max_element(powers, {}, [](const auto& guild) { return guild.second; })->first;
}

}

void playGuildWeek(int level)
{
    constexpr int s_highest = 15, s_strikes = 3, s_top = 90;
    Journey journey(1, {.income = level < s_top ? 1.0 : 2.0});
    Player& player = *journey.players[0];
    while (player.role().get<Profile>().level < level)
        journey.playDay();
    constexpr int s_longer = 60;  // The best have been there for a while.
    // The level is part of the loop's condition, so below 90 no further day is played.
    for (int day = 0; level >= s_top && day < s_longer; day++)
        journey.playDay();
    World& world = player.role().world;
    const int id = strongestGuild(player.role());
    // Looks the guild up at each use, so no reference is kept across the changes to its members.
    const auto guild = [&]() -> GuildRecord& { return *findGuild(world, id); };
    // The last in the list has to leave until there is room, otherwise he couldn't join.
    while (guild().isFull())
        leave(*world.find(guild().members.back().role));
    join(player.role(), guild());
    guild().level(GUILD_BUILD_TYPE::fuben) = s_highest;
    constexpr int s_monday = 4;  // 1970 began on a Thursday.
    while (Clock::seconds() / 86400 % 7 != s_monday)
        Clock::pass(24h);
    // Cleared only after the wait, so that the week starts with no boss struck.
    bossesOf(world, id) = {};
    std::printf("level %d, power %d, with %d others in the strongest guild\n", level,
        battlePoint(player.role()), int(guild().members.size()) - 1);
    int64_t damage = 0;
    for (int day = 1; day <= 7; day++) {
        // Gives the first boss in the table that is still alive, or null when all are down. It is
        // asked before each strike, so when one falls, the next strike goes to the one after it.
        const auto standing = [&]() -> const GuildBosses::Row* {
            for (const auto& row : table<GuildBosses::Row>())
                if (bossesOf(world, id).stateOf(row, s_highest) == GuildBoss::State::Alive)
                    return &row;
            return nullptr;
        };
        // With all, and then the leading hero alone, who may come again.
        int64_t today = 0;
        auto team = ownTeam(player.role());
        // The team shrinks after the first strike: one with everybody, then two with the first
        // hero alone.
        for (int times = 0; times < s_strikes; times++, team.resize(1))
            if (const auto* boss = standing())
                today += strike(player, boss->id, team);
        damage += today;
        const auto* boss = standing();
        std::printf("  day %d: strikes for %d; %s stands\n", day, int(today),
            boss ? boss->bossname.c_str() : "nobody");
        // The clock stays on the seventh day, so the sums below are read before another day
        // begins.
        if (day < 7) {
            Clock::pass(24h);
            catchUp(world);
        }
    }
    std::map<int64_t, int64_t> all;
    for (const auto& [row, boss] : bossesOf(world, id).struck)
        for (const auto& [role, striker] : boss.strikers)
            all[role] += striker.damage;
    std::vector<int64_t> others;
    for (const auto& [role, done] : all)
        if (role != player.role().id)
            others.push_back(done);
    std::ranges::sort(others, std::greater());
    std::printf("  his week: %d; the others':", int(damage));
    for (const int64_t done : others)
        std::printf(" %d", int(done));
    std::printf("\n");
}
