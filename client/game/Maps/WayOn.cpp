#include "game/Maps/WayOn.h"

#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/owned/MapModel.h"
#include "game/owned/SoulModel.h"
#include "rules/CampaignRules.h"

bool growsFirst(Game& game)
{
    const auto& map = game.get<MapModel>();
    return map.isTooYoung() || (map.isStuck() && game.get<SoulModel>().isKnown() && !anythingHelps(game));
}

int fieldToGoOn(Game& game)
{
    const auto& map = game.get<MapModel>();
    return map.newestWon() && growsFirst(game) ? CampaignRules::fieldOf(map.newestWon()) : map.newestOpen();
}
