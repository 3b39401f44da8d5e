/*
 * Keeps the player's pets in step with the server by applying the replies to locking, selling,
 * feeding, advancing and teaching. A pet that was raised goes through raise(), which stores its
 * new record, marks the list for loading anew and tells the line-up. The static functions judge a
 * pet by its record and its table row, and Store sorts by getCellValue().
 */
#include "game/owned/PetModel.h"

#include "data/data_pet_pet.h"
#include "game/owned/FormationModel.h"
#include "game/owned/ItemModel.h"
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "utility/Things.h"

namespace {

constexpr double s_unit = 4'000'000;

}

PetModel::PetModel(Game& game)
    : Store(game, getCellValue)
{
    game.get<FormationModel>();

    game.server.onReply<lockPet>(*this, [this](const auto&, const lockPet& asked) {
        for (const ObjectId id : parted(asked.cids))
            change(id, [&](PetRecord& pet) { pet.lock = asked.lock; });
    });
    game.server.onReply<sendSellPetRes>(
        *this, [this](const PetsSold&, const sendSellPetRes& asked) { remove(parted(asked.ids)); });
    game.server.onReply<getPetQianghuaRes>(
        *this, [this](const PetFed& reply, const getPetQianghuaRes& asked) {
            if (!reply.curPet)
                return;
            // The first id is the pet that was fed and the rest are its food: of 5, 8 and 9, the
            // pets 8 and 9 go.
            std::vector<ObjectId> eaten = parted(asked.cids);
            eaten.erase(eaten.begin());
            remove(eaten);
            m_game.player.m_silver -= reply.cost;
            raise(*reply.curPet);
        });
    game.server.onReply<PetAdvance>(*this, [this](const PetAdvance& reply) {
        if (!reply.curPet)
            return;
        remove(reply.consumed);
        m_game.get<ItemModel>().outdate();
        m_game.player.m_silver -= reply.silver;
        raise(*reply.curPet);
    });
    game.server.onReply<PetTaught>(*this, [this](const PetTaught& reply) {
        m_game.get<ItemModel>().outdate();  // The books.
        raise(reply.pet);
    });
}

// What its wearer is worth now, the server alone knows.
void PetModel::raise(const PetRecord& pet)
{
    put(pet);
    outdate();
    m_game.get<FormationModel>().memberChanged(pet.pos);
}

double PetModel::getCellValue(const PetRecord& pet)
{
    // Being worn counts 4,000,000, an active fate 400,000, a point of arr_zizhi about 2,667, a
    // class about 571 and a level 4, so 100 levels weigh less than one class. The kind adds a
    // fraction that parts equals.
    return (pet.pos > 0 ? s_unit : 0) + (pet.fateState == 1 ? s_unit / 10 : 0)
        + s_unit / 1500 * table<data_pet_pet>().get(pet.resId).arr_zizhi + s_unit / 7000 * pet.cls
        + s_unit / 10000 * pet.level / 100 + pet.resId / 100'000.0;
}

static bool isFree(const PetRecord& pet)
{
    return pet.pos == 0 && pet.lock != 1;
}

bool PetModel::maySell(const PetRecord& pet)
{
    return table<data_pet_pet>().get(pet.resId).price > 0 && isFree(pet);
}

bool PetModel::isFood(const PetRecord& pet)
{
    return table<data_pet_pet>().get(pet.resId).lysis == 1 && pet.cls == 0 && isFree(pet);
}

std::string PetModel::getPetYuanFenStrByTabId(int kind, int cls, bool showMax)
{
    const data_pet_pet* pet = table<data_pet_pet>().find(kind);
    if (!pet || !pet->fateType)
        return {};
    // showMax leaves out the words only: the values still follow cls, and the text then begins
    // with a blank.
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
