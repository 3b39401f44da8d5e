#include "game/owned/SpiritModel.h"

#include "data/data_item_item.h"
#include "game/owned/FormationModel.h"

namespace {

constexpr int s_experience = 51;  // The type of orbs that only feed others.

double worth(const SpiritRecord& orb)
{
    const bool feeds = table<data_item_item>().get(orb.resId).pos == s_experience;
    return (orb.cid > 0 ? 1'000'000 : 0) + (feeds ? 0 : 100'000) + orb.quality * 1000 + orb.level;
}

}

SpiritModel::SpiritModel(Game& game)
    : Store(game, worth)
{
    game.get<FormationModel>();
    game.server.onReply<spirit::list::Reply>(*this,
        [this](const spirit::list::Reply& bag) { currConvertExp = bag.convertExp.value_or(currConvertExp); });
}
