// The elite ladder: each step opens the next, and all share the day's tries. A lost fight takes none.
#include "data/data_item_item.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/actbattle/Spoils.h"
#include "server/game/battle/Campaign.h"
#include "server/game/battle/Winning.h"
#include "server/game/fight/Fight.h"
#include "server/game/fmt/Places.h"

namespace {

using Step = data_jingyingfuben_jingyingfuben;
constexpr int s_ticket = 4036;  // Good for another try when the day's are used up.

struct EliteVip {
    static constexpr auto section = "vip";
    std::vector<int> tries;
    void fields(auto& field) { field("elite_tries", tries); }
};

// A boss tells his side of a field when the player has been through it.
int openSteps(Role& role)
{
    // Gives the highest step that may be fought. With 4 climbed it is 5 once the campaign has
    // passed the fifth step's prebattle stage or has a grade for it, and 4 until then. Above the
    // last step find gives null, and the number stays as it is.
    const int climbed = role.get<Dungeons>().climbed;
    const Step* next = table<Step>().find(climbed + 1);
    const auto& campaign = role.get<Campaign>();
    const bool isOpen
        = next && (campaign.furthest > next->prebattle || campaign.grades.contains(next->prebattle));
    return climbed + isOpen;
}

// The first row's week holds for the whole ladder. Weekdays count from 1, hence the - 1.
int todaysTries(Role& role)
{
    const auto& ofDay = table<Step>().begin()->arr_num;
    return role.get<Dungeons>().today->elites.left(ofDay[size_t(Days::weekday()) - 1]);
}

// Unlike in the activity dungeons, left has the tickets in it. The price grows with each try
// bought today: from 50, with an addprice of 10, the third costs 70.
DungeonTries triesOf(Role& role)
{
    const int bought = role.get<Dungeons>().today->elites.bought;
    const Step& any = *table<Step>().begin();
    return {.left = todaysTries(role) + int(held(role, s_ticket)),
        .bought = bought,
        .price = any.price + any.addprice * bought,
        .limit = byVip(role, rules<EliteVip>().tries)};
}

// The day's own tries go first, and a ticket when they are used up. That is why this looks at
// todaysTries and not at triesOf, which mixes the two.
void useTry(Role& role)
{
    if (todaysTries(role) > 0)
        role.get<Dungeons>().today->elites.used++;
    else
        pay(role, RewardTriple{.id = s_ticket}, Dungeons::NoTries);
}

// The page gets the number below the highest open step: with 4 climbed that is 4 if the fifth is
// open, and 3 if it isn't.
EliteLadder ladder(Role& role, const JingyingFuBenList&)
{
    return {openSteps(role) - 1, triesOf(role), role.get<Purse>().gold};
}

// Who still has a ticket can't buy, since left counts it. The price is taken from the tries as
// they were before bought goes up.
DungeonTryBought buy(Role& role, const buyEliteTimes&)
{
    const DungeonTries tries = triesOf(role);
    if (tries.left > 0)
        refuse(Dungeons::TriesLeft);
    if (tries.bought >= tries.limit)
        refuse(Dungeons::BoughtAll);
    pay(role, {.id = Money::gold, .num = tries.price});
    role.get<Dungeons>().today->elites.bought++;
    const DungeonTries now = triesOf(role);
    return {now.left, now.bought, now.price, role.get<Purse>().gold};
}

// The table has bare ids here; each one's type comes from the item table.
std::vector<RewardTriple> shownBy(const Step& step)
{
    std::vector<RewardTriple> things;
    for (const int id : step.arr_icon)
        things.push_back({ITEM_TYPE(table<data_item_item>()[id].type), id});
    return things;
}

// Steps below the highest open one pass too, so a step can be fought again.
void mayClimb(Role& role, const Step& step)
{
    needOpen(role, OPENCHECK_TYPE::JiYing_FuBen);
    if (step.id > openSteps(role))
        refuse(Error::NotOpen);
    if (triesOf(role).left < 1)
        refuse(Dungeons::NoTries);
    if (!fullBags(role, shownBy(step)).empty())
        refuse(Dungeons::BagsFull);
}

EliteFought climb(Role& role, const elitePve& message)
{
    const Step* step = table<Step>().find(message.id);
    if (!step)
        refuse(Error::BadMessage);
    const int number = message.npc.value_or(1);
    // Later waves of a fight skip these checks.
    if (number == 1)
        mayClimb(role, *step);
    const Wave wave = fightWave(
        role, "elite " + std::to_string(step->id), step->npc, number, FIGHT_ROUNDS, ownTeam(role));
    EliteFought reply{.waves = {wave.record}};
    if (wave.isWon()) {
        // Comes before the progress and the rewards, so that a refusal for want of a try or ticket
        // leaves both untouched.
        useTry(role);
        int& climbed = role.get<Dungeons>().climbed;
        // Winning step 3 again with 7 climbed leaves 7.
        climbed = std::max(climbed, step->id);
        count(role, Deed::EliteFight);  // Who hears of it looks how far he has come.
        reply.things = eliteSpoils(shownBy(*step), role.world.dice);
        reply.coins
            = {{.id = Money::silver, .num = step->silver}, {.id = Money::heroSoul, .num = step->xiahun},
                {.id = Money::experience, .num = fightExperience(role.get<Profile>().level)}};
        // A step may have no silver or souls; such entries are shown neither in the reply nor
        // given.
        std::erase_if(reply.coins, [](const RewardTriple& coin) { return coin.num < 1; });
        give(role, reply.things);
        give(role, reply.coins);
    }
    // Read after climbed has changed, so a step that this win has opened is already in it. Level
    // and experience likewise follow the giving.
    reply.next = {.climbed = openSteps(role) - 1, .wave = wave.isLast ? 0 : number};
    reply.level = role.get<Profile>().level;
    reply.exp = role.get<Profile>().exp;
    return reply;
}

const Handler ladders(ladder);
const Handler purchases(buy);
const Handler fights(climb);
// Tickets count here, by way of triesOf. The place is tested first because triesOf doesn't look at
// whether it is open.
const RedDot dot([](Role& role, RedDots& dots) {
    if (openPlaces(role, OPENCHECK_TYPE::JiYing_FuBen))
        dots.eliteTries = triesOf(role).left;
});

}
