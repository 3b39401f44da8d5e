/*
 * Keeps the player's orbs up to date from the replies to gathering, converting, buying and
 * feeding, and sorts them by worth(). Feeding also tells the line-up that a member has changed.
 */
#include "game/owned/SpiritModel.h"

#include "game/owned/FormationModel.h"
#include "network/messages/yuan.h"
#include "rules/OrbRules.h"

namespace {

double worth(const SpiritRecord& orb)
{
    // An orb of quality 5 and level 10 that doesn't only feed is worth 1,105,010 when worn and
    // 105,010 when loose.
    return (orb.cid > 0 ? 1'000'000 : 0) + (OrbRules::onlyFeeds(orb.resId) ? 0 : 100'000)
        + orb.quality * 1000.0 + orb.level;
}

}

SpiritModel::SpiritModel(Game& game)
    : Store(game, worth)
{
    game.get<FormationModel>();
    game.server.onReply<spirit::Gathered>(*this, [this](const spirit::Gathered& reply) { add(reply.orbs); });
    game.server.onReply<spirit::Converted>(*this, [this](const spirit::Converted& reply) {
        // Set before add(), so that whoever hears its changed signal reads the new number.
        currConvertExp = reply.exp;
        add(reply.orbs.kept);
    });
    game.server.onReply<spirit::OrbsBought>(*this, [this](const spirit::OrbsBought& reply) {
        currConvertExp = reply.exp;
        add(reply.orbs);
    });
    game.server.onReply<spirit::upgrade>(
        *this, [this](const spirit::OrbFed& reply, const spirit::upgrade& asked) {
            remove(asked.ids);
            put(reply.orb);
            m_game.get<FormationModel>().memberChanged(reply.orb.pos);
        });
}

void SpiritModel::take(const Reply& bag)
{
    currConvertExp = bag.convertExp.value_or(currConvertExp);
}

void SpiritModel::add(const std::vector<SpiritRecord>& orbs)
{
    // Going through set() gives one sort and one signal for however many orbs came.
    std::vector<SpiritRecord> all = this->all();
    all.insert(all.end(), orbs.begin(), orbs.end());
    set(std::move(all));
}
