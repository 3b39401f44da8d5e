/*
 * Looks a thing up in the table of its type: cards, pets or, for all else, items.
 */
#include "server/game/Exists.h"

#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "server/game/Things.h"

bool exists(const RewardTriple& thing)
{
    if (thing.type == ITEM_TYPE::xiake) {
        const data_card_card* card = table<data_card_card>().find(thing.id);
        return card && card->table.empty();  // The others are enemies.
    }
    if (thing.type == ITEM_TYPE::chongwu)
        return table<data_pet_pet>().find(thing.id);
    const data_item_item* item = table<data_item_item>().find(thing.id);
    // Counted types pass for one another, while a type that isn't counted must be the very one in
    // the table.
    return item
        && (isCounted(thing.type) ? isCounted(ITEM_TYPE(item->type)) : thing.type == ITEM_TYPE(item->type));
}
