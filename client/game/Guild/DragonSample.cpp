/*
 * Registers preview screens of the guild's dragon hall, of the dragon fight and of its end. Apart
 * from the last, each sample first puts the sample player into a guild whose funds, building
 * levels and visit are fixed, and only then opens the screen for that state. The last one shows a
 * made-up result and needs no guild.
 */
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildSample.h"
#include "game/Guild/GuildScene.h"
#include "game/SampleGame.h"
#include "game/boss/boss.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/union/GuildDragon.h"

namespace {

using enum GUILD_JOB_TYPE;
using Today = GuildDragonHall::Today;

Game& guildWith(Today today, GUILD_JOB_TYPE job = leader, int hall = 4)
{
    SampleGame::get([=](Role& role) {
        train(role, 46);
        putIntoGuild(role, job);
        role.get<Purse>() = {.gold = 12'860, .silver = 3'480'000};
        GuildRecord& guild = *findGuild(role);
        guild.funds = 186'400;
        guild.level(GUILD_BUILD_TYPE::dadian) = 5;
        guild.level(GUILD_BUILD_TYPE::qinglong) = hall;
        constexpr int64_t s_days = 2 * 24 * 60 * 60;
        auto& state = GuildDragon::visits().of(role.world, guild);
        // The start is a time of day in minutes: 21 * 60 + 30 = 1290, half past nine in the
        // evening. For Waits the visit began two days back, 172,800 seconds; for the other two it
        // begins now.
        state = {.began = Clock::seconds() - (today == Today::Waits ? s_days : 0), .start = 21 * 60 + 30};
        // The fight is fetched whatever the day, as the initializer runs before the condition;
        // only HasGone empties its life.
        if (BossFight& fight = GuildDragon::fight(role.world, guild); today == Today::HasGone)
            fight.life = 0;
    });
    return guildSample(job);
}
void openHall(Today today, GUILD_JOB_TYPE job = leader, int level = 4)
{
    guildWith(today, job, level);
    withGuild(job, openDragonHall);
}

const Sample hall("Guild dragon: hall", [](Scene&) { openHall(Today::Waits); });
const Sample gone("Guild dragon: hall, gone", [](Scene&) { openHall(Today::HasGone); });
const Sample member("Guild dragon: hall, a member", [](Scene&) { openHall(Today::Waits, normal); });
const Sample unbuilt("Guild dragon: hall, unbuilt", [](Scene&) { openHall(Today::Waits, leader, 0); });
const Sample fight("Guild dragon", [](Scene&) {
    guildWith(Today::IsHere);
    // Comes after guildWith, so that what it sets for the role stands when the state changes.
    Game& game = SampleGame::get([](Role& role) {
        putIntoGuild(role, leader);
        role.get<Profile>().level = 46;  // Who may attack automatically.
    });
    ChangeState(game, GAME_STATE::STATE_GUILD_QL_BOSS, true);
});
const Sample end("Guild dragon: end", [](Scene&) {
    showBossEnd({.told = {.slayer = "江晚照", .damage = 1286400, .rank = 3},
                    .rewards
                    = {{ITEM_TYPE::daoju, 2, 72000}, {ITEM_TYPE::daoju, 5, 400}, {ITEM_TYPE::daoju, 8, 400}}},
        {.slain = "@QingLongKilled", .gone = "@QingLongAlive"}, [] {});
});

}
