/*
 * Moves people into and out of guilds and decides who leads them. A change of membership touches
 * the list of members, the profile and the guild's log, and the order matters because note finds
 * the guild through the profile. The lead passes either from a leader who hands it on or, when he
 * has stayed away too long, to one of the nominees once their waiting time is over. Both ways end
 * in lead().
 */
#include "server/game/union/Members.h"

#include "engine/Clock.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Mails.h"
#include "server/game/Player.h"

namespace {

using enum GUILD_JOB_TYPE;

struct Times {
    static constexpr auto section = "guilds";
    int awayDays = 0, seatHours = 0, restHours = 0;
    void fields(auto& field)
    {
        field("away_days", awayDays);
        field("seat_hours", seatHours);
        field("rest_hours", restHours);
    }
};
constexpr int64_t s_hour = 60 * 60, s_day = 24 * s_hour;

struct FormerGuild {
    static constexpr auto part = "formerGuild";
    Since when;
    void fields(auto& field) { field("left", when); }
};

void setGuild(Role& role, int guild)
{
    role.get<Profile>().guild = guild;
    noteStrength(role);
}

void lead(GuildRecord& guild, Role& next)
{
    // The old leader goes first: leader() takes the highest office, and with two of them it could
    // pick the new one.
    guild.leader().job = normal;
    guild.find(next.id)->job = leader;
    guild.nominees.clear();
    note(next, GuildNews::Leads);
    for (const auto& member : guild.members)
        sendMail(*next.world.find(member.role), Letter::GuildLeader, {next});
}

}

void checkFree(Role& role)
{
    if (role.get<Profile>().guild)
        refuse(GuildError::HasGuild);
    // The time is set by leave and not by putOut, so who is put out needn't wait.
    if (role.get<FormerGuild>().when.left(rules<Times>().restHours * s_hour) > 0)
        refuse(GuildError::LeftGuild);
}

void apply(Role& role, GuildRecord& guild)
{
    checkFree(role);
    if (guild.isFull())
        refuse(GuildError::Full);
    // Applying again is accepted quietly and keeps the first time, and with it the place in the
    // list.
    if (!std::ranges::count(guild.applications, role.id, &GuildRecord::Application::role))
        guild.applications.push_back({role.id, Clock::seconds()});
}

bool takeBack(Role& role, GuildRecord& guild)
{
    // The number removed turns into whether there was an application at all, which answer relies
    // on.
    return std::erase_if(guild.applications, [&](const auto& one) { return one.role == role.id; });
}

int applications(Role& role)
{
    int count = 0;
    for (const auto& [id, guild] : guilds(role.world))
        count += int(std::ranges::count(guild.applications, role.id, &GuildRecord::Application::role));
    return count;
}

void answer(Role& officer, int64_t applicant, bool accepted)
{
    GuildRecord& guild = guildOf(officer, elder);
    Role* role = officer.world.find(applicant);
    // Looks for the application and removes it in one step, so a second officer who answers the
    // same one is told that it's gone.
    if (!role || !takeBack(*role, guild))
        refuse(GuildError::NotOnList);
    if (accepted)
        join(*role, guild);
    sendMail(*role, accepted ? Letter::GuildAccepts : Letter::GuildDeclines, {guild.name});
}

void join(Role& role, GuildRecord& guild, GUILD_JOB_TYPE job)
{
    if (role.get<Profile>().guild)
        refuse(GuildError::NotOnList);
    if (guild.isFull())
        refuse(GuildError::FullForMore);
    // Once he is in, his applications end everywhere, here as well.
    for (auto& [id, other] : guilds(role.world))
        takeBack(role, other);
    guild.members.push_back({.role = role.id, .job = job, .joined = Since::now()});
    // Has to come before the note, which would otherwise not find his new guild.
    setGuild(role, guild.id);
    note(role, job == leader ? GuildNews::Founded : GuildNews::Joined);
}

