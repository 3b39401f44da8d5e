#include "game/owned/PetModel.h"

#include "data/data_pet_pet.h"
#include "game/owned/FormationModel.h"

namespace {

constexpr double s_unit = 4'000'000;

}

PetModel::PetModel(Game& game)
    : Store(game, getCellValue)
{
    game.get<FormationModel>();
}

double PetModel::getCellValue(const PetRecord& pet)
{
    return (pet.pos > 0 ? s_unit : 0) + (pet.fateState == 1 ? s_unit / 10 : 0)
        + s_unit / 1500 * table<data_pet_pet>().get(pet.resId).arr_zizhi + s_unit / 7000 * pet.cls
        + s_unit / 10000 * pet.level / 100 + pet.resId / 100'000.0;
}

std::vector<ObjectId> PetModel::getSellAbleTable() const
{
    return idsOf([](const PetRecord& pet) {
        return table<data_pet_pet>().get(pet.resId).price > 0 && pet.pos == 0 && pet.lock != 1;
    });
}
