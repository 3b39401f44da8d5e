/*
 * Holds the guilds of a world and answers who belongs to which and in what office. The first call
 * of guilds() makes those of the others out of the people who name them in their profile; later
 * calls return the same records. Membership is written down twice, in the profile and in the
 * guild's list, and guildOf relies on the two agreeing. News goes into a log apart from the
 * records, found through the profile of the role it is about.
 */
#include "server/game/union/Guild.h"

#include "engine/Clock.h"
#include "rules/GuildRules.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Days.h"
#include "server/game/Latest.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Bosses.h"

#include <cmath>

namespace {

using enum GUILD_JOB_TYPE;

struct Known {
    static constexpr auto section = "guilds";
    std::vector<std::array<std::string, 2>> guilds;  // Their names and manifestos.
    std::vector<std::string> notices;
    void fields(auto& field)
    {
        field("known", guilds);
        field("notices", notices);
    }
};

struct Guilds {
    static constexpr auto part = "guilds";
    bool made = false;
    // The highest id given so far. It is kept apart from the map so that the id of a guild that
    // has broken up isn't given again.
    int last = 0;
    std::map<int, GuildRecord> all;
    void fields(auto& field)
    {
        field("made", made);
        field("last", last);
        field("all", all);
    }
};

// What they have built by now: the more they are and the stronger, the more of it.
void build(GuildRecord& guild, int averageLevel, Dice& dice)
{
    // This reference outlives the entries added below, because a std::map doesn't move its
    // elements.
    int& hall = guild.level(GUILD_BUILD_TYPE::dadian);
    // With an average level of 60 and 20 members: 1 + 60 / 25 + 20 / 8 = 1 + 2 + 2 = 5. The loop
    // then raises it until three seats are free.
    hall = 1 + averageLevel / 25 + int(guild.members.size()) / 8;
    while (guild.room() < int(guild.members.size()) + 3)
        hall++;
    for (const auto building :
        {GUILD_BUILD_TYPE::zuofang, GUILD_BUILD_TYPE::shop, GUILD_BUILD_TYPE::qinglong})
        guild.level(building) = std::max(0, hall - 1 - dice.below(2));
    guild.funds = int64_t(double(GuildRules::cost(GUILD_BUILD_TYPE::dadian, hall)) * dice.between(0.1, 0.7));
}

// The strongest leads, the next ones help him.
void settle(GuildRecord& guild, const std::vector<const Person*>& members, Dice& dice)
{
    int levels = 0;
    for (const Person* person : members) {
        // Read before the member is added, so it counts from 0. Among 20, place 0 leads, 1 and 2
        // are assistants, 3 to 5 elders, and the rest have no office.
        const size_t place = guild.members.size(), all = members.size();
        guild.members.push_back({.role = person->id,
            .job = place == 0          ? leader
                : place < 1 + all / 10 ? assistant
                : place < 1 + all / 4  ? elder
                                       : normal,
            .given = int64_t(person->level * person->level * dice.between(0.5, 4))});
        levels += person->level;
    }
    // Needs the full list of members for the room, and at least one of them for the division.
    build(guild, levels / int(members.size()), dice);
    deepen(guild, members);
}

void makeGuilds(World& world, Guilds& guilds)
{
    const auto& [known, notices] = rules<Known>();
    guilds.last = int(known.size());
    // The lists below point into this vector, so it has to last until the guilds are settled.
    const auto all = people(world);  // The strongest first.
    std::map<int, std::vector<const Person*>> members;
    for (const Person& person : all)
        if (person.guild > 0)
            members[person.guild].push_back(&person);
    for (const auto& [id, persons] : members) {
        // Seeded by world and guild, so what one guild draws doesn't depend on how much the guilds
        // before it have drawn.
        Dice dice(uint32_t(world.idx * 1000 + id));
        GuildRecord& guild = guilds.all[id];
        guild.id = id;
        // Ids count from 1 and the list from 0. at() throws for an id beyond the list, so the next
        // line can do without the check.
        guild.name = known.at(size_t(id) - 1)[0];
        guild.manifesto = known[size_t(id) - 1][1];
        guild.notice = notices[size_t(dice.below(int(notices.size())))];
        settle(guild, persons, dice);
    }
}

}

bool GuildRecord::Member::Gift::isToday() const
{
    return time > 0 && CountedDay(Days::of(time)).isNow();
}

int GuildRecord::room() const
{
    return GuildRules::room(levels.at(GUILD_BUILD_TYPE::dadian));
}

// Points into the vector of members, so it is good only until somebody is added or removed.
GuildRecord::Member* GuildRecord::find(int64_t role)
{
    const auto member = std::ranges::find(members, role, &Member::role);
    return member == members.end() ? nullptr : &*member;
}

GuildRecord::Member& GuildRecord::leader()
{
    // Goes by the order of the offices, and takes the first in the list among equals. The guild
    // must have a member.
    return *std::ranges::max_element(members, {}, &Member::job);  // Who else, if nobody has the office?
}

std::map<int, GuildRecord>& guilds(World& world)
{
    auto& guilds = world.get<Guilds>();
    // Marked as made before the making starts, so a call from within it wouldn't start it again.
    if (!std::exchange(guilds.made, true))
        makeGuilds(world, guilds);
    return guilds.all;
}

GuildRecord& found(World& world, const std::string& name)
{
    // Has to come first: making the guilds sets last to the number of known ones, from which the
    // new id counts on.
    auto& all = guilds(world);
    const int id = ++world.get<Guilds>().last;
    GuildRecord& guild = all[id];
    guild.id = id;
    guild.name = name;
    return guild;
}

// Many join the first ones, few the last.
int drawGuild(Dice& dice)
{
    // A share of 0.5 among 20 guilds gives 1 + int(0.25 * 20) = 6, so the lower half of the shares
    // falls on the first five.
    return 1 + int(std::pow(dice.share(), 2) * double(rules<Known>().guilds.size()));
}

GuildRecord* findGuild(World& world, int id)
{
    if (id == 0)
        return nullptr;
    auto& all = guilds(world);
    const auto guild = all.find(id);
    return guild == all.end() ? nullptr : &guild->second;
}

GuildRecord* findGuild(Role& role)
{
    return findGuild(role.world, role.get<Profile>().guild);
}

GuildRecord& guildOf(Role& role, GUILD_JOB_TYPE least)
{
    GuildRecord* guild = findGuild(role);
    if (!guild)
        refuse(GuildError::NoGuild);
    if (guild->find(role.id)->job < least)
        refuse(GuildError::NoOffice);
    return *guild;
}

std::string guildName(World& world, int id)
{
    const GuildRecord* guild = findGuild(world, id);
    return guild ? guild->name : "";
}

void contribute(Role& role, int contribution)
{
    give(role, {.id = Money::guildContribution, .num = contribution});
    // This sum isn't lowered by spending, and decides between candidates when the lead changes.
    guildOf(role).find(role.id)->given += contribution;
}

void note(Role& role, GuildNews news, std::vector<std::string> words)
{
    constexpr size_t s_most = 100, s_mostUnread = 10;  // Where nobody plays, there is only a beginning.
    const int guild = role.get<Profile>().guild;
    const auto& madeUp = others(role.world);
    // One member who isn't made up is enough for the long log.
    const bool isRead = std::ranges::any_of(guilds(role.world)[guild].members,
        [&](const auto& member) { return std::ranges::count(madeUp, member.role) == 0; });
    addLatest(role.world.get<GuildLog>().of[guild],
        GuildLog::Entry{news, Clock::seconds(), role.id, std::move(words)}, isRead ? s_most : s_mostUnread);
}
