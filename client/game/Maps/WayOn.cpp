#include "game/Maps/WayOn.h"

#include "data/data_battle_battle.h"
#include "game/Game.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "rules/CampaignRules.h"

// He wins there again, and fast: a boss may beat him.
static int stageToGrowIn(MapModel& map)
{
    if (!map.isTooYoung() && !map.isTooWeak())
        return 0;
    int stage = map.newestWon();
    while (stage && (CampaignRules::isBoss(stage) || map.isExhausted(stage)))
        stage = CampaignRules::before(stage);
    return stage;
}

int fieldToGoOn(Game& game)
{
    auto& map = game.get<MapModel>();
    const int stage = stageToGrowIn(map);
    return stage ? CampaignRules::fieldOf(stage) : map.newestOpen();
}

int stageToGoOn(Game& game)
{
    auto& map = game.get<MapModel>();
    const int stage = stageToGrowIn(map);
    return stage ? stage : map.level;
}

bool isLedThere(Game& game)
{
    const auto& map = game.get<MapModel>();
    return (map.isTooYoung() || map.isStuck()) && !game.get<HelpModel>().isAnythingLeft()
        && game.player.m_strength >= table<data_battle_battle>().get(stageToGoOn(game)).power;
}
