// Sweeps a stage: several fights at once in a grade that has been won, and a rest after them. It ends early
// before a second new level.
#include "data/data_battle_battle.h"
#include "network/messages/battle.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/battle/Winning.h"
#include "server/game/fmt/Places.h"

namespace {

SweepReply sweep(Role& role, const lianzhan::battle& message)
{
    constexpr int s_resting = 800008;
    const auto& stage = openStage(role, message.id, message.type);
    needOpen(role, OPENCHECK_TYPE::ShilianZhan_FuBen);
    if (message.type > bestGrade(role, stage) || message.n < 1 || message.n > stage.lianzhan)
        refuse(Error::BadMessage);
    if (sweepWait(role) > 0)
        refuse(s_resting);
    mayFight(role, stage, message.n);

    SweepReply reply;
    const auto& profile = role.get<Profile>();
    const int before = profile.level;
    const auto jumpsLevel = [&] {  // Past the lessons of the one it has reached.
        return profile.level > before && profile.exp + fightExperience(profile.level) >= nextLevelExp(role);
    };
    for (; reply.fights < message.n && !jumpsLevel(); reply.fights++) {
        Spoils spoils = win(role, stage, message.type);
        spoils.coins.insert(spoils.coins.end(), spoils.things.begin(), spoils.things.end());
        reply.rewards.push_back(std::move(spoils.coins));
        reply.levels.push_back({profile.level, profile.exp, nextLevelExp(role)});
    }
    // Whoever learns it has fought all evening, and would have to stop for it.
    constexpr int s_learntAt = 9;
    if (!std::exchange(role.get<Campaign>().hasSwept, true) && before == s_learntAt)
        role.get<Stamina>().add(stage.power * reply.fights);
    reply.level = profile.level;
    reply.exp = profile.exp;
    restFromSweep(role);
    count(role, Deed::CampaignFight, reply.fights);
    return reply;
}

SweepWaitCleared clearWait(Role& role, const lianzhan::clearCDTime&)
{
    if (sweepWait(role) > 0) {
        pay(role, {.id = Money::gold, .num = sweepPrice()});
        role.get<Campaign>().nextSweep = 0;
    }
    return {role.get<Purse>().gold};
}

const Handler sweeps(sweep);
const Handler waits(clearWait);

}
