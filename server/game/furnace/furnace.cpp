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

// The most things that one request may melt.
constexpr size_t s_mostAtOnce = 4;

// The kind comes as text and must be exactly the decimal number of one of the four kinds; "01" or
// an empty text matches none and is refused.
LIAN_HUA_TYEP kindOf(const std::string& number)
{
    using enum LIAN_HUA_TYEP;
    for (const LIAN_HUA_TYEP kind : {HERO, EQUIP, SKILL, PET})
        if (number == std::to_string(int(kind)))
            return kind;
    refuse(Error::BadMessage);
}

// The four overloads for owned things fill in what the tables and the thing itself say. Their
// refining and reborn speak only of the sort of thing; the overload that takes an id narrows them
// down to this one. Here the hero's class picks the star from the card's list.
FurnaceEntry entryOf(const OwnHero& hero)
{
    const data_card_card& card = table<data_card_card>()[hero.card];
    return {.resId = hero.card,
        .star = card.star[size_t(hero.cls)],
        .level = hero.level,
        .cls = hero.cls,
        .refining = card.refining,
        .reborn = card.reborn};
}

// The base values are those of the piece as grown gives it, not the bare ones of the item. What
// baptizing gave goes separately into props.
FurnaceEntry entryOf(const OwnEquipment& piece)
{
    const data_item_item& item = table<data_item_item>()[piece.item];
    const auto base = EquipmentRules::base(grown(piece));
    return {.resId = piece.item,
        .star = item.quality,
        .level = piece.level,
        .refining = item.refining,
        .reborn = item.reborn,
        .base = {base.begin(), base.end()},
        .props = properties(piece.baptized)};
}

// For a book propsN carries how often it was refined, and the base rates follow from its level.
FurnaceEntry entryOf(const OwnBook& book)
{
    const data_item_item& item = table<data_item_item>()[book.item];
    const auto base = BookRules::baseRate(book.item, book.level);
    return {.resId = book.item,
        .star = item.quality,
        .level = book.level,
        .refining = item.refining,
        .reborn = item.reborn,
        .base = {base.begin(), base.end()},
        .propsN = book.refined};
}

// Leaves reborn unset: beginAnew has no branch for pets and would look for a book under the id.
FurnaceEntry entryOf(const OwnPet& pet)
{
    const data_pet_pet& kind = table<data_pet_pet>()[pet.kind];
    return {
        .resId = pet.kind, .star = kind.star, .level = pet.level, .cls = pet.cls, .refining = kind.refining};
}

// Finds the thing among the role's own, then adds what depends on its state: what it returns, what
// a new beginning costs and whether either is allowed now. A kind that is none of the first three
// is taken for a pet.
FurnaceEntry entryOf(Role& role, LIAN_HUA_TYEP kind, ObjectId id)
{
    using enum LIAN_HUA_TYEP;
    FurnaceEntry entry = kind == HERO ? entryOf(own<Heroes>(role, id))
        : kind == EQUIP               ? entryOf(own<Equipments>(role, id))
        : kind == SKILL               ? entryOf(own<Books>(role, id))
                                      : entryOf(own<Pets>(role, id));
    const Keeper::Leaving& thing = Keeper::of(thingOf(kind))->leaving;
    const FurnaceRules::Returns returns = thing.worth(role, id).furnace;
    const bool isFree = thing.may(role, id);  // Neither worn nor locked.
    entry.id = id;
    entry.cost = returns.gold;
    entry.refining = entry.refining && isFree;
    // Something must come back as well: a thing with an empty list of returns can't begin anew,
    // though its sort may.
    entry.reborn = entry.reborn && isFree && !returns.reborn.empty();
    entry.rtn = returns.melted;
    entry.rtnReborn = returns.reborn;
    return entry;
}

// A thing that can neither be melted nor begin anew is left out, so one that is worn or locked
// doesn't show.
template <class Kind> std::vector<FurnaceEntry> entries(Role& role, LIAN_HUA_TYEP kind)
{
    std::vector<FurnaceEntry> entries;
    for (const auto& [id, thing] : role.get<Kind>().all)
        if (FurnaceEntry entry = entryOf(role, kind, id); entry.refining || entry.reborn)
            entries.push_back(std::move(entry));
    return entries;
}

FurnaceList list(Role& role, const split::status&)
{
    using enum LIAN_HUA_TYEP;
    return {entries<Heroes>(role, HERO), entries<Equipments>(role, EQUIP), entries<Books>(role, SKILL),
        entries<Pets>(role, PET)};
}

// Each thing's returns are read before it is removed, for they are worked out from the thing. They
// are gathered over all ids and given once at the end.
Melted melt(Role& role, const split::refine& message)
{
    const LIAN_HUA_TYEP kind = kindOf(message.t);
    if (message.ids.empty() || message.ids.size() > s_mostAtOnce)
        refuse(Error::BadMessage);
    std::vector<RewardTriple> returns;
    for (const ObjectId id : message.ids) {
        const FurnaceEntry entry = entryOf(role, kind, id);  // Refuses one that is named twice: it has gone.
        if (!entry.refining)
            refuse(Error::BadMessage);
        returns.insert(returns.end(), entry.rtn.begin(), entry.rtn.end());
        Keeper::of(thingOf(kind))->leaving.remove(role, id);
    }
    // Summed before the giving, so that the reply shows the same list that was given.
    returns = FurnaceRules::summed(returns);
    give(role, returns);
    return {returns};
}

// What baptizing has given a piece stays: it costs no levels.
void beginAnew(Role& role, LIAN_HUA_TYEP kind, ObjectId id)
{
    if (kind == LIAN_HUA_TYEP::HERO) {
        OwnHero& hero = own<Heroes>(role, id);
        // All but the card goes back to its defaults. learnOpened has to follow, or the assignment
        // would wipe out what it does to the hero.
        hero = {.card = hero.card};
        Training::learnOpened(hero);
    } else if (kind == LIAN_HUA_TYEP::EQUIP) {
        own<Equipments>(role, id).level = 0;
    } else {
        OwnBook& book = own<Books>(role, id);
        book = {.item = book.item};
    }
}

// Works on the entry as it was before: the cost and the returns depend on levels that beginAnew
// takes away, so they must be read first.
Reborn reborn(Role& role, const split::reborn& message)
{
    const LIAN_HUA_TYEP kind = kindOf(message.t);
    const FurnaceEntry entry = entryOf(role, kind, message.id);
    if (!entry.reborn)
        refuse(Error::BadMessage);
    // Looked at before paying, so that full bags cost no gold and the thing keeps its levels.
    if (const auto full = fullBags(role, entry.rtnReborn); !full.empty())
        return {.fullBags = full};
    pay(role, {.id = Money::gold, .num = entry.cost});
    beginAnew(role, kind, message.id);
    give(role, entry.rtnReborn);
    // The entry is made a second time here, to show the thing as it is after its new beginning.
    return {
        .returns = entry.rtnReborn, .now = {entryOf(role, kind, message.id)}, .gold = role.get<Purse>().gold};
}

const Handler lists(list);
const Handler melts(melt);
const Handler beginsAnew(reborn);

}
