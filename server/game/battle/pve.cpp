// Fights on a stage. A lost fight takes nothing.
#include "data/data_battle_battle.h"
#include "network/messages/battle.h"
#include "rules/Enemies.h"
#include "rules/Strength.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/battle/Campaign.h"
#include "server/game/battle/Winning.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"

namespace {

// A stage marked Lent is fought with a scripted team, built with the fighter in the player's first
// place, until it has a grade; then, as on other stages, the player's line-up fights.
std::vector<Fighter> teamFor(Role& role, const data_battle_battle& stage)
{
    enum { Lent = 2 };
    const LineUp own = lineUp(role);
    return stage.sbattle == Lent && !bestGrade(role, stage)
        ? scriptedTeam(stage, fighter(own, own.places.at(0)))
        : fighters(own);
}

StageFought fightStage(Role& role, const sendNormalBattle& message)
{
    const auto& stage = openStage(role, message.id, message.type);
    // Checked before the fight, because win takes the stamina and the try only afterwards.
    mayFight(role, stage);
    Dice dice(role.world.dice.seed());
    StageFought reply{.waves = {usualFight(teamFor(role, stage), enemies(stage.npc1, message.type), dice)}};
    if (reply.record().isWon()) {
        const Spoils spoils = win(role, stage, message.type);
        reply.things = spoils.things;
        reply.coins = spoils.coins;
    }
    // Counted for a lost fight too.
    count(role, Deed::CampaignFight);
    // Read after win, so that a new level is already told.
    const auto& profile = role.get<Profile>();
    reply.level = profile.level;
    reply.exp = profile.exp;
    return reply;
}

const Handler handler(fightStage);

}
