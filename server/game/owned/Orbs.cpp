/*
 * Looks after the orbs a role owns and describes them in messages. orbRecords() serves callers who
 * want certain orbs, and list() uses it for all of them. The functions below it go to a Keeper for
 * the item type zhenqi when the program starts.
 */
#include "server/game/owned/Orbs.h"

#include "data/data_item_item.h"
#include "rules/OrbRules.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

std::vector<SpiritRecord> orbRecords(Role& role, const std::vector<ObjectId>& ids)
{
    const Wearers wearers(role);
    std::vector<SpiritRecord> records;
    for (const ObjectId id : ids) {
        // One id the role doesn't own refuses the whole request, not just that record.
        const OwnOrb& orb = own<Orbs>(role, id);
        const Wearer wearer = wearers.of(id);
        SpiritRecord record{.id = id,
            .resId = orb.item,
            .level = orb.level,
            .curExp = int(orb.exp),
            .quality = table<data_item_item>()[orb.item].quality,
            .pos = wearer.pos,
            .cid = wearer.card,
            .subpos = wearer.subpos};
        // Amounts lose their fraction on the way into the message.
        for (const auto& [attribute, amount] : OrbRules::attributes(orb.item, orb.level))
            record.props.push_back({attribute, int(amount)});
        records.push_back(std::move(record));
    }
    return records;
}

namespace {

// Unlike heroes, equipment and books, orbs leave no note in the album, which has no list for them.
void take(Role& role, const RewardTriple& thing)
{
    const auto* item = table<data_item_item>().find(thing.id);
    if (!item || ITEM_TYPE(item->type) != ITEM_TYPE::zhenqi)
        refuse(Error::BadMessage);
    for (int i = 0; i < thing.num; i++)
        add<Orbs>(role, {.item = thing.id});
}

std::vector<SpiritRecord> list(Role& role)
{
    // Gathers the ids in ascending order, and the records keep that order.
    std::vector<ObjectId> all;
    for (const auto& [id, orb] : role.get<Orbs>().all)
        all.push_back(id);
    return orbRecords(role, all);
}

bool may(Role& role, ObjectId id)
{
    // Refuses a foreign id; the returned orb isn't needed.
    own<Orbs>(role, id);
    return !isWorn(role, id);
}

Keeper::Worth worth(Role& role, ObjectId id)
{
    const OwnOrb& orb = own<Orbs>(role, id);
    // Only the worth as food is set. The other fields keep their defaults, as neither a sale price
    // nor a furnace worth is reckoned for orbs.
    return {.food = OrbRules::foodExp(orb.item, {orb.level, orb.exp})};
}

void remove(Role& role, ObjectId id)
{
    role.get<Orbs>().all.erase(id);
}

const Keeper keeper(ITEM_TYPE::zhenqi, take, list, {may, worth, remove});

}
