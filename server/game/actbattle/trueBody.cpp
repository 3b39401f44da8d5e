// True bodies: a hero meets himself as he was, and has to be there for it. A lost fight takes no try.
#include "data/data_zhenshenfuben_zhenshenfuben.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/actbattle/Spoils.h"
#include "server/game/fight/Fight.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Owned.h"

namespace {

using TrueBody = data_zhenshenfuben_zhenshenfuben;

// The day's tries, the price of the first one bought, and what each further one costs more.
struct TrueBodyRules {
    static constexpr auto section = "true_bodies";
    int tries = 0, gold = 0, goldMore = 0;
    void fields(auto& field)
    {
        field("tries", tries);
        field("gold", gold);
        field("gold_more", goldMore);
    }
};

bool isOpen(Role& role)
{
    return openPlaces(role, OPENCHECK_TYPE::ZhenShen_FuBen) > 0;
}

// Closed counts as none left, so the list, the fight and the red dot need no test of their own for
// it.
int triesLeft(Role& role)
{
    return isOpen(role) ? role.get<Dungeons>().today->trueBodies.left(rules<TrueBodyRules>().tries) : 0;
}

// With gold at 50 and gold_more at 25, the third try of a day costs 100. The leading :: is needed:
// the local variable hides the function of the same name, even in its own initializer.
int price(Role& role)
{
    const auto& rules = ::rules<TrueBodyRules>();
    return rules.gold + rules.goldMore * role.get<Dungeons>().today->trueBodies.bought;
}

// Looks for the card among his heroes, whichever copy it is; their own ids don't matter.
bool ownsHero(Role& role, int card)
{
    return std::ranges::any_of(
        role.get<Heroes>().all, [card](const auto& entry) { return entry.second.card == card; });
}

// Those who can be met come first.
TrueBodies list(Role& role, const ZhenShenFuBenList&)
{
    TrueBodies reply{triesLeft(role), role.get<Dungeons>().today->trueBodies.bought, price(role)};
    for (const TrueBody& row : table<TrueBody>())
        reply.all.push_back({row.id,
            isOpen(role) && ownsHero(role, row.cardId) ? TrueBodies::Dungeon::Open
                                                       : TrueBodies::Dungeon::Locked});
    // Relies on Open being the greater value of the two. The sort is stable, so within each state
    // the table's order remains.
    std::ranges::stable_sort(reply.all, std::greater(), &TrueBodies::Dungeon::state);
    return reply;
}

// No limit and no test for tries left: the rising price is what holds buying back. needOpen must
// come first, or gold would go for a try that triesLeft then counts as 0.
DungeonTryBought buy(Role& role, const buyZhenShenTimes&)
{
    needOpen(role, OPENCHECK_TYPE::ZhenShen_FuBen);
    pay(role, {.id = Money::gold, .num = price(role)});
    const int bought = ++role.get<Dungeons>().today->trueBodies.bought;
    return {triesLeft(role), bought, price(role), role.get<Purse>().gold};
}

// Two draws that don't depend on each other, so a win can bring both things, one or none. The
// chances are in ten-thousandths: 2500 is a quarter. Each triple has type, id and number, in this
// order.
std::vector<RewardTriple> win(const TrueBody& row, Dice& dice)
{
    const auto thing = [](const std::vector<int>& triple) {
        return RewardTriple{ITEM_TYPE(triple[0]), triple[1], triple[2]};
    };
    std::vector<RewardTriple> things;
    if (dice.happens(row.realprob / 10000.0))
        things.push_back(thing(row.realId));
    if (dice.happens(row.soulprob / 10000.0))
        things.push_back(thing(row.soulId));
    return things;
}

// One call for each wave. With wave 1 come the team and the checks; later waves leave the team
// empty.
DungeonFought meet(Role& role, const challengeFuben::rbPveBattle& message)
{
    const TrueBody* row = table<TrueBody>().find(message.id);
    if (!row)
        refuse(Error::BadMessage);
    std::vector<TeamSlot> team;
    if (message.npc == 1) {
        team = sentTeam(message.fmt);
        // It isn't enough to own the hero: he has to stand in the team that was sent.
        if (!isOpen(role) || !hasCard(role, team, row->cardId))
            refuse(Dungeons::NotNow);
        if (triesLeft(role) < 1)
            refuse(Dungeons::NoTries);
    }
    const Wave wave
        = fightWave(role, "true body " + std::to_string(row->id), row->npc, message.npc, FIGHT_ROUNDS, team);
    DungeonFought reply{.waves = {wave.record}, .next = {wave.isLast ? 0 : message.npc}, .power = wave.power};
    if (wave.isWon()) {
        // Counted on the day of the win, which can be the day after the first wave was fought.
        role.get<Dungeons>().today->trueBodies.used++;
        reply.things = win(*row, role.world.dice);
        // Here the pay goes by the player's own level.
        reply.coins = dungeonPay(role.get<Profile>().level);
        give(role, reply.things);
        give(role, reply.coins);
    }
    return reply;
}

const Handler lists(list);
const Handler purchases(buy);
const Handler fights(meet);
const RedDot dot([](Role& role, RedDots& dots) { dots.trueBodyTries = triesLeft(role); });

}
