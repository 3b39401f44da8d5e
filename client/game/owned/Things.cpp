/*
 * Calls outdate() on seven stores through one generic lambda, so they need no common base; a store
 * missing from the list isn't outdated here.
 */
#include "game/owned/Things.h"

#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/ItemModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"

void outdateThings(Game& game)
{
    const auto outdate = [](auto&... stores) { (stores.outdate(), ...); };
    outdate(game.get<HeroModel>(), game.get<EquipModel>(), game.get<BookModel>(), game.get<SpiritModel>(),
        game.get<PetModel>(), game.get<ItemModel>(), game.get<GiftModel>());
}
