// What members can do about the guild's dragon.
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Buildings.h"
#include "server/game/union/GuildDragon.h"

namespace {

constexpr const char* s_name = "青龙";
constexpr int s_card = 4902;

// What a strike earns the striker himself, apart from what the fight pays by rank.
struct Spoils {
    static constexpr auto section = "guild_dragon";
    int prestige = 0, contribution = 0;
    void fields(auto& field)
    {
        field("prestige", prestige);
        field("contribution", contribution);
    }
};

// Today's, or the last one.
BossFight& fightOf(Role& role)
{
    return GuildDragon::fight(role.world, guildOf(role));
}

GuildDragonHall hall(Role& role, const Guild::bossHistory&)
{
    GuildRecord& guild = guildOf(role);
    // Initialisers in braces run from top to bottom, so today() is asked before the dragon's level
    // and start are read.
    GuildDragonHall reply{.today = GuildDragon::today(role.world, guild),
        .cost = GuildDragon::visits().terms().cost,
        .dragon = GuildDragon::level(role.world, guild),
        .start = GuildDragon::visits().of(role.world, guild).start,
        .level = guild.level(GUILD_BUILD_TYPE::qinglong)};
    reply.funds = guild.funds;  // After he has just come by himself.
    reply.job = guild.find(role.id)->job;
    return reply;
}

GuildDragonCalled call(Role& role, const Guild::bossCreate& message)
{
    checkGuild(role, message.unionId);
    GuildRecord& guild = guildOf(role, GUILD_JOB_TYPE::assistant);
    // A dragon that is here already is an answer, not a refusal: begin() isn't run a second time.
    if (GuildDragon::today(role.world, guild) == GuildDragonHall::Today::IsHere)
        return {GuildDragonCalled::IsHere, guild.funds};
    GuildDragon::visits().begin(role);
    // The guild is held by reference, so these are the funds as begin() left them.
    return {GuildDragonCalled::Comes, guild.funds};
}

GuildDragonState state(Role& role, const Guild::bossState&)
{
    return {fightOf(role).state(role, s_name)};
}

GuildDragonRanking ranking(Role& role, const Guild::bossTop&)
{
    GuildDragonRanking reply{fightOf(role).ranking(role)};
    // The first row is kept for the last striker, under rank 0. Without him a blank row takes the
    // place, so that the others don't move up into it.
    if (reply.rows.empty() || reply.rows.front().rank != 0)  // Nobody has struck last yet.
        reply.rows.insert(reply.rows.begin(), BossRanking::Row());
    return reply;
}

BossStrike strike(Role& role, const Guild::bossPve& message)
{
    checkGuild(role, message.unionId);
    BossStrike reply = fightOf(role).strike(role, s_card);
    // A reply without own earns nothing, and the fight isn't asked for again.
    if (reply.own) {
        const auto& spoils = rules<Spoils>();
        reward(role, reply,
            {{ITEM_TYPE::daoju, Money::prestige, spoils.prestige},
                {ITEM_TYPE::daoju, Money::guildContribution, spoils.contribution}});
        // The result is dropped on purpose: the call is made for what fetching the fight does once
        // this strike may have ended it.
        fightOf(role);  // Whose last strike it was is paid at once.
    }
    return reply;
}

GuildDragonPaid pay(Role& role, const Guild::bossPay& message)
{
    checkGuild(role, message.unionId);
    return {fightOf(role).pay(role, message.use)};
}

// Rewards are worked out from the rank and the level of this fight, and only when it is over.
// Whoever has rank 0 gets the result without them.
GuildDragonResult result(Role& role, const Guild::bossResult&)
{
    const BossFight& fight = fightOf(role);
    GuildDragonResult reply{fight.result(role)};
    if (reply.finish == BossFinish::Over && reply.told.rank > 0)
        reply.rewards = GuildDragon::rewards(reply.told.rank, fight.level);
    return reply;
}

const Handler halls(hall);
const Handler calls(call);
const Handler states(state);
const Handler rankings(ranking);
const Handler strikes(strike);
const Handler payments(pay);
const Handler results(result);

}
