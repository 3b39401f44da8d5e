/*
 * Looks after the books a role owns, from their arrival as a reward to their sale, feeding or
 * melting. The functions are handed to a Keeper for the item type wuxue when the program starts,
 * and are reached through it. remove() checks nothing by itself, so may() has to be asked before
 * it.
 */
#include "data/data_item_item.h"
#include "network/messages/Records.h"
#include "rules/BookRules.h"
#include "rules/FurnaceRules.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

// Refuses a wrong item before the album or the bag is touched. Books don't stack: a reward of 3
// makes three things with ids of their own.
void take(Role& role, const RewardTriple& thing)
{
    const auto* item = table<data_item_item>().find(thing.id);
    if (!item || ITEM_TYPE(item->type) != ITEM_TYPE::wuxue)
        refuse(Error::BadMessage);
    Album::note(role.get<Album>().books, thing.id);
    for (int i = 0; i < thing.num; i++)
        add<Books>(role, {.item = thing.id});
}

std::vector<BookRecord> list(Role& role)
{
    // Built once for the whole list, then asked for each book.
    const Wearers wearers(role);
    std::vector<BookRecord> records;
    for (const auto& [id, book] : role.get<Books>().all) {
        const auto& item = table<data_item_item>()[book.item];
        // 0 when the row names no place. It is sent as subpos only while it lies before the places
        // of the orbs.
        const int position = item.pos.value_or(0);
        const Wearer wearer = wearers.of(id);
        records.push_back({.id = id,
            .resId = book.item,
            .level = book.level,
            .curExp = int(book.exp),
            .star = item.quality,
            .baseRate = BookRules::baseRate(book.item, book.level),
            .propsN = book.refined,
            .cid = wearer.card,
            .pos = wearer.pos,
            .subpos = position < Team::FirstOrb ? position : 0});
    }
    return records;
}

bool may(Role& role, ObjectId id)
{
    // Called for its refusal: an unknown id ends the action here and isn't answered with false.
    own<Books>(role, id);
    return !isWorn(role, id);
}

Keeper::Worth worth(Role& role, ObjectId id)
{
    const OwnBook& book = own<Books>(role, id);
    const auto& item = table<data_item_item>()[book.item];
    const Experience read{book.level, book.exp};
    // A book that isn't for sale is worth no silver but keeps its worth as food and in the
    // furnace.
    return {item.sale ? BookRules::salePrice(book.item, read) : 0, BookRules::foodExp(book.item, read),
        FurnaceRules::ofBook(book.item, read, book.refined)};
}

void remove(Role& role, ObjectId id)
{
    role.get<Books>().all.erase(id);
}

const Keeper keeper(ITEM_TYPE::wuxue, take, list, {may, worth, remove});

}
