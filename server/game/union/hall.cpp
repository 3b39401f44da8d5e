// Where members give, and where the guild's buildings are raised.
#include "data/data_union_juanxian_union_juanxian.h"
#include "engine/Clock.h"
#include "rules/GuildRules.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/Deeds.h"
#include "server/game/Habits.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/union/Buildings.h"

namespace {

using namespace std::chrono_literals;
using enum GUILD_BUILD_TYPE;

struct GivenToday {
    static constexpr auto part = "guildGift";
    Daily<bool> done;  // Also when he has changed guilds since.
    void fields(auto& field) { field("done", done); }
};

// Goes by the last gift noted on each present member, so a gift leaves the count with the member
// who made it.
int givenToday(const GuildRecord& guild)
{
    return int(
        std::ranges::count_if(guild.members, [](const auto& member) { return member.gift.isToday(); }));
}

// Reads the guild's log from its end, so the newest gifts come first. The log holds other news
// too; only gifts count towards the limit of 30. The three words are numbers in the order in which
// donate() notes them.
std::vector<GuildGift> gifts(Role& role)
{
    constexpr size_t s_most = 30;
    std::map<int64_t, std::string> names;
    for (const Person& person : people(role))
        names[person.id] = person.name;
    std::vector<GuildGift> gifts;
    const auto& log = role.world.get<GuildLog>().of[role.get<Profile>().guild];
    for (auto entry = log.rbegin(); entry != log.rend() && gifts.size() < s_most; ++entry)
        if (entry->news == GuildNews::SilverGiven || entry->news == GuildNews::GoldGiven)
            gifts.push_back({names[entry->role], std::stoi(entry->words[0]), std::stoi(entry->words[1]),
                std::stoi(entry->words[2])});
    return gifts;
}

GuildHall enter(Role& role, const Guild::enterMainBuilding&)
{
    GuildRecord& guild = guildOf(role);
    // The members told here are the places the guild has, not the people in it. donate() measures
    // the day's gifts against the same number.
    return {.vip = role.get<Profile>().vip,
        .given = givenToday(guild),
        .members = guild.room(),
        .hasGiven = *role.get<GivenToday>().done,
        .level = guild.level(dadian),
        .funds = guild.funds,
        .gifts = gifts(role)};
}

GuildDonation give(Role& role, const Guild::unionDonate& message)
{
    checkGuild(role, message.unionid);
    donate(role, message.donatetype);
    // Read after donate(), so that the gift is already paid.
    const MoneyLeft money = moneyLeft(role);
    return {money.silver, money.gold};
}

BuildingRaised raiseOne(Role& role, const Guild::unionLevelUp& message)
{
    checkGuild(role, message.unionid);
    const GUILD_BUILD_TYPE building = message.buildtype;
    // The message names the level to be reached. At level 4 it must say 5; if somebody has raised
    // it to 5 meanwhile, 5 + 1 no longer fits and nobody pays for a step he didn't mean. Buildings
    // without a highest level are left to raise(), which refuses them.
    if (GuildRules::highest(building) > 0 && guildOf(role).level(building) + 1 != message.level)
        refuse(Error::Outdated);  // Another officer was faster.
    raise(role, building);
    GuildRecord& guild = guildOf(role);
    BuildingRaised raised{.level = guild.level(building), .funds = guild.funds};
    // A higher hall can change the guild's room and a higher workshop its lines, so these go along
    // with the reply.
    if (building == dadian)
        raised.members = guild.room();
    if (building == zuofang)
        raised.lines = workshopLines(role);
    return raised;
}

const Handler entering(enter);
const Handler giving(give);
const Handler raising(raiseOne);

GuildNews newsOf(GUILD_BUILD_TYPE building)
{
    switch (building) {
    case zuofang:
        return GuildNews::WorkshopRaised;
    case shop:
        return GuildNews::ShopRaised;
    case qinglong:
        return GuildNews::DragonHallRaised;
    case fuben:
        return GuildNews::DungeonRaised;
    default:
        return GuildNews::HallRaised;
    }
}

// Where one of the others leads, he raises what is lowest, and leaves something for the fire.
void build(Role& leader, GuildRecord& guild)
{
    constexpr int s_reserve = 2000;
    // The hall is the choice unless something stands lower, and of equals the first in the list
    // wins. With the hall at 5, workshop 4, shop 3, dragon hall 3 and dungeon 5, it is the shop.
    GUILD_BUILD_TYPE next = dadian;
    for (const auto building : {zuofang, shop, qinglong, fuben})
        if (guild.level(building) < std::min(guild.level(dadian), guild.level(next)))
            next = building;
    // A step that costs 3000 waits until the funds hold 5000.
    if (guild.level(next) < GuildRules::highest(next)
        && guild.funds >= GuildRules::cost(next, guild.level(next)) + s_reserve)
        raise(leader, next);
}

const Habit life("guildGift", {.every = 24h}, [](Role& other) {
    enum { Silver = 1, Gold = 2 };
    constexpr double s_gives = 0.6, s_gold = 0.05;
    GuildRecord* guild = findGuild(other);
    if (!guild || !other.world.dice.happens(s_gives))
        return;
    // The chance of gold grows with vip: at 4 it is 0.05 * 4 = 0.2, at 0 there is none.
    donate(other, other.world.dice.happens(s_gold * other.get<Profile>().vip) ? Gold : Silver);
    // After the gift, so that the leader's own money already counts towards the building.
    if (guild->leader().role == other.id)
        build(other, *guild);
});

}