void leave(Role& role)
{
    GuildRecord& guild = guildOf(role);
    // The last member takes the guild with him. Its log goes first, while the id can still be read
    // from the record.
    if (guild.members.size() == 1) {
        role.world.get<GuildLog>().of.erase(guild.id);
        guilds(role.world).erase(guild.id);
    } else {
        // Before anything is changed, because passSeat refuses when there is no assistant to take
        // over. A leader with members but no assistant therefore can't leave.
        if (guild.leader().role == role.id)
            passSeat(role);
        // decideSeats looks up every nominee among the members without asking whether he is there,
        // so nobody may stay on this list after leaving.
        std::erase(guild.nominees, role.id);
        std::erase_if(guild.members, [&](const auto& member) { return member.role == role.id; });
        // Written while the profile still names the guild; setGuild below ends that.
        note(role, GuildNews::Left);
    }
    setGuild(role, 0);
    role.get<FormerGuild>().when = Since::now();
}

// Asks neither for his office nor whether he is the last one; that is up to the caller.
void putOut(Role& member)
{
    GuildRecord& guild = guildOf(member);
    note(member, GuildNews::PutOut);
    std::erase(guild.nominees, member.id);
    std::erase_if(guild.members, [&](const auto& one) { return one.role == member.id; });
    setGuild(member, 0);
    sendMail(member, Letter::GuildLeft, {guild.name});
}

void appoint(Role& member, GUILD_JOB_TYPE job)
{
    GUILD_JOB_TYPE& before = guildOf(member).find(member.id)->job;
    // The same office again makes no news.
    if (before == job)
        return;
    // Any office but assistant and elder is told as laid down, so a new leader is made by lead()
    // and not here.
    before = job;
    note(member,
        job == assistant   ? GuildNews::IsVice
            : job == elder ? GuildNews::IsElder
                           : GuildNews::LaidDown);
}

void passSeat(Role& role)
{
    GuildRecord& guild = guildOf(role, leader);
    const GuildRecord::Member* next = nullptr;
    // Of two assistants who have given 500 and 800 the second follows; with equal sums it is the
    // one who comes first in the list.
    for (const auto& member : guild.members)
        if (member.job == assistant && (!next || member.given > next->given))
            next = &member;
    if (!next)
        refuse(GuildError::NoVice);
    lead(guild, *role.world.find(next->role));
}

int64_t lastSeen(const Person& person, const GuildRecord::Member& member)
{
    // A time noted in the guild goes before what the person himself shows, even if he seems to be
    // here.
    return member.goneSince.number ? member.goneSince.number
        : person.isHere()          ? Clock::seconds()
                                   : person.lastSeen();
}

bool isLeaderAway(World& world, GuildRecord& guild)
{
    const auto& member = guild.leader();
    const auto all = people(world);
    const auto person = std::ranges::find(all, member.role, &Person::id);
    // A leader who isn't among the people doesn't count as away. With away_days at 3, he does from
    // exactly 259200 seconds on.
    return person != all.end()
        && Clock::seconds() - lastSeen(*person, member) >= rules<Times>().awayDays * s_day;
}

void nominate(Role& role)
{
    GuildRecord& guild = guildOf(role);
    if (guild.leader().role == role.id || !isLeaderAway(role.world, guild))
        refuse(GuildError::LeaderIsHere);
    if (std::ranges::count(guild.nominees, role.id))
        return;
    // The first nominee starts the waiting time, and those who follow don't prolong it. So this
    // must be asked before he is added.
    if (guild.nominees.empty())
        guild.seatFree = Until::in(rules<Times>().seatHours * s_hour);
    guild.nominees.push_back(role.id);
    note(role, GuildNews::Nominated);
}

int64_t untilSeatFree(const GuildRecord& guild)
{
    return guild.seatFree.left(rules<Times>().seatHours * s_hour);
}

// The highest office counts, then what he has given.
void decideSeats(World& world)
{
    for (auto& [id, guild] : guilds(world)) {
        if (guild.nominees.empty())
            continue;
        // A leader who is back before the decision ends it, and the list has to start anew.
        if (!isLeaderAway(world, guild)) {
            guild.nominees.clear();
        } else if (untilSeatFree(guild) == 0) {
            // An elder who has given 10 goes before a member without office who has given 5000;
            // among equals the earlier nominee wins. The id is copied, as lead() empties the list.
            const int64_t next = std::ranges::max(guild.nominees, {}, [&](int64_t role) {
                const auto& member = *guild.find(role);
                return std::pair(member.job, member.given);
            });
            lead(guild, *world.find(next));
        }
    }
}
