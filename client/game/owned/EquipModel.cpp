#include "game/owned/EquipModel.h"

#include "data/data_item_item.h"
#include "game/owned/FormationModel.h"

EquipModel::EquipModel(Game& game)
    : Store(game, getCellValue)
{
    game.get<FormationModel>();
}

double EquipModel::getCellValue(const EquipRecord& piece)
{
    const data_item_item& item = table<data_item_item>().get(piece.resId);
    return (piece.pos != 0 ? 100'000'000 : 0) + item.equip_level / 10.0 * 1'000'000
        + piece.level / 100.0 * 10'000 + piece.resId / 10'000.0;
}
