/*
 * Registers previews of the guild dungeon: its map, a boss, a reward and the ranking. The state is
 * first written into the server's role and guild, then the screen is opened on top of it. The map
 * is reached by a change of state, while boss and reward are opened with the server's reply to a
 * real message, as the game does it. The last ranking clears the bosses instead, to show a list
 * without strikers.
 */
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildDungeon.h"
#include "game/Guild/GuildSample.h"
#include "game/Guild/GuildScene.h"
#include "game/SampleGame.h"
#include "server/game/Others.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"
#include "server/game/union/Bosses.h"

namespace {

using enum GUILD_JOB_TYPE;
using Row = GuildBosses::Row;

constexpr int s_slain = 1003, s_alive = 1004;

// The first three are slain, the fourth has been struck.
void prepare(Role& role, GUILD_JOB_TYPE job)
{
    train(role, 46);
    putIntoGuild(role, job);
    GuildRecord& guild = *findGuild(role);
    guild.level(GUILD_BUILD_TYPE::fuben) = 3;
    guild.funds = 186'400;
    // A grade in the battle that the fourth boss's row names, because the map keeps a living boss
    // closed to a player who has not come that far.
    role.get<Campaign>().grades[table<Row>()[s_alive].battle] = 1;
    GuildBosses& bosses = bossesOf(role.world, guild.id);
    // Starts from nothing, so that damage from a sample opened before does not add up.
    bosses = {};
    for (const Row& row : table<Row>()) {
        if (row.id > s_alive)
            break;
        // Read before anybody strikes, as it is put back after each blow.
        const int64_t whole = bosses.lifeOf(row);
        // The player strikes each boss, and so does each member whose role number divides by
        // three: 6 and 9 do, 7 does not unless it is the player.
        for (const auto& member : guild.members)
            if (Role& other = *role.world.find(member.role); other.id == role.id || member.role % 3 == 0) {
                strike(other, row, lineUp(other));
                bosses.struck[row.id].life = whole;  // However strong they are, each has his turn.
            }
        // Set after the blows, which would change it: 1001 to 1003 end at 0, and 1004 keeps a
        // third.
        bosses.struck[row.id].life = row.id < s_alive ? 0 : whole / 3;
    }
}

void open(GUILD_JOB_TYPE job)
{
    SampleGame::get([job](Role& role) { prepare(role, job); });
    ChangeState(guildSample(job), GAME_STATE::STATE_GUILD_FUBEN);
}
const Sample dungeon("Guild dungeon", [](Scene&) { open(leader); });
const Sample member("Guild dungeon, a member", [](Scene&) { open(normal); });

// The message type is deduced from the first argument alone and fixes the reply that show
// receives. If the server refuses, nothing opens.
template <class M> void openWith(M message, std::function<void(Game&, const typename M::Reply&)> show)
{
    SampleGame::get([](Role& role) { prepare(role, normal); });
    withGuild(normal, [message, show](Game& game) {
        game.server.send(
            message, *Stage::get().scene(),
            [&game, show](const typename M::Reply& reply) { show(game, reply); }, [](const Failure&) {});
    });
}
void openBoss(int id)
{
    openWith(Guild::enterSingleCopy{id},
        [id](Game& game, const GuildBossState& seen) { openGuildBoss(game, table<Row>()[id], seen, [] {}); });
}
const Sample boss("Guild dungeon boss", [](Scene&) { openBoss(s_alive); });
const Sample felled("Guild dungeon boss, slain", [](Scene&) { openBoss(s_slain); });
const Sample reward("Guild dungeon reward", [](Scene&) {
    // Takes the first boss in the server's own order; the reply must hold at least one.
    openWith(Guild::enterUnionCopy(),
        [](Game& game, const GuildDungeon& dungeon) { openBossReward(game, dungeon.bosses.front()); });
});
const Sample strikers("Guild dungeon ranking", [](Scene&) {
    SampleGame::get([](Role& role) { prepare(role, normal); });
    withGuild(normal, openStrikers);
});
const Sample nobody("Guild dungeon ranking, nobody yet", [](Scene&) {
    // Does without prepare, whose blows would fill the ranking.
    SampleGame::get([](Role& role) {
        putIntoGuild(role, normal);
        bossesOf(role.world, findGuild(role)->id) = {};
    });
    withGuild(normal, openStrikers);
});

}
