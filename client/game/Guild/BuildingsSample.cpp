/*
 * Registers samples that open the guild's screens in a filled state. Most first shape the role on
 * the sample server through prepare() and only then open the screen for a player of a chosen job,
 * so that the first answers already carry the prepared figures. Since a sample may be opened
 * again, the figures are set outright and whatever happens once a day is checked before it is
 * done.
 */
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildSample.h"
#include "game/Guild/GuildScene.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/union/Buildings.h"
#include "server/game/union/Gathering.h"

namespace {

using enum GUILD_JOB_TYPE;

// Samples are opened more than once.
void giveOnce(Role& role, int gift)
{
    // The role must already be in a guild, as both pointers are followed without a check.
    if (!findGuild(role)->find(role.id)->gift.isToday())
        donate(role, gift);
}

void prepare(Role& role, GUILD_JOB_TYPE job, int workshop = 4)
{
    // Comes first, because everything below needs the role's guild record.
    putIntoGuild(role, job);
    role.get<Purse>() = {.gold = 12'860, .silver = 3'480'000};
    GuildRecord& guild = *findGuild(role);
    guild.funds = 86'200;
    guild.level(GUILD_BUILD_TYPE::dadian) = 5;
    guild.level(GUILD_BUILD_TYPE::shop) = 4;
    guild.level(GUILD_BUILD_TYPE::zuofang) = workshop;
    // Odd places give gift 2 and even ones gift 1, so both kinds are there. The purse is filled
    // before, since the gift is paid from it, and the role himself is skipped so that his own
    // purse and gift stay as they are. The guild needs at least seven members for this.
    for (const size_t place : {1, 2, 3, 4, 5, 6})
        if (Role& other = *role.world.find(guild.members[place].role); other.id != role.id) {
            other.get<Purse>() = {.gold = 1000, .silver = 100'000};
            giveOnce(other, 1 + int(place % 2));
        }
}

void open(GAME_STATE state, GUILD_JOB_TYPE job)
{
    SampleGame::get([job](Role& role) { prepare(role, job); });
    ChangeState(guildSample(job), state);
}
const Sample hall("Guild hall", [](Scene&) { open(GAME_STATE::STATE_GUILD_DADIAN, leader); });
const Sample hallOfOthers("Guild hall, given", [](Scene&) {
    SampleGame::get([](Role& role) {
        prepare(role, normal);
        // With today's gift already given, the hall shows its other state.
        giveOnce(role, 2);
    });
    ChangeState(guildSample(normal), GAME_STATE::STATE_GUILD_DADIAN);
});
const Sample events("Guild events", [](Scene&) { open(GAME_STATE::STATE_GUILD_DYNAMIC, normal); });
const Sample shop("Guild shop", [](Scene&) { open(GAME_STATE::STATE_GUILD_SHOP, leader); });

const Sample workshop("Guild workshop", [](Scene&) {
    SampleGame::get([](Role& role) { prepare(role, leader); });
    withGuild(leader, openWorkshop);
});
const Sample newWorkshop("Guild workshop, new", [](Scene&) {
    // Level 0 stands for a workshop not built yet, seen by a member without office.
    SampleGame::get([](Role& role) { prepare(role, normal, 0); });
    withGuild(normal, openWorkshop);
});
const Sample welfare("Guild welfare", [](Scene&) {
    SampleGame::get([](Role& role) { prepare(role, leader); });
    withGuild(leader, openWelfare);
});
const Sample feast("Guild feast", [](Scene&) {
    SampleGame::get([](Role& role) {
        prepare(role, leader);
        const Gathering& fire = *Gathering::all().begin()->second;
        // A feast that has already been held today isn't begun a second time when the sample is
        // reopened.
        if (!fire.of(role.world, *findGuild(role)).wasToday())
            fire.begin(role);
    });
    withGuild(leader, openWelfare);
});
const Sample starts("Guild start times", [](Scene&) { withGuild(leader, openStartTimes); });

}
