#include "game/owned/Strengthening.h"

#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "rules/EquipmentRules.h"

namespace {

bool mayRise(Game& game, int item, int level)
{
    return game.get<MapModel>().isStuck() && level < EquipmentRules::levelLimit(game.player.m_level)
        && EquipmentRules::stepSilver(item, level) <= game.player.m_silver;
}

}

bool waitsForSilver(Game& game, const EquipRecord& piece)
{
    return piece.pos && mayRise(game, piece.resId, piece.level);
}

bool anythingWaitsForSilver(Game& game)
{
    for (const auto& worn : game.get<FormationModel>().lineUp().items)
        for (const WornItem& item : worn)
            if (item.type == int(ITEM_TYPE::zhuangbei) && mayRise(game, item.resId, item.level))
                return true;
    return false;
}

ObjectId nextForSilver(Game& game)
{
    const auto& all = game.get<EquipModel>().all();
    const auto next = std::ranges::find_if(
        all, [&game](const EquipRecord& piece) { return waitsForSilver(game, piece); });
    return next == all.end() ? 0 : next->id;
}
