// Equipment: strengthened, baptized and sold; and its fragments, which become whole pieces.
#include "data/data_error_error.h"
#include "data/data_item_item.h"
#include "game/Equip/EquipRow.h"
#include "game/GameStateManager.h"
#include "game/owned/HelpModel.h"
#include "game/owned/Strengthening.h"
#include "game/popups/CollectLayer.h"
#include "network/messages/equip.h"

namespace {

constexpr int s_noneChosen = 500011, s_largest = 500012, s_grown = 500014, s_bagIsFull = 3;

// Makes one entry for each record, in the same order. A sale price is set just for pieces that
// nobody wears and whose kind may be sold; the others keep the default.
std::vector<OwnedThing> thingsOf(const std::vector<EquipRecord>& pieces)
{
    std::vector<OwnedThing> things;
    things.reserve(pieces.size());
    for (const EquipRecord& piece : pieces) {
        things.push_back({.id = piece.id, .sold = sold(piece)});
        if (!piece.pos && table<data_item_item>().get(piece.resId).sale)
            things.back().price = piece.silver;
    }
    return things;
}

class EquipScene final : public OwnedScene {
public:
    EquipScene(Game& game, int tab)
        : OwnedScene(game)
    {
        // The handlers below capture this reference and run long after the constructor. That holds
        // because it refers to the store itself, not to a local copy.
        const auto& pieces = addStore<EquipModel>();
        addStore<FormationModel>();  // Who wears them, and how well his place is quenched.
        // The list is sorted anew each time things is called. A sale is advised when the bag is
        // full and m_betterEquip is 0. The tab added first has index 0, on which open() below
        // relies.
        addTab({.name = "@Equit",
            .things =
                [this, &pieces] {
                    std::vector<OwnedThing> things = thingsOf(pieces.all());
                    // Pieces waiting for silver move to the front, and being stable the partition
                    // keeps the order within both groups: of a, b, c with c waiting it makes c, a,
                    // b.
                    std::ranges::stable_partition(things, [this, &pieces](const OwnedThing& thing) {
                        return waitsForSilver(m_game, pieces.get(thing.id));
                    });
                    return things;
                },
            .makeRow = [this] { return std::make_unique<EquipRow>(m_game); },
            .bag = OwnedBag{.room = [&pieces] { return pieces.room(); },
                .type = getEquipList().t,
                .largest = s_largest,
                .grown = s_grown},
            .sale = OwnedSale{.title = "@SellEquips",
                .noneChosen = table<data_error_error>()[s_noneChosen].prompt,
                .sell = [this](const std::string& ids) { sell(sendSellEquipRes{ids}); },
                .byStars = true,
                .isAdvised = [this, &pieces] { return pieces.isFull() && m_game.player.m_betterEquip == 0; }},
            .meant = [this] { return nextForSilver(m_game); }});
        // Becomes index 1 by being added second. Its dot follows m_zhuangbeiNum, and looking for a
        // missing fragment opens the collecting window for that kind.
        addPieces<getEquipDebrisList>({.name = "@zbsuipian",
            .type = ITEM_TYPE::zhuangbei_suipian,
            .bagIsFull = s_bagIsFull,
            .dot = [this] { return m_game.player.m_zhuangbeiNum > 0; },
            .find
            = [this](
                  int piece) { openCollect(m_game, {.type = ITEM_TYPE::zhuangbei_suipian, .id = piece}); }});
        game.get<HelpModel>().changed.connect(*this, [this] { refresh(); });
        // The message counts tabs from 1 and open() from 0: 2 gives the fragments, and any other
        // number falls back to whole pieces.
        open(tab == 2 ? 1 : 0);
    }
};

const StateScreen equipment(GAME_STATE::STATE_EQUIPMENT, [](StateChange& change) {
    // Has to come before load, so that the pieces held so far are not taken as current.
    change.game.get<EquipModel>().outdate();  // Gifts and spoils bring new ones.
    // The scene is built after both models have loaded, as its rows read records and line-up at
    // once. If loading fails, the change ends with staying where one was. Without a message, 1
    // stands for the first tab.
    load<EquipModel, FormationModel>(
        change.game, change,
        [&change] { change.show(std::make_unique<EquipScene>(change.game, change.message(1))); },
        [&change] { change.stay(); });
});

}
