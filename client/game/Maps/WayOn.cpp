#include "game/Maps/WayOn.h"

#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/owned/MapModel.h"
#include "game/owned/SoulModel.h"
#include "rules/CampaignRules.h"

int fieldToGrowIn(Game& game)
{
    const auto& map = game.get<MapModel>();
    const bool isHelpless = map.isStuck() && game.get<SoulModel>().isKnown() && !anythingHelps(game);
    return map.newestWon() && (map.isTooYoung() || isHelpless) ? CampaignRules::fieldOf(map.newestWon()) : 0;
}

int fieldToGoOn(Game& game)
{
    const int field = fieldToGrowIn(game);
    return field ? field : game.get<MapModel>().newestOpen();
}
