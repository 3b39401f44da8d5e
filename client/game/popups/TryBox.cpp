/*
 * Asks whether another try shall be bought, and checks on confirmation whether that is possible.
 * rowsOf() builds the question from whichever optional parts the offer has, and askForTry() wraps
 * it in a box. The caller's function runs when the limit and the means to pay have both been
 * checked; until then the box stays open.
 */
#include "game/popups/TryBox.h"

#include "data/data_message_message.h"
#include "game/Game.h"
#include "utility/Icon.h"
#include "utility/MsgBoxEx.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"

namespace {

constexpr int s_token = 4029;
constexpr int s_boughtAll = 5;  // A row of data_message_message.

MsgBoxEx::Row priceRow(const TryOffer& offer)
{
    auto price = words(common::getLanguageString("@Money", offer.price), "accent");
    // Asks whether tokens are accepted at all, not whether he has some: with 0 of them the longer
    // wording still appears and says so.
    if (!offer.tokens)
        return rowOf(words("@IsCost"), std::move(price), words("@BuyOne"));
    const std::string unit = common::wordsOf("@GuildShopItemUnit");
    auto token = std::make_unique<Icon>(Icon::Look{.id = s_token});
    token->setSize(44, 44);
    // The element type is spelled out because the row mixes an Icon with other nodes.
    return rowOf<std::unique_ptr<Node>>(words("@Cost"), std::move(price), words("@orConsume"),
        words("1" + unit, "good"), std::move(token),
        words(common::wordsOf("@CurrentOwn") + std::to_string(*offer.tokens) + unit + "）", "good"));
}

std::vector<MsgBoxEx::Row> rowsOf(const TryOffer& offer, int vip)
{
    auto rows = rowOf(priceRow(offer),
        offer.name.empty() ? rowOf(words("@CurrentStageResetTime"))
                           : rowOf(words(offer.name, "accent"), words("@AttackNumber")));
    if (offer.bought)
        rows.push_back(
            rowOf(words("@AlreadyBuy"), words(std::to_string(*offer.bought), "good"), words("@Next")));
    // Purchases left: a limit of 3 with 1 bought shows 2. An unknown number counts as none bought,
    // and the result never falls below 0.
    if (offer.limit)
        rows.push_back(rowOf(words("@YouAre"), vipBadge(vip), words("@UserBuy"),
            words(std::to_string(std::max(0, *offer.limit - offer.bought.value_or(0))), "good"),
            words("@Next")));
    return rows;
}

}

ShadeLayer& askForTry(Game& game, const TryOffer& offer, const Node& owner, std::function<void()> buy)
{
    // The offer is copied and stays as it was asked, while the gold is read from the game at the
    // moment of the tap.
    auto question = std::make_unique<MsgBoxEx>(MsgBoxEx::Params{.resTable = rowsOf(offer, game.player.m_vip),
        .confirmFunc = [&game, offer, buy = owner.life().bind(std::move(buy))](MsgBoxEx& box) {
            // Checked before the money, so who fails on both is told of the limit. Returning early
            // leaves the question open.
            if (offer.limit && offer.bought.value_or(0) >= *offer.limit)
                return show_tip_label(table<data_message_message>()[s_boughtAll].text);
            // Either means will do: 30 gold at a price of 50 passes with one token. An offer
            // without tokens counts as 0.
            if (game.player.m_gold < offer.price && offer.tokens.value_or(0) < 1)
                return show_tip_label("@GoldCoinEnough");
            box.close();
            buy();
        }});
    // Taken before the move, which leaves question null. The reference holds as long as the popup
    // exists.
    ShadeLayer& opened = *question;
    openPopup(std::move(question));
    return opened;
}
