/*
 * Answers two questions from the models' present state: whether one given piece could take a paid
 * level right now, and which piece the help model names next. A piece with pos 0 isn't worn and
 * never waits.
 */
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
    const NextHelp next = game.get<HelpModel>().next();
    return next.what == Helps::Silver && !game.get<EquipModel>().isFull() ? next.id : 0;
}
