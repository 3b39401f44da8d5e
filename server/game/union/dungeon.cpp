// What members do in their guild's dungeon. Their heroes go once a day each, the leading one again wherever a
// boss demands him.
#include "rules/HeroRules.h"
#include "rules/LevelRewards.h"
#include "rules/Rules.h"
#include "server/Dice.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Daily.h"
#include "server/game/People.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"
#include "server/game/union/Bosses.h"

namespace {

using Row = GuildBosses::Row;
using State = GuildBoss::State;
using Reward = GuildBoss::Reward;

enum Refused {
    HasFought = 2900087,
    LeadStays = 2900088,
    NoStrikes = 2900089,
    Taken = 2900090,
    Closed = 2900093
};

// The strikes a player has each day, and the lowest level at which a hero may fight. The leading
// hero is let in below it.
struct Terms {
    static constexpr auto section = "guild_dungeon";
    int strikes = 0, heroLevel = 0;
    void fields(auto& field)
    {
        field("strikes", strikes);
        field("hero_level", heroLevel);
    }
};

// What a player has of it goes with him when he changes guilds.
struct GuildStrikes {
    static constexpr auto part = "guildStrikes";
    struct Today {
        int strikes = 0;
        // One entry for each time a hero went. The leading one can stand here more than once, and
        // fightersOf() counts the entries.
        std::vector<ObjectId> heroes;
        void fields(auto& field)
        {
            field("strikes", strikes);
            field("heroes", heroes);
        }
    };
    Daily<Today> today;
    void fields(auto& field) { field("today", today); }

