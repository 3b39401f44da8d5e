/*
 * Each function asks the map model first for a stage to grow in, where 0 means there is none, and
 * falls back on the furthest progress otherwise.
 */
#include "game/Maps/WayOn.h"

#include "data/data_battle_battle.h"
#include "game/Game.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "rules/CampaignRules.h"

int fieldToGoOn(Game& game)
{
    auto& map = game.get<MapModel>();
    const int stage = map.stageToGrowIn();
    return stage ? CampaignRules::fieldOf(stage) : map.newestOpen();
}

int stageToGoOn(Game& game)
{
    auto& map = game.get<MapModel>();
    const int stage = map.stageToGrowIn();
    return stage ? stage : map.level;
}

bool isLedThere(Game& game)
{
    const auto& map = game.get<MapModel>();
    // The help model is asked only once he is too young or stuck. Strength equal to the stage's
    // power is enough.
    return (map.isTooYoung() || map.isStuck()) && game.get<HelpModel>().next().what == Helps::Nothing
        && game.player.m_strength >= table<data_battle_battle>().get(stageToGoOn(game)).power;
}
