/*
 * Runs a member's workshop, where one product at a time is made. start counts or charges the run
 * and fixes product and end; enter and check hand the product over once its time is up, and finish
 * does so earlier for gold. All three end in takeProducts, which frees the line, so one product
 * can't be given twice. The state is in GuildWork, which belongs to the player. workshopLines
 * works out what each line gives from the building's level and the player's, for the screen as
 * well as for start.
 */
#include "data/data_item_item.h"
#include "data/data_union_gongfang_union_gongfang.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/Tries.h"
#include "server/game/Unloaded.h"
#include "server/game/union/Buildings.h"

namespace {

constexpr int64_t s_hour = 60 * 60;

struct Terms {
    static constexpr auto section = "guild_works";
    struct Workshop {
        int free = 0, extra = 0, extraCost = 0;
        int hours = 0, fastHours = 0;
        void fields(auto& field)
        {
            field("free", free);
            field("extra", extra);
            field("extra_cost", extraCost);
            field("hours", hours);
            field("fast_hours", fastHours);
        }
    };
    Workshop workshop;
    void fields(auto& field) { field("workshop", workshop); }
};
const Terms::Workshop& terms()
{
    return rules<Terms>().workshop;
}

// What a member makes is his own: it waits for him, also when he has changed guilds.
struct GuildWork {
    static constexpr auto part = "guildWork";
    // used counts the free runs of the day and bought the extra ones paid with gold.
    Daily<Tries> runs;
    int line = 0;  // 0: nothing is being made.
    WorkshopPace pace = WorkshopPace::Normal;
    Until ends;
    // Settled when the work starts, so a higher level or another guild doesn't change what is
    // already being made.
    RewardTriple product;
    // What enter has handed over last, kept so that finish can still answer a client that asks for
    // it afterwards.
    Unloaded unloaded;

    // Passes on the longer of the two paces, whichever is running: with 8 and 4 hours that is
    // 28800 seconds.
    int64_t left() const { return ends.left(std::max(terms().hours, terms().fastHours) * s_hour); }
    // Stays at 0 if the rules have been lowered during the day: 1 free run with 2 used leaves 0.
    int freeRuns() { return std::max(0, terms().free - runs->used); }
    int extraRuns() { return std::max(0, terms().extra - runs->bought); }