    // Never below zero, even if the rules come to allow less than he has used: 3 allowed and 5
    // used gives 0, not -2.
    int left() { return std::max(0, rules<Terms>().strikes - today->strikes); }
};

// For ids out of messages: an unknown one is refused, so callers can use the row without a check.
const Row& rowOf(int id)
{
    const Row* row = table<Row>().find(id);
    if (!row)
        refuse(Error::BadMessage);
    return *row;
}

State stateOf(Role& role, const Row& row)
{
    GuildRecord& guild = guildOf(role);
    return bossesOf(role.world, guild.id).stateOf(row, guild.level(GUILD_BUILD_TYPE::fuben));
}

// Waits only says that he has struck this boss and not been rewarded yet; the boss may still be
// alive. That is why take() also asks for State::Slain. Taken is tested first, since who has been
// rewarded has strikes too.
Reward rewardOf(Role& role, const Row& row)
{
    return isRewarded(role, row)                                                     ? Reward::Taken
        : bossesOf(role.world, guildOf(role).id).strikerOf(row, role.id).strikes > 0 ? Reward::Waits
                                                                                     : Reward::NotHis;
}

// The grades are ordered by stage, so the last key is the highest one. Who has no grades yet
// stands at 0.
int furthestStage(Role& role)
{
    const auto& grades = role.get<Campaign>().grades;
    return grades.empty() ? 0 : grades.rbegin()->first;
}

GuildDungeon enter(Role& role, const Guild::enterUnionCopy& message)
{
    GuildRecord& guild = guildOf(role);
    const GuildBosses& bosses = bossesOf(role.world, guild.id);
    GuildDungeon reply{.level = guild.level(GUILD_BUILD_TYPE::fuben),
        .funds = guild.funds,
        .stage = furthestStage(role),
        .job = guild.find(role.id)->job};
    reply.chapter = bosses.chapter(reply.level);
    reply.attacks = role.get<GuildStrikes>().left();
    // Type 0 asks for the chapter the guild has reached. If that is 3, then 0 shows 3, 2 shows 2,
    // and 4 is refused as closed. A chapter below 1 is a bad message, also when it comes from the
    // guild's own progress.
    const int chapter = message.type ? message.type : reply.chapter;
    if (chapter < 1)
        refuse(Error::BadMessage);
    if (chapter > reply.chapter)
        refuse(Closed);
    for (const Row& row : table<Row>())
        if (row.chapter == chapter)
            reply.bosses.push_back(
                {row.id, bosses.stateOf(row, reply.level), rewardOf(role, row), bosses.lifeOf(row)});
    return reply;
}

GuildBossState look(Role& role, const Guild::enterSingleCopy& message)
{
    const Row& row = rowOf(message.id);
    // Only closed bosses are hidden. A slain one can still be looked at, with the hits that felled
    // him.
    if (stateOf(role, row) == State::Closed)
        refuse(Closed);
    const GuildBosses& bosses = bossesOf(role.world, guildOf(role).id);
    const auto own = bosses.strikerOf(row, role.id);
    GuildBossState reply{.isAlive = bosses.lifeOf(row) > 0,
        .attacks = role.get<GuildStrikes>().left(),
        .struck = own.strikes,
        .damage = own.damage,
        .life = bosses.lifeOf(row)};
    const auto boss = bosses.struck.find(row.id);
    // Nobody has struck him yet, so there are no hits to list.
    if (boss == bosses.struck.end())
        return reply;
    const auto& hits = boss->second.hits;
    // Newest first. If the boss is dead, the newest hit is the one that killed him and makes two
    // entries: hits by A, then B, are told as death by B, wound by B, wound by A.
    for (auto hit = hits.rbegin(); hit != hits.rend(); ++hit) {
        const std::string name = role.world.find(hit->role)->name();
        if (hit == hits.rbegin() && !reply.isAlive)
            reply.hits.push_back({GuildBossState::Hit::Death, name});
        reply.hits.push_back({GuildBossState::Hit::Wound, name, hit->damage});
    }
    return reply;
}

// Lists the heroes who may be sent at all: those of sufficient level, and the leading one at any
// level. The last value is how often each has fought today, not a mere yes or no. checkTeam()
// relies on the same list.
GuildFighters fightersOf(Role& role)
{
    const auto& fought = role.get<GuildStrikes>().today->heroes;
    GuildFighters reply;
    for (const HeroRecord& hero : heroRecords(role))
        if (hero.level >= rules<Terms>().heroLevel || HeroRules::isLead(hero.resId))
            reply.heroes.push_back({hero.id, hero.resId, hero.cls, hero.level, hero.star, hero.pos,
                int(std::ranges::count(fought, hero.id))});
    return reply;
}

GuildFighters choose(Role& role, const Guild::chooseCard&)
{
    // Called only to refuse who has no guild.
    guildOf(role);
    // Having no strikes left is told in the reply here, while strikeHim() refuses it as an error.
    if (role.get<GuildStrikes>().left() < 1)
        return {.isRefused = 1};
    return fightersOf(role);
}

// A row with lead_role changes two rules at once: the leading hero must be in the team, and he may
// go though he has fought today. For the other heroes, and in other rows, once a day holds.
void checkTeam(Role& role, const Row& row, const std::vector<TeamSlot>& team)
{
    if (row.lead_role && !hasLead(role, team))
        refuse(LeadStays);
    const auto heroes = fightersOf(role).heroes;
    for (const TeamSlot& slot : team) {
        const auto hero = std::ranges::find(heroes, slot.hero, &GuildFighters::Hero::id);
        // This turns away heroes he doesn't own as well as those below the level, since
        // fightersOf() lists neither.
        if (hero == heroes.end())
            refuse(Error::BadMessage);
        if (hero->hasFought && !(row.lead_role && HeroRules::isLead(hero->resId)))
            refuse(HasFought);
    }
}

// Each drop has its own throw, so a strike can bring several or none. Ratios are parts of 10000:
// below() gives 0 to 9999, so 2500 hits one time in four. The four drop columns must be equally
// long, as one index reads them all.
std::vector<RewardTriple> drops(const Row& row, Dice& dice)
{
    std::vector<RewardTriple> drops;
    for (size_t i = 0; i < row.dropIds.size(); i++)
        if (dice.below(10000) < row.dropRatio[i])
            drops.push_back({ITEM_TYPE(row.dropTypes[i]), row.dropIds[i], row.dropNums[i]});
    return drops;
}

// All that can turn the strike down comes before the strike is counted, so a refused one costs
// neither a strike nor a hero's turn. Then it is booked, fought, and its drops are thrown and
// given.
GuildStrike strikeHim(Role& role, const Guild::unionFBfight& message)
{
    const Row& row = rowOf(message.id);
    if (message.sysId != row.sys_id)
        refuse(Error::BadMessage);
    const State state = stateOf(role, row);
    // Another member may have slain him meanwhile, so this is told in the reply and not as a
    // refusal.
    if (state == State::Slain)
        return {.isSlain = 1};
    if (state == State::Closed || furthestStage(role) < row.battle)
        refuse(Closed);
    if (role.get<GuildStrikes>().left() < 1)
        refuse(NoStrikes);
    const auto team = sentTeam(message.fmt);
    checkTeam(role, row, team);
    // The dice haven't been thrown yet, so there must be room for everything the row could drop,
    // not just for what will.
    if (auto full = fullBags(role, rewardsOf(row.dropTypes, row.dropIds, row.dropNums)); !full.empty())
        return {.isFull = 1, .fullBags = std::move(full)};

    auto& today = *role.get<GuildStrikes>().today;
    today.strikes++;
    for (const TeamSlot& slot : team)
        today.heroes.push_back(slot.hero);
    Struck struck = strike(role, row, teamOf(role, team));
    GuildStrike reply{.damage = struck.damage, .rewards = drops(row, role.world.dice)};
    reply.fight.emplace().records.value = std::move(struck.record);
    give(role, reply.rewards);
    return reply;
}

// Whoever has struck a boss may take his reward once the boss is slain. Full bags are reported
// before anything is marked, so he can make room and ask again.
GuildBossReward take(Role& role, const Guild::getFubenReward& message)
{
    constexpr int s_weekIsOver = 2900098;  // Whoever sees him slain looks at the last one.
    const Row& row = rowOf(message.id);
    const Reward reward = rewardOf(role, row);
    if (reward == Reward::Taken)
        refuse(Taken);
    if (reward == Reward::NotHis || stateOf(role, row) != State::Slain)
        refuse(s_weekIsOver);
    const auto rewards = rewardsOf(row);
    if (auto full = fullBags(role, rewards); !full.empty())
        return {std::move(full)};
    // Both at() calls find their entry: past the checks above he has at least one strike on this
    // boss. The mark is set before the goods are given.
    bossesOf(role.world, guildOf(role).id).struck.at(row.id).strikers.at(role.id).rewarded = true;
    give(role, rewards);
    return {};
}

// Adds up each present member's strikes and damage over all bosses of the dungeon. Who hasn't
// struck is left out, and so is a striker who is no longer in the guild.
GuildStrikers ranking(Role& role, const Guild::showHurtList&)
{
    const GuildRecord& guild = guildOf(role);
    const GuildBosses& bosses = bossesOf(role.world, guild.id);
    GuildStrikers reply;
    for (const Person& person : people(role)) {
        if (person.guild != guild.id)
            continue;
        GuildBosses::Striker all;
        for (const Row& row : table<Row>()) {
            const auto one = bosses.strikerOf(row, person.id);
            all.strikes += one.strikes;
            all.damage += one.damage;
            // Keeps the earliest time; 0 means none so far. Bosses he hasn't struck are passed
            // over, or their empty time could win. Times 0, 500 and 300 give 300.
            if (one.strikes && (all.since == 0 || one.since < all.since))
                all.since = one.since;
        }
        if (all.strikes)
            reply.list.push_back({person.accountFor(role), person.name, person.level, all.strikes, all.damage,
                all.since * 1000});
    }
    return reply;
}

const Handler entering(enter);
const Handler looking(look);
const Handler choosing(choose);
const Handler striking(strikeHim);
const Handler taking(take);
const Handler listing(ranking);

}
