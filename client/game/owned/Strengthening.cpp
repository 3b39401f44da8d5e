#include "game/owned/Strengthening.h"

#include "game/OpenCheck.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "rules/EquipmentRules.h"

bool waitsForSilver(Game& game, const EquipRecord& piece)
{
    return piece.pos && game.get<MapModel>().isStuck()
        && OpenCheck::getOpenLevelById(OPENCHECK_TYPE::ZhuangBei_QiangHua, game.player).open
        && piece.level < EquipmentRules::levelLimit(game.player.m_level)
        && EquipmentRules::stepSilver(piece.resId, piece.level) <= game.player.m_silver;
}

ObjectId nextForSilver(Game& game)
{
    const auto& equipment = game.get<EquipModel>();
    if (equipment.isFull() || game.get<HelpModel>().next().what != Helps::Silver)
        return 0;
    const auto& all = equipment.all();
    const auto next = std::ranges::find_if(
        all, [&game](const EquipRecord& piece) { return waitsForSilver(game, piece); });
    return next == all.end() ? 0 : next->id;
}
