/*
 * Prepares sample games whose player belongs to a guild, and registers samples that open the
 * guild's screens and popups on them. putIntoGuild() changes the records on the server's side, and
 * guildSample() hands it to SampleGame as the preparation of the role. Screens are then opened by
 * open() through a change of state, popups by withGuild() once the reply with the guild's record
 * has come. Samples that need more, such as nominations or applicants, prepare the role themselves
 * first and then go through open() too.
 */
#include "game/Guild/GuildSample.h"

#include "engine/Clock.h"
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildList.h"
#include "game/Guild/GuildScene.h"
#include "game/Guild/MemberLayer.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Members.h"

using enum GUILD_JOB_TYPE;

void putIntoGuild(Role& role, GUILD_JOB_TYPE job)
{
    constexpr int s_level = 42;
    // Raises a low level and leaves a higher one: 10 becomes 42, 50 stays 50.
    role.get<Profile>().level = std::max(role.get<Profile>().level, s_level);
    // A role that has a guild already stays in it and only changes office, so this may run more
    // than once without joining or paying out again.
    if (!findGuild(role)) {
        auto& all = guilds(role.world);
        // Compares the guilds by their number of members; of equally large ones the first is
        // taken. The result is dereferenced at once, so the world must hold at least one guild.
        join(role, std::ranges::max_element(all, {}, [](const auto& guild) {
            return guild.second.members.size();
        })->second);
        give(role, {.id = Money::guildContribution, .num = 1260});
    }
    GuildRecord& guild = *findGuild(role);
    // The present leader steps down before the office is given. If the role leads already, he
    // becomes assistant here and leader again in the next step.
    if (job == leader)
        guild.leader().job = assistant;
    guild.find(role.id)->job = job;
}

Game& guildSample(GUILD_JOB_TYPE job)
{
    Game& game = SampleGame::get([job](Role& role) { putIntoGuild(role, job); });
    SampleGame::stand(game);
    return game;
}

void withGuild(GUILD_JOB_TYPE job, std::function<void(Game&)> show)
{
    Game& game = guildSample(job);
    game.get<GuildMgr>();  // Hears the answer.
    // The request belongs to the scene that is on stage now. The callback is kept by value until
    // the reply comes; on a failure nothing opens and nothing is told.
    game.server.send(
        Guild::main(), *Stage::get().scene(), [&game, show](const GuildEntered&) { show(game); },
        [](const Failure&) {});
}

namespace {

void open(GAME_STATE state, GUILD_JOB_TYPE job = leader)
{
    ChangeState(guildSample(job), state);
}

const Sample land("Guild", [](Scene&) { open(GAME_STATE::STATE_GUILD); });
const Sample member("Guild, a member", [](Scene&) { open(GAME_STATE::STATE_GUILD, normal); });
// The leader has been gone for 7 * 24 * 60 * 60 = 604800 seconds, and four others are nominated.
// The guild needs at least five members for these indices. The braces copy the members, so the
// loop doesn't depend on what nominate() does to the guild's list.
const Sample wanted("Guild, a leader wanted", [](Scene&) {
    SampleGame::get([](Role& role) {
        putIntoGuild(role);
        constexpr int64_t s_week = 7 * 24 * 60 * 60;
        GuildRecord& guild = *findGuild(role);
        guild.leader().goneSince = Clock::seconds() - s_week;
        for (const auto& other : {guild.members[1], guild.members[2], guild.members[3], guild.members[4]})
            nominate(*role.world.find(other.role));
    });
    open(GAME_STATE::STATE_GUILD, normal);
});
// Doesn't go through open(), which would put the player into a guild. He only gets the level, and
// so sees STATE_GUILD as one who has none.
const Sample all("Guilds", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 42;
        guilds(role.world);
    });
    SampleGame::stand(game);
    ChangeState(game, GAME_STATE::STATE_GUILD);
});
const Sample others("Guilds, a member", [](Scene&) { open(GAME_STATE::STATE_GUILD_GUILDLIST); });
const Sample founding("Guild founded", [](Scene&) { openFounding(guildSample()); });
const Sample ranking("Guild ranking", [](Scene&) { openGuildRanking(guildSample()); });

const Sample members("Guild members", [](Scene&) { open(GAME_STATE::STATE_GUILD_ALLMEMBER); });
// The count goes up only for people without a guild, as the first condition is tested before it.
// So the first six of them apply, however many members stand between them.
const Sample applicants("Guild applicants", [](Scene&) {
    SampleGame::get([](Role& role) {
        putIntoGuild(role, leader);
        int count = 0;
        for (const Person& person : people(role))
            if (person.guild == 0 && count++ < 6)
                apply(*role.world.find(person.id), *findGuild(role));
    });
    open(GAME_STATE::STATE_GUILD_VERIFY);
});

const Sample managing("Guild, managing", [](Scene&) { withGuild(leader, openManager); });
const Sample assisting("Guild, managing as vice leader", [](Scene&) { withGuild(assistant, openManager); });
const Sample helping("Guild, managing as elder", [](Scene&) { withGuild(elder, openManager); });
const Sample notice("Guild notice",
    [](Scene&) { withGuild(leader, [](Game& game) { openText(game, Guild::modify::Notice); }); });
const Sample raising("Guild building raised", [](Scene&) {
    withGuild(
        leader, [](Game& game) { askToRaise(game, GUILD_BUILD_TYPE::dadian, *Stage::get().scene(), [] {}); });
});
// Both samples below show this same elder, so they differ only in the office of the player who
// looks at him.
void about(Game& game)
{
    openMember(game,
        {{.id = 7, .account = "p7", .name = "一蓑烟雨任平生不见旧渡口", .level = 51, .resId = 112, .cls = 4},
            elder});
}
const Sample byLeader("Guild member, by the leader", [](Scene&) { withGuild(leader, about); });
const Sample byMember("Guild member, by another", [](Scene&) { withGuild(normal, about); });

}
