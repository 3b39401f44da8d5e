/*
 * Looks after the equipment a role owns and registers itself with a Keeper for the item type
 * zhuangbei at program start. take() brings pieces in, list() describes them with their wearers,
 * and the last three functions decide on and carry out their leaving. A piece that is worn may not
 * leave, which may() tells and remove() doesn't check.
 */
#include "data/data_item_item.h"
#include "network/messages/Records.h"
#include "rules/EquipmentRules.h"
#include "rules/FurnaceRules.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

void take(Role& role, const RewardTriple& thing)
{
    const auto* item = table<data_item_item>().find(thing.id);
    if (!item || ITEM_TYPE(item->type) != ITEM_TYPE::zhuangbei)
        refuse(Error::BadMessage);
    // Noted once for the whole reward, after the item has proved to be equipment; the album keeps
    // it even when the piece is gone.
    Album::note(role.get<Album>().equipment, thing.id);
    for (int i = 0; i < thing.num; i++)
        add<Equipments>(role, {.item = thing.id});
}

std::vector<EquipRecord> list(Role& role)
{
    const Wearers wearers(role);
    std::vector<EquipRecord> records;
    // The map is ordered by id, so older pieces come first. Accepted and waiting attributes are
    // sent side by side for the player to choose between.
    for (const auto& [id, piece] : role.get<Equipments>().all) {
        const auto& item = table<data_item_item>()[piece.item];
        const Wearer wearer = wearers.of(id);
        records.push_back({.id = id,
            .resId = piece.item,
            .level = piece.level,
            .star = item.quality,
            .base = EquipmentRules::base(grown(piece)),
            .pos = wearer.pos,
            .subpos = item.pos.value_or(0),
            .cid = wearer.card,
            .props = properties(piece.baptized),
            .propsWait = properties(piece.rolled),
            .silver = EquipmentRules::salePrice(piece.item, piece.level)});
    }
    return records;
}

bool may(Role& role, ObjectId id)
{
    // An id the role doesn't own is refused here, before the question of wearing comes up.
    own<Equipments>(role, id);
    return !isWorn(role, id);
}

Keeper::Worth worth(Role& role, ObjectId id)
{
    const OwnEquipment& piece = own<Equipments>(role, id);
    const auto& item = table<data_item_item>()[piece.item];
    // The middle 0 is the worth as food, which equipment doesn't have. The furnace reckons with
    // the accepted attributes too, as grown() passes them on.
    return {item.sale ? EquipmentRules::salePrice(piece.item, piece.level) : 0, 0,
        FurnaceRules::ofEquipment(grown(piece))};
}

void remove(Role& role, ObjectId id)
{
    role.get<Equipments>().all.erase(id);
}

const Keeper keeper(ITEM_TYPE::zhuangbei, take, list, {may, worth, remove});

}
