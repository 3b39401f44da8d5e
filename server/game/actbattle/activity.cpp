// The activity dungeons. Each has its days, its level, its own tries, and a ticket for one more. A lost fight
// takes none; from the rich nobody comes back without having done some damage.
#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_npc_npc.h"
#include "rules/FightScenes.h"
#include "rules/RobbingRules.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/actbattle/Spoils.h"
#include "server/game/fight/Fight.h"
#include "server/game/fmt/Places.h"

namespace {

using Activity = data_huodongfuben_huodongfuben;

// The number of tries that may be bought in a day, by VIP level; stateOf picks the entry with
// byVip.
struct ActivityVip {
    static constexpr auto section = "vip";
    std::vector<int> tries;
    void fields(auto& field) { field("dungeon_tries", tries); }
};

// Zero means closed, and the other functions here test for just that. It comes about when the
// place isn't open, the level is too low, or the table has 0 for this weekday. A dungeon with a
// level for each difficulty opens with the first of them. Weekdays count from 1, so day 3 reads
// arr_num[2].
int triesADay(Role& role, const Activity& activity)
{
    const int level = activity.arr_prebattle.empty() ? *activity.prebattle : activity.arr_prebattle[0];
    const bool isOpen = openPlaces(role, OPENCHECK_TYPE::HuoDong_FuBen) && role.get<Profile>().level >= level;
    return isOpen ? activity.arr_num[size_t(Days::weekday()) - 1] : 0;
}

// Listing, buying, fighting and the red dot all reckon from this state, so they agree on what is
// left. It is worked out anew at each call: after a change to the day's record, ask again instead
// of keeping an old one.
ActivityDungeonState stateOf(Role& role, const Activity& activity)
{
    constexpr int s_tickets = 4029;  // The first dungeon's follows.
    const auto& today = role.get<Dungeons>().today->activities[activity.id];
    const int tries = triesADay(role, activity);
    const auto& prices = activity.buy_price;
    ActivityDungeonState state{.openCnt = tries, .itemId = s_tickets + activity.id};
    state.num = int(held(role, state.itemId));
    // A closed dungeon has no tries left, whatever was bought. The count of bought tries is the
    // index of the next price and stops at the last one: with three prices, the first try costs
    // prices[0], and the fourth costs prices[2] again.
    state.tries = {.left = tries ? today.left(tries) : 0,
        .bought = today.bought,
        .price = prices[std::min(size_t(today.bought), prices.size() - 1)],
        .limit = activity.isbuy ? byVip(role, rules<ActivityVip>().tries) : 0};
    return state;
}

ActivityDungeons list(Role& role, const HuoDongFuBenList&)
{
    // Closed dungeons are listed too, with an openCnt of 0.
    ActivityDungeons reply{.gold = role.get<Purse>().gold};
    for (const Activity& activity : table<Activity>())
        reply.all[activity.id] = stateOf(role, activity);
    return reply;
}

// A try is sold while the dungeon is open, none is left and the VIP limit isn't reached. Tickets
// don't stand in the way, as tries.left doesn't count them.
DungeonTryBought buy(Role& role, const buyActTimes& message)
{
    const Activity& activity = activityOf(message.aid);
    const ActivityDungeonState state = stateOf(role, activity);
    if (!state.openCnt)
        refuse(Error::Outdated);
    if (state.tries.left > 0)
        refuse(Dungeons::TriesLeft);
    if (state.tries.bought >= state.tries.limit)
        refuse(Dungeons::BoughtAll);
    // The price depends on how many were bought, so it is paid before the count goes up. The reply
    // then takes a fresh state, which has the price of the next one.
    pay(role, {.id = Money::gold, .num = state.tries.price});
    role.get<Dungeons>().today->activities[activity.id].bought++;
    const DungeonTries now = stateOf(role, activity).tries;
    return {now.left, now.bought, now.price, role.get<Purse>().gold};
}

// Difficulty counts from 0 here, while messages count from 1. dropid and droptype run side by
// side: the same index in both makes one thing.
std::vector<RewardTriple> shownBy(const Activity& activity, size_t difficulty)
{
    std::vector<RewardTriple> things;
    for (size_t i = 0; i < activity.dropid[difficulty].size(); i++)
        things.push_back({ITEM_TYPE(activity.droptype[difficulty][i]), activity.dropid[difficulty][i]});
    return things;
}

// Takes the things of every difficulty together, so a full bag counts even if the difficulty he
// picks would put nothing in it. The check request and mayFight both ask here, and so give the
// same answer.
std::vector<FullBag> fullBagsFor(Role& role, const Activity& activity)
{
    std::vector<RewardTriple> all;
    for (int difficulty = 0; difficulty < activity.diff_cnt; difficulty++)
        for (const RewardTriple& thing : shownBy(activity, size_t(difficulty)))
            all.push_back(thing);
    return fullBags(role, all);
}

challengeFuben::check::Reply check(Role& role, const challengeFuben::check& message)
{
    return {fullBagsFor(role, activityOf(message.aid))};
}

// Asked before the first wave. It takes nothing: a ticket in the bag is as good as a try here, and
// useTry settles later which of them goes.
void mayFight(Role& role, const Activity& activity)
{
    const ActivityDungeonState state = stateOf(role, activity);
    if (!state.openCnt)
        refuse(Error::Outdated);
    if (state.tries.left < 1 && state.num < 1)
        refuse(Dungeons::NoTries);
    if (!fullBagsFor(role, activity).empty())
        refuse(Dungeons::BagsFull);
}

// The day's tries go before tickets. The state is reckoned anew, as the day may have changed since
// mayFight; if the dungeon has closed meanwhile, neither a try nor a ticket is taken, and the deed
// isn't counted.
void useTry(Role& role, const Activity& activity)
{
    const ActivityDungeonState state = stateOf(role, activity);
    if (!state.openCnt)
        return;  // The fight began yesterday.
    if (state.tries.left > 0)
        role.get<Dungeons>().today->activities[activity.id].used++;
    else
        pay(role, RewardTriple{.id = state.itemId}, Dungeons::NoTries);
    count(role, Deed::DungeonFight);
}

// One fight with the player's own line-up, not a team sent with the message. The try is used
// without a look at who won, and the silver follows from the damage done.
DungeonFought rob(Role& role, const Activity& activity)
{
    mayFight(role, activity);
    const Wave wave = fightWave(role, "the rich", activity.npc, 1, SHORT_FIGHT_ROUNDS, ownTeam(role));
    useTry(role, activity);
    DungeonFought reply{
        .waves = {wave.record}, .damage = BattleScript::damageToFoes(wave.record), .power = wave.power};
    reply.coins = {{.id = Money::silver, .num = int(RobbingRules::silver(reply.damage))}};
    give(role, reply.coins);
    return reply;
}

// Who stands there, by difficulty and wave.
std::vector<std::vector<int>> foesOf(const Activity& activity)
{
    std::vector<std::vector<int>> foes;
    Message::Fault fault;
    // The table keeps the foes as JSON text, a list of waves for each difficulty. Text that can't
    // be read is an error in the data and not in the request, so it throws a logic_error and
    // doesn't refuse.
    if (!Message::read(*Json::parse(*activity.npcid), foes, Message::Reading::Exact, fault))
        throw std::logic_error("foes of an activity: " + fault.text());
    return foes;
}

// Called once for each wave. The first one brings the team and passes the checks; for later ones
// the team stays empty and fightWave gets just the wave's number. A message without a number or a
// difficulty means 1.
DungeonFought fightActivity(Role& role, const actPve& message)
{
    const Activity& activity = activityOf(message.aid);
    const int number = message.npc.value_or(1);
    // The rich have a single wave, so another number is refused. The comma gives both branches the
    // type DungeonFought, which the conditional needs.
    if (activity.id == RobbingRules::dungeon)
        return number == 1 ? rob(role, activity) : (refuse(Error::BadMessage), DungeonFought());

    const int difficulty = message.npcLv.value_or(1);
    // Must stay ahead of the lookups below, which use difficulty - 1 as an index.
    if (difficulty < 1 || difficulty > activity.diff_cnt)
        refuse(Error::BadMessage);
    std::vector<TeamSlot> team;
    if (number == 1) {
        mayFight(role, activity);
        // triesADay has looked at the first difficulty's level; a harder one can ask for more.
        if (role.get<Profile>().level < activity.arr_prebattle[size_t(difficulty) - 1])
            refuse(Error::NotOpen);
        team = sentTeam(message.fmt.value_or(""));
        if (activity.lead_role && !hasLead(role, team))
            refuse(Dungeons::LeadStays);
    }
    const auto foes = foesOf(activity)[size_t(difficulty) - 1];
    // Difficulty 3 of dungeon 2 is named "activity 2.3".
    const Wave wave
        = fightWave(role, "activity " + std::to_string(activity.id) + "." + std::to_string(difficulty), foes,
            number, FIGHT_ROUNDS, team);
    DungeonFought reply{.waves = {wave.record}, .next = {wave.isLast ? 0 : number}, .power = wave.power};
    if (wave.isWon()) {
        // The try goes first: if neither a try nor a ticket is left by now, the refusal comes
        // before anything is drawn or given.
        useTry(role, activity);
        reply.things = activitySpoils(shownBy(activity, size_t(difficulty) - 1), difficulty, role.world.dice);
        // The pay goes by the level of the first foe of this difficulty, not by the player's.
        reply.coins = dungeonPay(int(table<data_npc_npc>()[foes[0]].level));
        give(role, reply.things);
        give(role, reply.coins);
    }
    return reply;
}

const Handler lists(list);
const Handler purchases(buy);
const Handler checks(check);
const Handler fights(fightActivity);
// Closed dungeons add 0, and tickets aren't counted.
const RedDot dot([](Role& role, RedDots& dots) {
    for (const Activity& activity : table<Activity>())
        dots.activityTries += stateOf(role, activity).tries.left;
});

}
