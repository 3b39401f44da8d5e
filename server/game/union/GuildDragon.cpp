/*
 * Runs the fight that belongs to a guild's dragon visit. The Gathering says when the last visit
 * began; fight() compares this with the stored fight, closes the old one and opens a new one when
 * they differ. The other questions go through fight(), so asking is what brings the strikes of the
 * members up to date. A deadline does the same for fights still unpaid, so that rewards don't wait
 * for somebody to look.
 */
#include "server/game/union/GuildDragon.h"

#include "engine/Clock.h"
#include "network/messages/union/welfare.h"
#include "rules/BossRules.h"
#include "rules/Rules.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/News.h"
#include "server/game/Owed.h"

namespace {

const Gathering s_visits(AutoStart::Dragon, "dragon", GuildNews::DragonComes,
    {.building = GUILD_BUILD_TYPE::qinglong, .tooLow = 2900045, .tooPoor = 2900035});

struct Growth {
    static constexpr auto section = "guild_dragon";
    int levels = 0;
    void fields(auto& field) { field("levels", levels); }
};

struct Dragons {
    static constexpr auto part = "guildDragons";
    std::map<int, BossFight> fights;  // By guild, the last one.
    void fields(auto& field) { field("fights", fights); }
};

std::vector<Person> membersOf(World& world, int guild)
{
    std::vector<Person> members = people(world);
    std::erase_if(members, [guild](const Person& person) { return person.guild != guild; });
    return members;
}

void pay(World& world, const BossFight& fight)
{
    constexpr int s_slayer = 1;
    for (const auto& [role, rank, isSlayer] : fight.winners(world)) {
        // Needs at least three rewards, as the letter names the first three and at() throws
        // otherwise.
        const auto things = GuildDragon::rewards(rank, fight.level);
        owe(role, Owed::GuildDragon, things);
        sendMail(role, Letter::GuildDragonReward, {rank, things.at(0), things.at(1), things.at(2)});
        // Comes on top of what his rank brings.
        if (isSlayer)
            owe(role, Owed::GuildDragonSlain,
                dragonRewards(table<data_boss_qinglong_boss_qinglong>()[s_slayer], fight.level));
    }
}

void tell(World& world, GuildRecord& guild, const BossFight& fight)
{
    // The leader only lends his role here, since note finds the guild through one.
    if (fight.life > 0)
        note(*world.find(guild.leader().role), GuildNews::DragonLeaves,
            {std::to_string(fight.fullLife - fight.life)});
    else if (guild.find(fight.slayer))
        note(*world.find(fight.slayer), GuildNews::DragonSlain);
}

// Members strike until now. When it is over, all who have fought are paid, also those who have left since.
void live(World& world, int guild, BossFight& fight)
{
    if (!fight.catchUp(world, [&] { return membersOf(world, guild); }))
        return;
    // Letters and news are to bear the time up to which the fight has run, not that of whoever
    // happens to look.
    const Clock::At then(std::chrono::system_clock::from_time_t(fight.passed));
    pay(world, fight);
    // The guild may have broken up since; its fighters are paid before this is asked.
    if (GuildRecord* record = findGuild(world, guild))
        tell(world, *record, fight);
}

std::vector<int64_t> endsToCome(World& world)
{
    std::vector<int64_t> ends;
    for (const auto& [guild, fight] : world.get<Dragons>().fights)
        if (!fight.isPaid)
            ends.push_back(fight.ends);
    return ends;
}
const Deadline ends("guildDragon", endsToCome, [](World& world) {
    for (auto& [guild, fight] : world.get<Dragons>().fights)
        live(world, guild, fight);
});

int nextLevel(World& world, GuildRecord& guild, const BossFight& last)
{
    // At least 1, so a guild without the building still has a level to go by.
    const int most = std::max(1, guild.level(GUILD_BUILD_TYPE::qinglong) * rules<Growth>().levels);
    if (last.ends == 0)  // Other guilds have met him before anybody looked.
        return world.find(guild.leader().role)->isMadeUp() ? most : 1;
    // A dragon of level 9 who was slain comes back with 10, one who got away with 9 again, and
    // neither goes beyond what the building allows.
    return std::min(most, last.level + (last.life <= 0 ? 1 : 0));
}

const News here([](Role& role, chat::Unread& news) {
    if (GuildRecord* guild = findGuild(role))
        news.events.unionBossState = int(GuildDragon::today(role.world, *guild));
});

}

const Gathering& GuildDragon::visits()
{
    return s_visits;
}

BossFight& GuildDragon::fight(World& world, GuildRecord& guild)
{
    // Asked first, because this may begin a visit that was due.
    const int64_t began = s_visits.of(world, guild).began;
    BossFight& fight = world.get<Dragons>().fights[guild.id];
    if (fight.began != began) {
        // The old fight is caught up with and paid before it is overwritten, and nextLevel needs
        // to know how it ended. If two visits have begun since the last call, only the later one
        // is fought.
        live(world, guild.id, fight);
        fight = BossFight::begin(nextLevel(world, guild, fight), began, began + s_visits.terms().seconds,
            membersOf(world, guild.id), world.dice);
    }
    // A visit that began by itself may be well under way, so the new fight too is brought from its
    // beginning to now.
    live(world, guild.id, fight);
    return fight;
}

GuildDragonHall::Today GuildDragon::today(World& world, GuildRecord& guild)
{
    using enum GuildDragonHall::Today;
    // The fight is asked before the day, so a dragon who came before midnight is still here after
    // it.
    if (!fight(world, guild).isOver())
        return IsHere;
    return s_visits.of(world, guild).wasToday() ? HasGone : Waits;
}

int GuildDragon::level(World& world, GuildRecord& guild)
{
    const BossFight& last = fight(world, guild);
    return last.isOver() ? nextLevel(world, guild, last) : last.level;
}

std::vector<RewardTriple> GuildDragon::rewards(int rank, int level)
{
    constexpr int s_first = 2;  // Behind the row of who strikes last.
    const auto& tiers = table<data_boss_qinglong_boss_qinglong>();
    int tier = s_first;
    // Stops at the first row whose max reaches the rank, which needs rows in rising order. Ranks
    // beyond the last max get the last row.
    while (tiers.find(tier + 1) && tiers[tier].max < rank)
        tier++;
    return dragonRewards(tiers[tier], level);
}
