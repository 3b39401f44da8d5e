/*
 * Finds the right window for a thing. A piece or soul is first traced to what it makes, then that
 * id is looked up in the table of its kind, and the type chooses the window. A thing without an
 * entry gets the simple box, as do those of the remaining kinds, except gifts that let the player
 * choose. Both forms of open lead into show, which passes the closing function on to whichever
 * window it opens.
 */
#include "game/popups/ItemInformation.h"

#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "game/Bag/Bag.h"
#include "game/Pet/Pet.h"
#include "game/Spirit/Spirit.h"
#include "game/popups/BaseEquipInfoLayer.h"
#include "game/popups/BaseHeroInfoLayer.h"
#include "game/popups/ItemBox.h"
#include "game/skill/skill.h"

namespace {

using Closed = std::function<void()>;

// What pieces and souls make; everything else is whole.
int wholeOf(const RewardEntry& thing)
{
    // May find nothing, as other kinds of things have their ids in other tables. It is only used
    // for the kinds listed below.
    const data_item_item* item = table<data_item_item>().find(thing.id);
    switch (thing.type) {
    case ITEM_TYPE::zhuangbei_suipian:
    case ITEM_TYPE::neigong_suipian:
    case ITEM_TYPE::waigong_suipian:
    case ITEM_TYPE::canhun:
    case ITEM_TYPE::chongwu_suipian:
        // The first number of para3 is the id of the whole. Without an entry or without para3 the
        // thing keeps its own id.
        return item && item->para3 ? (*item->para3)[0] : thing.id;
    default:
        return thing.id;
    }
}

bool known(ITEM_TYPE type, int id)
{
    // The table depends on the kind, so the same number can be known as a hero and unknown as an
    // item.
    switch (ResMgr::getResType(type)) {
    case ResMgr::HERO:
        return table<data_card_card>().find(id);
    case ResMgr::PET:
        return table<data_pet_pet>().find(id);
    default:
        return table<data_item_item>().find(id);
    }
}

bool isChoice(int gift)
{
    // Effects 9 and 10 are the ones that lead to openGiftChoice; other items get the plain box.
    const int effect = table<data_item_item>()[gift].effecttype;
    return effect == 9 || effect == 10;
}

// On each way through, closed is called or handed on once, so moving it is fine: every case
// returns or is the last.
void show(Game& game, const RewardEntry& thing, ItemInformation::Counter counter, Closed closed)
{
    // Types outside this range have no window. The owner is told at once, since he may be waiting
    // for the end; the form of open without an owner passes an empty function, hence the check.
    if (thing.type < ITEM_TYPE::zhuangbei || thing.type > ITEM_TYPE::zhenshen) {
        if (closed)
            closed();
        return;
    }
    // The id of the whole is used from here on, but the type stays that of the piece, which is why
    // pieces share the cases of their wholes below.
    const int id = wholeOf(thing);
    // The windows below read their tables by this id. Without an entry the box shows the thing
    // itself, not what it would make.
    if (!known(thing.type, id))
        return openPopup(std::make_unique<ItemBox>(thing), std::move(closed));
    switch (thing.type) {
    case ITEM_TYPE::zhuangbei:
    case ITEM_TYPE::shizhuang:
    case ITEM_TYPE::zhuangbei_suipian:
        return openPopup(
            std::make_unique<BaseEquipInfoLayer>(table<data_item_item>()[id], counter), std::move(closed));
    case ITEM_TYPE::xiake:
    case ITEM_TYPE::canhun:
        return openPopup(
            std::make_unique<BaseHeroInfoLayer>(game, ResMgr::getCardData(id), counter), std::move(closed));
    case ITEM_TYPE::wuxue:
    case ITEM_TYPE::neigong_suipian:
    case ITEM_TYPE::waigong_suipian:
        return openBookInfo(game, id, std::move(closed));
    case ITEM_TYPE::chongwu:
    case ITEM_TYPE::chongwu_suipian:
        return openPetInfo(game, id, std::move(closed));
    case ITEM_TYPE::zhenqi:
        return openSpiritInfo(game, id, std::move(closed));
    default:
        if (isChoice(id))
            return openGiftChoice(game, id, std::move(closed));
        openPopup(std::make_unique<ItemBox>(thing), std::move(closed));
    }
}

}

namespace ItemInformation {

void open(Game& game, const RewardEntry& thing, Counter counter)
{
    show(game, thing, counter, {});
}

void open(Game& game, const RewardEntry& thing, const Node& owner, std::function<void()> endFunc)
{
    // Bound to the owner's life, because the window may still be open when he is gone.
    show(game, thing, {}, owner.life().bind(std::move(endFunc)));
}

}
