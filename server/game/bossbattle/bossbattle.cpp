// How the dragon's last visit went, and all that can be done while he is awake.
#include "rules/BossRules.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/bossbattle/Dragon.h"

namespace {

constexpr const char* s_name = "烛龙";
constexpr int s_card = 4901;

// Read from the same section as the dragon's own rules, each struct taking the fields it names.
struct Spoils {
    static constexpr auto section = "bosses";
    int silver = 0, prestige = 0;
    double foundChance = 0;
    int found = 0, foundMost = 0;
    void fields(auto& field)
    {
        field("silver", silver);
        field("prestige", prestige);
        field("found_chance", foundChance);
        field("found", found);
        field("found_most", foundMost);
    }
};

// Each strike brings coins, and now and then a thing.
void rewardStrike(Role& role, BossStrike& strike)
{
    const auto& now = rules<Spoils>();
    // The coins grow with the level, the prestige doesn't: at 100 silver, a player of level 46
    // gets 4600.
    std::vector<RewardTriple> spoils{
        {ITEM_TYPE::daoju, Money::silver, now.silver * role.get<Profile>().level},
        {ITEM_TYPE::daoju, Money::prestige, now.prestige}};
    Dice& dice = role.world.dice;
    // The 1 added makes the smallest find one thing and not none.
    const RewardTriple thing{ITEM_TYPE::daoju, now.found, 1 + dice.below(now.foundMost)};
    // A find that has no room in the bags is dropped, and the strike still brings its coins.
    if (dice.happens(now.foundChance) && fullBags(role, {thing}).empty()) {
        spoils.push_back(thing);
        strike.found = int(thing.num);
    }
    reward(role, strike, std::move(spoils));
}

worldBoss::History history(Role& role, const worldBoss::history&)
{
    const int seconds = Dragon::untilAwake(role.world);
    const BossFight& fight = Dragon::fight(role.world);
    worldBoss::History reply{seconds, {{.level = fight.level, .name = s_name}}};
    // The strikers stand in order of damage, so the first three are the best. Onlookers stand last
    // with no damage and must not be named when fewer than three have struck.
    for (size_t i = 0; i < std::min<size_t>(3, fight.strikers.size()); i++)
        if (fight.strikers[i].damage > 0)
            reply.last->best.push_back(role.world.find(fight.strikers[i].role)->name());
    if (fight.slayer)
        reply.last->slayer = role.world.find(fight.slayer)->name();
    return reply;
}

BossState state(Role& role, const worldBoss::state&)
{
    return Dragon::fight(role.world).state(role, s_name);
}

BossRanking ranking(Role& role, const worldBoss::rank&)
{
    return Dragon::fight(role.world).ranking(role);
}

BossStrike strike(Role& role, const worldBoss::battle&)
{
    BossStrike reply = Dragon::fight(role.world).strike(role, s_card);
    // own is set when the strike took place. Who still has to wait, or comes when all is over,
    // gets no spoils and no deed counted.
    if (reply.own) {
        rewardStrike(role, reply);
        count(role, Deed::WorldBoss);
        count(role, Deed::WorldBossDamage, reply.own->lastDamage);
        Dragon::fight(role.world);  // Whose last strike it was is paid at once.
    }
    return reply;
}

// The use goes on as the client sent it, and BossFight::pay refuses one it doesn't know.
BossPaid pay(Role& role, const worldBoss::pay& message)
{
    return Dragon::fight(role.world).pay(role, message.use);
}

BossResult result(Role& role, const worldBoss::result&)
{
    BossResult reply = Dragon::fight(role.world).result(role);
    // Rank 0 means no damage, and Dragon::rewards would put it into the best tier. The rewards are
    // shown here and not given: the dragon's own payment has owed them already.
    if (reply.finish == BossFinish::Over && reply.told.rank > 0)
        reply.rewards = Dragon::rewards(reply.told.rank, role.get<Profile>().level);
    return reply;
}

// Nothing else here calls these functions by name; a message reaches them through these objects.
const Handler histories(history);
const Handler states(state);
const Handler rankings(ranking);
const Handler strikes(strike);
const Handler payments(pay);
const Handler results(result);

}
