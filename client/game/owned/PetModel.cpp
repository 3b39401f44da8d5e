#include "game/owned/PetModel.h"

#include "data/data_pet_pet.h"
#include "game/owned/FormationModel.h"
#include "rules/PetRules.h"
#include "utility/Things.h"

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

std::string PetModel::getPetYuanFenStrByTabId(int kind, int cls, bool showMax)
{
    const data_pet_pet* pet = table<data_pet_pet>().find(kind);
    if (!pet || !pet->fateType)
        return {};
    std::string text = showMax ? "" : pet->fateDesc.value_or("");
    for (const auto& [nature, value] : PetRules::fate(kind, cls))
        text += " " + ResMgr::getNatureName(nature) + "+" + ResMgr::getNatureValue(nature, double(value));
    return text;
}

PetRecord PetModel::getInitPetDataById(int kind)
{
    const data_pet_pet& pet = table<data_pet_pet>().get(kind);
    return {.id = kind,
        .resId = kind,
        .star = pet.star,
        .skills = pet.skills,
        .skillLevels = std::vector<int>(pet.skills.size(), 1),
        .baseRate = PetRules::baseRate(kind, 1)};
}
