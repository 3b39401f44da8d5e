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
