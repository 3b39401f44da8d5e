// The player's pets, and the pieces of which others can be made.
#include "data/Texts.h"
#include "data/data_error_error.h"
#include "data/data_pet_pet.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/OwnedScene.h"
#include "game/Pet/Pet.h"
#include "game/owned/PetModel.h"
#include "game/popups/ItemInformation.h"
#include "network/messages/pet.h"
#include "utility/TouchListener.h"

#include "layouts/pet/pet_list_item.h"

namespace {

constexpr int s_nobodyChosen = 200023, s_bagIsLargest = 3385002;
constexpr int s_bagIsFull = 34;  // Of data_message_message.

// A row is made before it has a pet: show() gives it one and may give it another later. The
// listeners therefore read m_id, m_kind and m_sells at the moment of the tap.
class PetRow final : public OwnedRow {
public:
    explicit PetRow(Game& game)
        : m_game(game)
    {
        m_layout.qianghuaBtn.onTap([this] { openPetEnhance(m_game, m_id, whenBack()); });
        m_layout.jinjieBtn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::XiaKe_JinJie, m_game.player,
                [this] { openPetAdvance(m_game, m_id, whenBack()); });
        });
        addPressListener(m_layout.headIcon, [this] {
            // While selling, a tap shows the kind alone, not the pet's own window with its ways to
            // strengthen or lock it.
            m_sells ? ItemInformation::open(m_game, {.type = ITEM_TYPE::chongwu, .id = m_kind})
                    : openPet(m_game, {.id = m_id});
        });
    }
    void show(ObjectId id, bool sells) override
    {
        m_id = id;
        m_sells = sells;
        // The id must be one the model holds, since the record is used without a test.
        const PetRecord& pet = m_pets.get(id);
        const data_pet_pet& kind = table<data_pet_pet>().get(pet.resId);
        m_kind = kind.id;
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::chongwu, .id = kind.id, .cls = pet.cls});
        m_layout.nameLabel.setText(kind.name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(pet.star));
        m_layout.clsLabel.setText(pet.cls ? "+" + std::to_string(pet.cls) : "");
        m_layout.lock_icon.setVisible(pet.lock);
        m_layout.lvLabel.setText("LV." + std::to_string(pet.level));
        m_layout.qualityLabel.setText(common::getLanguageString("@Quolity") + std::to_string(kind.arr_zizhi));
        m_layout.star.show(pet.star);
        m_layout.qingyuanIcon.setVisible(pet.fateState);
        m_layout.ownername.setText(
            pet.cid ? common::getLanguageString("@zhuangbeiyu") + m_game.player.getHeroName(pet.cid) : "");
        // While selling, the part for raising the pet is hidden as a whole. Otherwise the kind
        // decides: items can't be enhanced, and a limit of 0 hides the button for the next class.
        m_layout.raise.setVisible(!sells);
        m_layout.qianghuaBtn.setVisible(!kind.isItem);
        m_layout.jinjieBtn.setVisible(kind.limit);
    }

private:
    std::function<void()> whenBack()
    {
        // Captures the game and not the row, which may have been removed while the window was
        // open. The scene is looked up at the time of the call, for the same reason.
        return [&game = m_game] { load<PetModel>(game, *Stage::get().scene(), [] {}); };
    }

    Game& m_game;
    const PetModel& m_pets = m_game.get<PetModel>();
    ObjectId m_id = 0;
    int m_kind = 0;
    bool m_sells = false;
    PetPetListItemLayout m_layout{*this};
};

// Every pet is listed, but a price is looked up just for those that PetModel::maySell lets go; the
// others keep the default.
std::vector<OwnedThing> thingsOf(const PetModel& pets)
{
    std::vector<OwnedThing> things;
    for (const PetRecord& pet : pets.all()) {
        things.push_back({.id = pet.id, .sold = sold(pet)});
        if (PetModel::maySell(pet))
            things.back().price = table<data_pet_pet>().get(pet.resId).price;
    }
    return things;
}

class PetList final : public OwnedScene {
public:
    PetList(Game& game, int tab)
        : OwnedScene(game)
    {
        // The store is added first because the functions given to the tab below hold a reference
        // to it. The list and the room are passed as functions, so they can be worked out again
        // after each change.
        const auto& pets = addStore<PetModel>();
        addTab({.name = "@pet",
            .things = [&pets] { return thingsOf(pets); },
            .makeRow = [this] { return std::make_unique<PetRow>(m_game); },
            .bag = OwnedBag{.room = [&pets] { return pets.room(); },
                .type = getPetList().t,
                .largest = s_bagIsLargest},
            .sale = OwnedSale{.title = "@PetSelling",
                .noneChosen = table<data_error_error>()[s_nobodyChosen].prompt,
                .sell = [this](const std::string& ids) { sell(sendSellPetRes{ids}); },
                .byStars = true},
            .tapped = [this](ObjectId id) { openPet(m_game, {.id = id}); }});
        // This becomes the second tab. Its dot is a function too and follows the player's
        // m_PetNum.
        addPieces<getPetDebrisList>({.name = "@PetPieces",
            .type = ITEM_TYPE::chongwu_suipian,
            .bagIsFull = s_bagIsFull,
            .dot = [this] { return m_game.player.m_PetNum > 0; },
            .made = common::getLanguageString("@pet") + common::getLanguageString("@composeSuc")});
        addWay("@PetFurnace", [this] { ChangeState(m_game, GAME_STATE::STATE_LIANHUALU); });
        // The caller counts tabs from 1 and open() from 0, so 2 becomes 1, the pieces. It comes
        // last, as the tabs must have been added by then.
        open(tab - 1);
    }
};

// Registers the screen for its state at start-up. The pets are loaded anew before the list is
// built, and if that fails the player stays where they are. A first message of 2 opens the pieces;
// anything else opens the pets. The change is held by reference, so it must last until the load is
// answered.
const StateScreen pets(GAME_STATE::STATE_PET, {OPENCHECK_TYPE::ChongWu}, [](StateChange& change) {
    loadAnew<PetModel>(
        change.game, change,
        [&change] { change.show(std::make_unique<PetList>(change.game, change.message(1) == 2 ? 2 : 1)); },
        [&change] { change.stay(); });
});

}