    void fields(auto& field)
    {
        field("runs", runs);
        field("line", line);
        field("pace", pace);
        field("ends", ends);
        field("product", product);
        field("unloaded", unloaded);
    }
};

// Callers have to make sure that something is being made, as this gives the product without
// asking. Clearing line is what ends the work; product keeps its value, so it can still be named
// in the note and returned.
std::vector<RewardTriple> takeProducts(Role& role)
{
    auto& work = role.get<GuildWork>();
    work.line = 0;
    give(role, work.product);
    note(role, GuildNews::WorkDone,
        {std::to_string(work.product.num) + table<data_item_item>()[work.product.id].name});
    return {work.product};
}

// An empty result means that nothing is being made or that it isn't done yet.
std::vector<RewardTriple> takeIfDone(Role& role)
{
    const auto& work = role.get<GuildWork>();
    return work.line && work.left() <= 0 ? takeProducts(role) : std::vector<RewardTriple>();
}

GuildWorkshop enter(Role& role, const Guild::enterWorkShop&)
{
    GuildRecord& guild = guildOf(role);
    // Comes before the rest is read, so finished work is handed over and its line already shows as
    // free in the same reply.
    GuildWorkshop reply{.rewards = takeIfDone(role)};
    auto& work = role.get<GuildWork>();
    if (!reply.rewards.empty())
        work.unloaded = {Since::now(), reply.rewards};
    reply.level = guild.level(GUILD_BUILD_TYPE::zuofang);
    reply.funds = guild.funds;
    reply.gold = held(role, Money::gold);
    reply.freeRuns = work.freeRuns();
    reply.extraRuns = work.extraRuns();
    reply.extraCost = terms().extraCost;
    reply.lines = workshopLines(role);
    if (work.line) {
        reply.isIdle = 0;
        reply.line = work.line;
        reply.seconds = work.left();
        reply.pace = work.pace;
    }
    return reply;
}

WorkshopStarted start(Role& role, const Guild::unionWorkShopProduct& message)
{
    enum : int {
        NoRuns = 2900027,
        IsBusy = 2900028,
        IsLocked = 2900029,
        TooPoorForFast = 2900047,
        TooPoorForMore = 2900050
    };
    checkGuild(role, message.unionid);
    auto& work = role.get<GuildWork>();
    const auto lines = workshopLines(role);
    const auto line = std::ranges::find(lines, message.line, &WorkshopLine::id);
    const bool isFast = message.pace == WorkshopPace::Fast;
    if (line == lines.end() || (!isFast && message.pace != WorkshopPace::Normal))
        refuse(Error::BadMessage);
    if (line->isLocked)
        refuse(IsLocked);
    // Finished work that nobody has fetched counts as busy, too, because only takeProducts clears
    // the line.
    if (work.line)
        refuse(IsBusy);

    // Gold is asked for only when the free runs are used up: with 1 free and 2 extra, the second
    // and third run of a day cost extraCost each, and a fourth is refused. The price for the fast
    // pace comes on top of either kind.
    if (work.freeRuns() > 0) {
        work.runs->used++;
    } else if (work.extraRuns() > 0) {
        pay(role, {.id = Money::gold, .num = terms().extraCost}, TooPoorForMore);
        work.runs->bought++;
    } else {
        refuse(NoRuns);
    }
    if (isFast)
        pay(role,
            {.id = Money::gold, .num = table<data_union_gongfang_union_gongfang>()[line->id].fast_build_gold},
            TooPoorForFast);

    const int64_t seconds = (isFast ? terms().fastHours : terms().hours) * s_hour;
    // The rewards of earlier work are forgotten, so finish can't tell them again for this one.
    work.unloaded = {};
    work.line = line->id;
    work.pace = message.pace;
    work.ends = Until::in(seconds);
    work.product = {line->itemType, line->itemId, isFast ? line->fastNum : line->normalNum};
    return {seconds, held(role, Money::gold), work.freeRuns(), work.extraRuns(), terms().extraCost};
}

WorkshopFinished finish(Role& role, const Guild::unionWorkShopGetReward& message)
{
    constexpr int s_tooPoor = 2900051;
    checkGuild(role, message.unionId);
    auto& work = role.get<GuildWork>();
    // Nothing is being made, perhaps because enter has already handed it over, so the answer comes
    // from unloaded and nothing is given or paid.
    if (!work.line)
        return {held(role, Money::gold), work.unloaded.tellAgain(Error::Outdated)};
    // The price is the same for a whole run as for its last second, and nothing is paid once the
    // time is up.
    if (work.left() > 0)
        pay(role,
            {.id = Money::gold, .num = table<data_union_gongfang_union_gongfang>()[work.line].end_cost_gold},
            s_tooPoor);
    WorkshopFinished reply{.rewards = takeProducts(role)};
    reply.gold = held(role, Money::gold);
    return reply;
}

WorkshopTime check(Role& role, const Guild::checkWorkShopTime&)
{
    guildOf(role);
    const auto& work = role.get<GuildWork>();
    if (work.line && work.left() > 0)
        return {.stillRuns = 1, .seconds = work.left()};
    return {.rewards = takeIfDone(role)};
}

const Handler entering(enter);
const Handler starting(start);
const Handler finishing(finish);
const Handler checking(check);

}

// Locked lines are listed as well, which lets start tell a locked line from one that doesn't
// exist.
std::vector<WorkshopLine> workshopLines(Role& role)
{
    const int level = guildOf(role).level(GUILD_BUILD_TYPE::zuofang);
    const int own = role.get<Profile>().level;
    std::vector<WorkshopLine> lines;
    for (const auto& row : table<data_union_gongfang_union_gongfang>()) {
        // In a building of level 2, a line that needs level 5 is counted with 5. With play_num 3,
        // gongfang_num 10 and a player of level 20 it promises 3 * 20 + 10 * 5 = 110. The fast
        // amounts have columns of their own and needn't be double.
        const int counted = std::max(level, row.level);  // A locked line tells what it will give.
        lines.push_back({.id = row.id,
            .isLocked = level < row.level,
            .itemId = row.itemid,
            .itemType = ITEM_TYPE(row.type),
            .normalNum = row.play_num * own + row.gongfang_num * counted,
            .fastNum = row.double_play_num * own + row.double_gongfang_num * counted});
    }
    return lines;
}
