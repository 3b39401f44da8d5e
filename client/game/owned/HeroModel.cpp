#include "game/owned/HeroModel.h"

#include "data/data_card_card.h"
#include "game/owned/FormationModel.h"
#include "utility/Things.h"

namespace {

constexpr double s_unit = 4'000'000;

double worth(const HeroRecord& hero)
{
    return HeroModel::getCellValue(hero, true);
}

}

HeroModel::HeroModel(Game& game)
    : Store(game, worth)
{
    game.get<FormationModel>();  // What it hears changes heroes too.
}
