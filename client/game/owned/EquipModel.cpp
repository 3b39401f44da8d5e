/*
 * Keeps the player's equipment in step with strengthening, baptizing, quenching and selling.
 * Replies are written into the single record, whose base values are worked out here by the rules,
 * while the wearer's strength is left to the server: raise() has the line-up asked for anew when
 * the piece is worn.
 */
#include "game/owned/EquipModel.h"

#include "data/data_item_item.h"
#include "game/owned/FormationModel.h"
#include "game/owned/ItemModel.h"
#include "network/messages/equip.h"
#include "network/messages/quench.h"
#include "rules/EquipmentRules.h"

namespace {

// What is accepted of baptizing stays, whatever the level.
EquipmentRules::Base baseOf(const EquipRecord& piece)
{
    LineUp::Equipment grown{.item = piece.resId, .level = piece.level};
    // Values of the same attribute add up.
    for (const Property& property : piece.props)
        grown.baptized[property.idx] += property.val;
    return EquipmentRules::base(grown);
}

}

EquipModel::EquipModel(Game& game)
    : Store(game, getCellValue)
{
    game.get<FormationModel>();

    game.server.onReply<sendEquipQianghuaRes>(
        *this, [this](const Strengthened& now, const sendEquipQianghuaRes& asked) {
            raise(asked.id, [&now](EquipRecord& piece) {
                piece.level = now.level;
                piece.silver = now.price;
                piece.base = baseOf(piece);
            });
        });
    game.server.onReply<sendTiHuanEquipRes>(
        *this, [this](const BaptizeAccepted& now, const sendTiHuanEquipRes& asked) {
            raise(asked.id, [&now](EquipRecord& piece) {
                piece.props.clear();
                // Goes as far as the shorter list, and skips what is 0: attributes 21 and 22 with
                // 7 and 0 leave just 21 with 7.
                for (size_t i = 0; i < std::min(now.attributes.size(), now.kept.size()); i++)
                    if (now.kept[i])
                        piece.props.push_back({now.attributes[i], int(now.kept[i])});
                piece.propsWait.clear();
                piece.base = baseOf(piece);
            });
        });
    game.server.onReply<sendSellEquipRes>(
        *this, [this](const Sold&, const sendSellEquipRes& asked) { remove(parted(asked.ids)); });
    game.server.onReply<zhuangbeiculian::startCulian>(
        *this, [this](const zhuangbeiculian::QuenchResult& now, const zhuangbeiculian::startCulian& asked) {
            m_game.get<ItemModel>().outdate();  // The stones.
            const auto& lineUp = m_game.get<FormationModel>().lineUp();
            // The record itself has nothing to change; the empty change is there to have the
            // line-up asked for. If the line-up shows this class already, that is spared.
            if (now.piece.cls != lineUp.quenchClass(asked.order, asked.pos))
                raise(now.piece.id, [](EquipRecord&) {});
        });
}

// The wearer's strength, and with it the power, is known to the server alone.
template <class Change> void EquipModel::raise(ObjectId id, Change change)
{
    // Named in full because the parameter hides the method.
    Store::change(id, change);
    if (const EquipRecord* piece = find(id))
        m_game.get<FormationModel>().memberChanged(piece->pos);
}

// A worn piece of grade 30, level 50 and kind 1303 gets 100,000,000 + 3,000,000 + 5,000 + 0.1303.
// Ten grades weigh as much as 10,000 levels, and the kind merely settles ties.
double EquipModel::getCellValue(const EquipRecord& piece)
{
    const data_item_item& item = table<data_item_item>().get(piece.resId);
    return (piece.pos != 0 ? 100'000'000 : 0) + item.equip_level / 10.0 * 1'000'000
        + piece.level / 100.0 * 10'000 + piece.resId / 10'000.0;
}
