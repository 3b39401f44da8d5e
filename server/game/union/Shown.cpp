/*
 * Gathers what a player is told of guilds into reply records. A guild's power isn't kept ready
 * here: ranking() and ownGuild() both add it up from people(), matching each person by his guild
 * id. The level they show is that of the dadian building.
 */
#include "server/game/union/Shown.h"

#include "server/game/Things.h"
#include "server/game/union/Members.h"

std::vector<ListedGuild> ranking(Role& role)
{
    std::map<int, int64_t> powers;  // By guild.
    std::map<int64_t, Person> leaders;
    for (Person& person : people(role)) {
        powers[person.guild] += person.power;
        // Moving empties the person, so his guild and power have to be read before this.
        leaders[person.id] = std::move(person);
    }
    std::vector<ListedGuild> ranking;
    for (auto& [id, guild] : guilds(role.world)) {
        const Person& leader = leaders[guild.leader().role];
        ranking.push_back({.id = id,
            .name = guild.name,
            .level = guild.level(GUILD_BUILD_TYPE::dadian),
            .leader = leader.name,
            .leaderLevel = leader.level,
            .members = int(guild.members.size()),
            .room = guild.room(),
            .power = powers[id],
            .manifesto = guild.manifesto,
            .applied = std::ranges::count(guild.applications, role.id, &GuildRecord::Application::role) > 0});
    }
    // Guilds of equal power keep the order of guilds() and still get ranks of their own: 90, 70,
    // 70 become 1, 2, 3.
    std::ranges::stable_sort(ranking, std::greater(), &ListedGuild::power);
    for (size_t i = 0; i < ranking.size(); i++)
        ranking[i].rank = int(i) + 1;
    return ranking;
}

// The rank is the distance from person to the last element, so person must be an element of that
// very vector, not a copy. Of five, the first gets 4 and the last 0.
GuildPerson shownAs(Role& viewer, const Person& person, const std::vector<Person>& among)
{
    return {.id = person.id,
        .account = person.accountFor(viewer),
        .name = person.name,
        .level = person.level,
        .resId = person.resId,
        .cls = person.cls,
        .rank = int(&among.back() - &person),
        .power = person.power,
        .seen = person.lastSeen()};
}

OwnGuild ownGuild(Role& role)
{
    GuildRecord& guild = guildOf(role);
    int64_t power = 0;
    for (const Person& person : people(role))
        if (person.guild == guild.id)
            power += person.power;
    // Contribution is the player's own, funds are the guild's. Gold is left unset; create() fills
    // it in.
    return {.id = guild.id,
        .name = guild.name,
        .level = guild.level(GUILD_BUILD_TYPE::dadian),
        .room = guild.room(),
        .members = int(guild.members.size()),
        .power = power,
        .leader = std::to_string(guild.leader().role),
        .notice = guild.notice,
        .manifesto = guild.manifesto,
        .funds = guild.funds,
        .workshop = guild.level(GUILD_BUILD_TYPE::zuofang),
        .shop = guild.level(GUILD_BUILD_TYPE::shop),
        .dragonHall = guild.level(GUILD_BUILD_TYPE::qinglong),
        .dungeon = guild.level(GUILD_BUILD_TYPE::fuben),
        .contribution = held(role, Money::guildContribution),
        .job = guild.find(role.id)->job};
}
