// The furnace melts things down, or gives back what went into one that begins anew.
#include "network/messages/furnace.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "rules/BookRules.h"
#include "rules/EquipmentRules.h"
#include "rules/FurnaceRules.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/card/Training.h"

namespace {

constexpr size_t s_mostAtOnce = 4;

LIAN_HUA_TYEP kindOf(const std::string& number)
{
    using enum LIAN_HUA_TYEP;
    for (const LIAN_HUA_TYEP kind : {HERO, EQUIP, SKILL, PET})
        if (number == std::to_string(int(kind)))
            return kind;
    refuse(Error::BadMessage);
}

FurnaceEntry priced(FurnaceEntry entry, const FurnaceRules::Returns& returns, bool melts, bool beginsAnew)
{
    entry.cost = returns.gold;
    entry.refining = melts;
    entry.reborn = beginsAnew && !returns.reborn.empty();
    entry.rtn = returns.melted;
    entry.rtnReborn = returns.reborn;
    return entry;
}

FurnaceEntry entryOf(Role&, ObjectId id, const OwnHero& hero)
{
    const data_card_card& card = table<data_card_card>()[hero.card];
    return priced({.id = id,
                      .resId = hero.card,
                      .star = card.star[size_t(hero.cls)],
                      .level = hero.level,
                      .cls = hero.cls},
        FurnaceRules::ofHero(hero.card, hero.cls, {hero.level, hero.exp}), card.refining, card.reborn);
}

FurnaceEntry entryOf(Role&, ObjectId id, const OwnEquipment& piece)
{
    const data_item_item& item = table<data_item_item>()[piece.item];
    const auto base = EquipmentRules::base(grown(piece));
    return priced({.id = id,
                      .resId = piece.item,
                      .star = item.quality,
                      .level = piece.level,
                      .base = {base.begin(), base.end()}},
        FurnaceRules::ofEquipment(grown(piece)), item.refining, item.reborn);
}

FurnaceEntry entryOf(Role&, ObjectId id, const OwnBook& book)
{
    const data_item_item& item = table<data_item_item>()[book.item];
    const auto base = BookRules::baseRate(book.item, book.level);
    return priced({.id = id,
                      .resId = book.item,
                      .star = item.quality,
                      .level = book.level,
                      .base = {base.begin(), base.end()},
                      .propsN = book.refined},
        FurnaceRules::ofBook(book.item, {book.level, book.exp}, book.refined), item.refining, item.reborn);
}

FurnaceEntry entryOf(Role&, ObjectId id, const OwnPet& pet)
{
    const data_pet_pet& kind = table<data_pet_pet>()[pet.kind];
    return priced({.id = id, .resId = pet.kind, .star = kind.star, .level = pet.level, .cls = pet.cls},
        FurnaceRules::ofPet(grown(pet), pet.exp), kind.refining, false);
}

// Nobody needs it: neither worn nor locked.
bool isFree(Role& role, LIAN_HUA_TYEP kind, ObjectId id)
{
    return Keeper::of(thingOf(kind))->leaving.may(role, id);
}

template <class Kind> std::vector<FurnaceEntry> entries(Role& role, LIAN_HUA_TYEP kind)
{
    std::vector<FurnaceEntry> entries;
    for (const auto& [id, thing] : role.get<Kind>().all)
        if (isFree(role, kind, id))
            if (FurnaceEntry entry = entryOf(role, id, thing); entry.refining || entry.reborn)
                entries.push_back(std::move(entry));
    return entries;
}

FurnaceList list(Role& role, const split::status&)
{
    using enum LIAN_HUA_TYEP;
    return {entries<Heroes>(role, HERO), entries<Equipments>(role, EQUIP), entries<Books>(role, SKILL),
        entries<Pets>(role, PET)};
}

FurnaceEntry entryOf(Role& role, LIAN_HUA_TYEP kind, ObjectId id)
{
    switch (kind) {
    case LIAN_HUA_TYEP::HERO:
        return entryOf(role, id, own<Heroes>(role, id));
    case LIAN_HUA_TYEP::EQUIP:
        return entryOf(role, id, own<Equipments>(role, id));
    case LIAN_HUA_TYEP::SKILL:
        return entryOf(role, id, own<Books>(role, id));
    case LIAN_HUA_TYEP::PET:
        break;
    }
    return entryOf(role, id, own<Pets>(role, id));
}

Melted melt(Role& role, const split::refine& message)
{
    const LIAN_HUA_TYEP kind = kindOf(message.t);
    if (message.ids.empty() || message.ids.size() > s_mostAtOnce)
        refuse(Error::BadMessage);
    std::vector<RewardTriple> returns;
    for (const ObjectId id : message.ids) {
        const FurnaceEntry entry = entryOf(role, kind, id);  // Refuses one that is named twice: it has gone.
        if (!entry.refining || !isFree(role, kind, id))
            refuse(Error::BadMessage);
        returns.insert(returns.end(), entry.rtn.begin(), entry.rtn.end());
        Keeper::of(thingOf(kind))->leaving.remove(role, id);
    }
    returns = FurnaceRules::summed(returns);
    give(role, returns);
    return {returns};
}

// What baptizing has given a piece stays: it costs no levels.
void beginAnew(Role& role, LIAN_HUA_TYEP kind, ObjectId id)
{
    if (kind == LIAN_HUA_TYEP::HERO) {
        OwnHero& hero = own<Heroes>(role, id);
        hero = {.card = hero.card};
        Training::learnOpened(hero);
    } else if (kind == LIAN_HUA_TYEP::EQUIP) {
        own<Equipments>(role, id).level = 0;
    } else {
        OwnBook& book = own<Books>(role, id);
        book = {.item = book.item};
    }
}

Reborn reborn(Role& role, const split::reborn& message)
{
    const LIAN_HUA_TYEP kind = kindOf(message.t);
    const FurnaceEntry entry = entryOf(role, kind, message.id);
    if (!entry.reborn || !isFree(role, kind, message.id))
        refuse(Error::BadMessage);
    if (const auto full = fullBags(role, entry.rtnReborn); !full.empty())
        return {.fullBags = full};
    pay(role, {.id = Money::gold, .num = entry.cost});
    beginAnew(role, kind, message.id);
    give(role, entry.rtnReborn);
    return {
        .returns = entry.rtnReborn, .now = {entryOf(role, kind, message.id)}, .gold = role.get<Purse>().gold};
}

const Handler lists(list);
const Handler melts(melt);
const Handler beginsAnew(reborn);

}