// For messages that name a guild: it must be the one he is in now, or the message is refused.
void checkGuild(Role& role, int guild)
{
    if (guildOf(role).id != guild)
        refuse(Error::BadMessage);
}

// Everything is checked before anything is changed, and the payment, which can still refuse, comes
// before the day is marked as done. A gift has three amounts: number is what he pays, addmoney
// what the guild's funds gain, requirements what he gets as contribution.
void donate(Role& role, int id)
{
    enum : int { TooLittleSilver = 2900022, TooLittleGold = 2900023, HasGiven = 2900024, Enough = 2900081 };
    GuildRecord& guild = guildOf(role);
    const auto* gift = table<data_union_juanxian_union_juanxian>().find(id);
    if (!gift || role.get<Profile>().vip < gift->nedvip)
        refuse(Error::BadMessage);
    if (*role.get<GivenToday>().done)
        refuse(HasGiven);
    if (givenToday(guild) >= guild.room())
        refuse(Enough);
    const bool isGold = gift->type == 2;
    pay(role, {.id = isGold ? Money::gold : Money::silver, .num = gift->number},
        isGold ? TooLittleGold : TooLittleSilver);
    *role.get<GivenToday>().done = true;
    guild.funds += gift->addmoney;
    contribute(role, gift->requirements);
    // Replaces his earlier gift; its time is what givenToday() goes by.
    guild.find(role.id)->gift = {Clock::seconds(), isGold, gift->number};
    // gifts() turns these words back into numbers by position, so their order and plain digits
    // must stay.
    note(role, isGold ? GuildNews::GoldGiven : GuildNews::SilverGiven,
        {std::to_string(gift->number), std::to_string(gift->requirements), std::to_string(gift->addmoney)});
    count(role, Deed::GuildDonation);
}

// Takes a building one level up at the guild's expense. Nothing changes until the officer's job,
// the highest level, the needed building and the funds have all passed.
void raise(Role& officer, GUILD_BUILD_TYPE building)
{
    enum : int { IsHighest = 2900021, TooPoor = 2900025, NeedsAnother = 2900026 };
    GuildRecord& guild = guildOf(officer, GUILD_JOB_TYPE::assistant);
    if (GuildRules::highest(building) == 0)
        refuse(Error::BadMessage);
    // A reference into the guild's record, so the increment below is what raises the building.
    int& level = guild.level(building);
    if (level >= GuildRules::highest(building))
        refuse(IsHighest);
    // Some steps need another building at a certain level first; without such a need this passes.
    if (const auto need = GuildRules::need(building, level);
        need && guild.level(need->building) < need->level)
        refuse(NeedsAnother);
    // Both need and cost go by the level it has now: the step from 3 to 4 is priced with 3.
    const int64_t cost = GuildRules::cost(building, level);
    if (guild.funds < cost)
        refuse(TooPoor);
    guild.funds -= cost;
    level++;
    // Noted after the increment, so the news tells the new level.
    note(officer, newsOf(building), {std::to_string(level)});
}
