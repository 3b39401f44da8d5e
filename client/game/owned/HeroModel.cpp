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

double HeroModel::getCellValue(const HeroRecord& hero, bool showRelation)
{
    constexpr double lead = 1'000'000'000;
    const data_card_card& card = ResMgr::getCardData(hero.resId);
    return (hero.pos > 0 ? s_unit : 0) + (showRelation && !hero.relation.empty() ? s_unit / 10 : 0)
        + (hero.resId <= 2 ? lead : 0) + s_unit / 1500 * card.arr_zizhi[size_t(hero.cls)]
        + s_unit / 7000 * hero.cls + s_unit / 10000 * hero.level / 100 + hero.resId / 100'000.0;
}
