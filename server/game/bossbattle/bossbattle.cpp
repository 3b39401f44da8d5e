// How the dragon's last visit went, and all that can be done while he is awake.
#include "data/data_bossguwu_bossguwu.h"
#include "rules/BossRules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/bossbattle/Dragon.h"

namespace {

constexpr const char* s_name = "烛龙";

const data_bossguwu_bossguwu& terms()
{
    return table<data_bossguwu_bossguwu>()[1];
}

worldBoss::History history(Role& role, const worldBoss::history&)
{
    const int seconds = Dragon::untilAwake(role.world);
    const BossFight& fight = Dragon::fight(role.world);
    worldBoss::History reply{seconds, {{.level = fight.level, .name = s_name}}};
    for (size_t i = 0; i < std::min<size_t>(3, fight.strikers.size()); i++)
        if (fight.strikers[i].damage > 0)
            reply.last->best.push_back(role.world.find(fight.strikers[i].role)->name());
    if (fight.slayer)
        reply.last->slayer = role.world.find(fight.slayer)->name();
    return reply;
}

BossState state(Role& role, const worldBoss::state&)
{
    return Dragon::fight(role.world).state(role, s_name, terms());
}

BossRanking ranking(Role& role, const worldBoss::rank&)
{
    return Dragon::fight(role.world).ranking(role);
}

BossStrike strike(Role& role, const worldBoss::battle&)
{
    BossStrike reply = Dragon::fight(role.world).strike(role, terms());
    if (reply.own) {
        count(role, Deed::WorldBoss);
        count(role, Deed::WorldBossDamage, reply.own->lastDamage);
        Dragon::fight(role.world);  // Whose last strike it was is paid at once.
    }
    return reply;
}

BossPaid pay(Role& role, const worldBoss::pay& message)
{
    return Dragon::fight(role.world).pay(role, message.use, terms());
}

BossResult result(Role& role, const worldBoss::result&)
{
    BossResult reply = Dragon::fight(role.world).result(role);
    if (reply.finish == BossFinish::Over && reply.told.rank > 0)
        reply.rewards = Dragon::rewards(reply.told.rank, role.get<Profile>().level);
    return reply;
}

const Handler histories(history);
const Handler states(state);
const Handler rankings(ranking);
const Handler strikes(strike);
const Handler payments(pay);
const Handler results(result);

}
