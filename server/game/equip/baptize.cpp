// Baptizing rolls what a piece has besides its own values. The player looks at the last roll, and takes it or
// rolls again.
#include "data/data_item_item.h"
#include "network/messages/equip.h"
#include "rules/BaptizeRules.h"
#include "rules/EquipmentRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

constexpr int s_modes = 3, s_manyTimes = 10;
constexpr int s_atItsLimits = 500020;

// The common gate of all three requests: the piece must be his and have attributes that can be
// baptized.
OwnEquipment& baptizable(Role& role, ObjectId id)
{
    OwnEquipment& piece = own<Equipments>(role, id);
    if (table<data_item_item>()[piece.item].arr_xilian.empty())
        refuse(Error::BadMessage);
    return piece;
}

// The lists run in parallel, one entry per attribute. Base comes from item and level alone, kept
// is what he has taken, found is the last roll that still waits.
template <class Reply> Reply valuesOf(const OwnEquipment& piece)
{
    const Attributes base = EquipmentRules::strengthened(piece.item, piece.level);
    Reply reply;
    for (const int attribute : table<data_item_item>()[piece.item].arr_xilian) {
        reply.attributes.push_back(attribute);
        reply.base.push_back(amountOf(base, attribute));
        reply.kept.push_back(amountOf(piece.baptized, attribute));
        reply.found.push_back(amountOf(piece.rolled, attribute));
    }
    return reply;
}

BaptizeState look(Role& role, const sendEquipXiLianPropRes& message)
{
    auto reply = valuesOf<BaptizeState>(baptizable(role, message.id));
    reply.stones = int(held(role, BaptizeRules::stone));
    return reply;
}

BaptizeRolled roll(Role& role, const sendEquipXiLianRes& message)
{
    OwnEquipment& piece = baptizable(role, message.id);
    if (message.t < 1 || message.t > s_modes || (message.n != 1 && message.n != s_manyTimes))
        refuse(Error::BadMessage);
    // Refused only when every attribute is at its most; one below is enough to go on.
    if (std::ranges::all_of(table<data_item_item>()[piece.item].arr_xilian, [&piece](int attribute) {
            return amountOf(piece.baptized, attribute)
                >= BaptizeRules::most(piece.item, attribute, piece.level);
        }))
        refuse(s_atItsLimits);
    const BaptizeRules::Price price = BaptizeRules::price(message.t, message.n);
    // A mode may cost no silver or no gold, and then that payment is left out. Stones are paid in
    // each case.
    if (price.silver)
        pay(role, {.id = Money::silver, .num = int(price.silver)});
    if (price.gold)
        pay(role, {.id = Money::gold, .num = int(price.gold)});
    pay(role, {ITEM_TYPE::daoju, BaptizeRules::stone, price.stones});
    // Overwrites the last roll, so one that wasn't taken is lost. What the piece has changes only
    // in accept.
    piece.rolled
        = BaptizeRules::roll(grown(piece), message.t, message.n, [&role] { return role.world.dice.share(); });

    auto reply = valuesOf<BaptizeRolled>(piece);
    const auto& purse = role.get<Purse>();
    reply.silver = purse.silver;
    reply.gold = purse.gold;
    reply.stones = int(held(role, BaptizeRules::stone));
    return reply;
}

BaptizeAccepted accept(Role& role, const sendTiHuanEquipRes& message)
{
    OwnEquipment& piece = baptizable(role, message.id);
    // A roll holds changes and not totals: 12 kept and a change of 5 make 17.
    for (const auto& [attribute, change] : piece.rolled)
        piece.baptized[attribute] += change;
    // Attributes that come to 0 are dropped, which reads the same as having none.
    std::erase_if(piece.baptized, [](const auto& value) { return value.second == 0; });
    // Without this a repeated request would add the same roll again.
    piece.rolled.clear();

    auto reply = valuesOf<BaptizeAccepted>(piece);
    const auto& purse = role.get<Purse>();
    reply.silver = purse.silver;
    reply.gold = purse.gold;
    return reply;
}

const Handler looks(look);
const Handler rolls(roll);
const Handler accepts(accept);

}
