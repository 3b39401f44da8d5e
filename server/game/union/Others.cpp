// How the guilds of the others live: people look for one, are let in, move on, and now and then a leader goes
// on a journey.
#include "server/Dice.h"
#include "server/game/Days.h"
#include "server/game/Habits.h"
#include "server/game/Player.h"
#include "server/game/fmt/Places.h"
#include "server/game/union/Bosses.h"
#include "server/game/union/Members.h"

namespace {

using namespace std::chrono_literals;
using enum GUILD_JOB_TYPE;

bool isLedByOthers(World& world, GuildRecord& guild)
{
    return world.find(guild.leader().role)->isMadeUp();
}

// Half of them like a guild that somebody plays in, if there is one.
void lookForGuild(Role& other, Dice& dice)
{
    constexpr double s_today = 0.3;
    if (!isOpen(other, OPENCHECK_TYPE::Guild) || !dice.happens(s_today))
        return;
    std::vector<GuildRecord*> open, played;
    for (auto& [id, guild] : guilds(other.world))
        if (!guild.isFull())
            (isLedByOthers(other.world, guild) ? open : played).push_back(&guild);
    const auto& chosen = !played.empty() && (open.empty() || dice.happens(0.5)) ? played : open;
    if (!chosen.empty())
        apply(other, *chosen[size_t(dice.below(int(chosen.size())))]);
}

void travel(GuildRecord& guild, GuildRecord::Member& member, Dice& dice)
{
    constexpr double s_setsOut = 1 / 60.;
    constexpr int64_t s_longest = 12 * 24 * 60 * 60;
    const bool isGone = member.goneSince.number != 0;
    if (isGone && member.goneSince.gone() > s_longest)
        member.goneSince = {};
    else if (!isGone && member.job == leader && guild.members.size() > 4 && dice.happens(s_setsOut))
        member.goneSince = Since::now();
}

// They grow, and their dungeon with them. Where somebody plays, it is built for what members give.
void buildOn(World& world, GuildRecord& guild)
{
    const auto all = people(world);
    std::vector<const Person*> members;
    for (const Person& person : all)
        if (person.guild == guild.id)
            members.push_back(&person);
    if (std::ranges::all_of(members, [](const Person* member) { return member->madeUp; }))
        deepen(guild, members);
}

const Habit life("guild", {.every = 24h}, [](Role& other) {
    constexpr double s_movesOn = 1 / 90., s_wantsToLead = 0.4;
    decideSeats(other.world);
    Dice dice(uint32_t(other.id * 1000 + Days::today()));
    GuildRecord* guild = findGuild(other);
    if (!guild)
        return lookForGuild(other, dice);
    travel(*guild, *guild->find(other.id), dice);
    const GuildRecord::Member member = *guild->find(other.id);
    if (member.goneSince.number != 0)
        return;
    if (member.job == leader)
        return buildOn(other.world, *guild);
    if (member.job == normal) {
        if (dice.happens(s_movesOn))
            leave(other);
        return;
    }
    if (isLedByOthers(other.world, *guild) && isLeaderAway(other.world, *guild)
        && dice.happens(s_wantsToLead))
        nominate(other);
});

// Whoever wants to come in hears from one of the officers within the hour.
const Habit letting("guildAnswer", {.every = 1h, .trace = 1h}, [](Role& other) {
    GuildRecord* guild = findGuild(other);
    if (!guild || guild->applications.empty() || guild->find(other.id)->job == normal
        || !isLedByOthers(other.world, *guild))  // Where somebody plays, it is for him to decide.
        return;
    while (!guild->applications.empty())
        answer(other, guild->applications.front().role, !guild->isFull());
});

}
