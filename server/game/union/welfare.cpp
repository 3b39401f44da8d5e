// The gift of the week, the feast, and when gatherings begin by themselves.
#include "network/messages/union/welfare.h"

#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/News.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Gathering.h"

namespace {

// The feast's state in each guild, its cost and its beginning all go through this object; what a
// single player has had of it is kept in Taken.
const Gathering feast(AutoStart::Feast, "feast", GuildNews::FeastBegins);

// Reads only some fields of the guild_works section. The workshop has a Terms of its own for the
// same section, and the unnamed namespaces keep the two types apart.
struct Terms {
    static constexpr auto section = "guild_works";
    struct Gift {
        int id = 0;
        int fixed = 0, player = 0, hall = 0;  // And more with each level of these.
        void fields(auto& field)
        {
            field("id", id);
            field("fixed", fixed);
            field("player", player);
            field("hall", hall);
        }
    };
    struct Weekly {
        int days = 0;  // In the guild.
        int level = 0;  // Of the player.
        int cost = 0;  // In contribution.
        std::vector<Gift> gifts;
        void fields(auto& field)
        {
            field("days", days);
            field("level", level);
            field("cost", cost);
            field("gifts", gifts);
        }
    };
    struct Serving {
        int stamina = 0, endurance = 0;
        void fields(auto& field)
        {
            field("stamina", stamina);
            field("endurance", endurance);
        }
    };
    Weekly weekly;
    Serving serving;
    void fields(auto& field)
    {
        field("weekly", weekly);
        field("serving", serving);
    }
};

struct Taken {
    static constexpr auto part = "guildWelfare";
    Weekly<bool> week;
    // Keeping the beginning instead of a flag means nothing has to be reset: the next feast begins
    // at another time and so is open to him again.
    int64_t feast = 0;  // When the last one began where he had something.
    void fields(auto& field)
    {
        field("week", week);
        field("feast", feast);
    }
};

GuildWelfare weekly(Role& role)
{
    return {
        .id = GuildWelfare::Weekly, .canTake = !*role.get<Taken>().week, .cost = rules<Terms>().weekly.cost};
}

GuildWelfare feastOf(Role& role, GuildRecord& guild)
{
    using State = GuildWelfare::State;
    const auto& state = feast.of(role.world, guild);
    const auto& serving = rules<Terms>().serving;
    const int64_t left = feast.left(role.world, guild);
    // canTake only says that he hasn't eaten at the latest feast, and stays true after it is over.
    // Whoever needs to know if he can eat now has to check for Open as well, as the news below
    // does. wasToday matters only once no time is left, and parts Ended from Waits.
    return {.id = GuildWelfare::Feast,
        .canTake = state.began != role.get<Taken>().feast,
        .state = left > 0      ? State::Open
            : state.wasToday() ? State::Ended
                               : State::Waits,
        .seconds = left,
        .cost = feast.terms().cost,
        .stamina = serving.stamina,
        .endurance = serving.endurance,
        .canStart = 1,
        .start = state.start};
}

GuildWelfareList list(Role& role, const Guild::enterWelfare&)
{
    GuildRecord& guild = guildOf(role);
    GuildWelfareList reply{.list = {weekly(role), feastOf(role, guild)}};
    reply.funds = guild.funds;  // After a feast that has just begun by itself.
    reply.contribution = held(role, Money::guildContribution);
    reply.job = guild.find(role.id)->job;
    return reply;
}

// Takes the price, marks the week and then gives the gifts. Payment comes before the mark, so
// somebody too poor is refused with his week still open. The contribution in the reply is read
// after paying.
GuildWelfareTaken takeWeekly(Role& role)
{
    enum : int { TooPoor = 2900014, TooNew = 2900016, Done = 2900090 };
    constexpr int64_t s_day = 24 * 60 * 60;
    GuildRecord& guild = guildOf(role);
    const auto& terms = rules<Terms>().weekly;
    const int level = role.get<Profile>().level;
    if (*role.get<Taken>().week)
        refuse(Done);
    // Both a low level and a short time in the guild are answered with TooNew. Days are full days
    // since joining: 3 means 259200 seconds, not three midnights.
    if (level < terms.level || guild.find(role.id)->joined.gone() < terms.days * s_day)
        refuse(TooNew);
    pay(role, {.id = Money::guildContribution, .num = terms.cost}, TooPoor);
    *role.get<Taken>().week = true;
    GuildWelfareTaken reply{.contribution = held(role, Money::guildContribution)};
    // With fixed 10, player 2 and hall 5, a player of level 30 in a guild whose hall has level 4
    // gets 10 + 60 + 20 = 90.
    for (const auto& gift : terms.gifts)
        reply.rewards.push_back({ITEM_TYPE::daoju, gift.id,
            gift.fixed + gift.player * level + gift.hall * guild.level(GUILD_BUILD_TYPE::dadian)});
    give(role, reply.rewards);
    return reply;
}

GuildWelfareTaken eat(Role& role)
{
    enum : int { IsOver = 2900037, Done = 2900090 };
    GuildRecord& guild = guildOf(role);
    if (feast.left(role.world, guild) == 0)
        refuse(IsOver);
    const int64_t began = feast.of(role.world, guild).began;
    // Checks and remembers in one step: with 1000 stored and a feast begun at 5000, the first call
    // gets 1000 back and passes, the second gets 5000 back and is refused. A refusal changes
    // nothing, as the same number is stored again.
    if (std::exchange(role.get<Taken>().feast, began) == began)
        refuse(Done);
    const auto& serving = rules<Terms>().serving;
    GuildWelfareTaken reply;
    reply.rewards = {{ITEM_TYPE::daoju, Money::stamina, serving.stamina},
        {ITEM_TYPE::daoju, Money::endurance, serving.endurance}};
    give(role, reply.rewards);
    return reply;
}

GuildWelfareTaken take(Role& role, const Guild::getReward& message)
{
    switch (message.id) {
    case GuildWelfare::Weekly:
        return takeWeekly(role);
    case GuildWelfare::Feast:
        return eat(role);
    default:
        refuse(Error::BadMessage);
    }
}

GuildFeastOpened open(Role& role, const Guild::openActivities& message)
{
    if (message.id != GuildWelfare::Feast)
        refuse(Error::BadMessage);
    GuildRecord& guild = guildOf(role, GUILD_JOB_TYPE::assistant);
    // A feast that is already open is no error: begin is skipped, and the officer gets the funds
    // and the time left just like the one who opened it.
    if (feast.left(role.world, guild) == 0)  // Else another officer has lit the fire.
        feast.begin(role);
    return {guild.funds, feast.left(role.world, guild)};
}

GuildFeastTime check(Role& role, const Guild::checkTime& message)
{
    if (message.id != GuildWelfare::Feast)
        refuse(Error::BadMessage);
    const int64_t left = feast.left(role.world, guildOf(role));
    return {left > 0, left};
}

// Describes one gathering for the player's guild. A start below 0 means none is set, while 0 is
// midnight and counts as set. The kind comes from the client in setStart, so an unknown one is
// refused here.
AutoStart startOf(Role& role, int kind)
{
    const auto known = Gathering::all().find(kind);
    if (known == Gathering::all().end())
        refuse(Error::BadMessage);
    const auto& state = known->second->of(role.world, guildOf(role));
    return {.id = kind,
        .kind = kind,
        .name = known->second->terms().name,
        .isSet = state.start >= 0,
        .time = state.start,
        .status = state.wasToday() ? 2 : 1};
}

AutoStarts starts(Role& role, const Guild::autoState&)
{
    AutoStarts reply;
    for (const auto& [kind, gathering] : Gathering::all())
        reply.list.push_back(startOf(role, kind));
    return reply;
}

// The first startOf has to come before at, which would throw for an unknown kind. The second one
// is called after the change, so the reply carries the new time.
AutoStart setStart(Role& role, int kind, int minutes)
{
    GuildRecord& guild = guildOf(role, GUILD_JOB_TYPE::assistant);
    startOf(role, kind);  // Refuses what isn't there.
    Gathering::all().at(kind)->of(role.world, guild).start = minutes;
    return startOf(role, kind);
}

AutoStart set(Role& role, const Guild::setTimeState& message)
{
    // Minutes of the day, 0 to 1439, so 20:30 is 1230. Negative numbers must not get through,
    // since cancel uses -1 for no start.
    if (message.time < 0 || message.time >= 24 * 60)
        refuse(Error::BadMessage);
    return setStart(role, message.id, message.time);
}

AutoStart cancel(Role& role, const Guild::cancelAutoState& message)
{
    return setStart(role, message.id, -1);
}

const Handler listing(list);
const Handler taking(take);
const Handler opening(open);
const Handler checking(check);
const Handler telling(starts);
const Handler setting(set);
const Handler cancelling(cancel);

const News waiting([](Role& role, chat::Unread& news) {
    if (GuildRecord* guild = findGuild(role)) {
        const GuildWelfare now = feastOf(role, *guild);
        // Set only while there is something to eat and he hasn't had it yet; without a guild it
        // stays untouched.
        news.events.bbqState = now.state == GuildWelfare::State::Open && now.canTake;
    }
});

}
