// Gives a stage today's tries once more, for a reset token or for gold.
#include "game/Game.h"
#include "game/Maps/Maps.h"
#include "network/messages/battle.h"
#include "rules/CampaignRules.h"
#include "utility/Icon.h"
#include "utility/MsgBoxEx.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"

namespace {

constexpr int s_token = 4029;

MsgBoxEx::Row priceRow(const TryPurchaseResult& price)
{
    const std::string unit = common::wordsOf("@GuildShopItemUnit");
    auto token = std::make_unique<Icon>(Icon::Look{.id = s_token});
    token->setSize(44, 44);
    MsgBoxEx::Row row = rowOf<std::unique_ptr<Node>>(words("@Cost"),
        words(common::getLanguageString("@Gold", price.spend), "accent"), words("@orConsume"),
        words("1" + unit, "good"));
    row.push_back(std::move(token));
    row.push_back(words(common::wordsOf("@CurrentOwn") + std::to_string(price.num) + unit + ")", "good"));
    return row;
}

void buy(Game& game, int stage, const Node& owner, const std::function<void()>& bought)
{
    game.server.send(
        buyBatTimes{stage, buyBatTimes::Buy}, owner,
        [&game, &owner, stage, bought](const TryPurchaseResult&) {
            game.server.send(
                getSubLevelList{CampaignRules::fieldOf(stage)}, owner,
                [bought](const FieldReply&) { bought(); }, [](const Failure& failure) { failure.tip(); });
        },
        [](const Failure& failure) { failure.tip(); });
}

}

void buyTries(Game& game, int stage, const Node& owner, std::function<void()> bought)
{
    const auto ask = owner.life().bind(
        [&game, &owner, stage, bought = std::move(bought)] { buy(game, stage, owner, bought); });
    game.server.send(
        buyBatTimes{stage}, owner,
        [ask](const TryPurchaseResult& price) {
            openPopup(std::make_unique<MsgBoxEx>(
                MsgBoxEx::Params{.resTable = rowOf(priceRow(price), rowOf(words("@CurrentStageResetTime"))),
                    .confirmFunc = [ask, canPay = price.num > 0 || price.spend <= price.gold](MsgBoxEx& box) {
                        if (!canPay)
                            return show_tip_label("@GoldCoinEnough");
                        box.close();
                        ask();
                    }}));
        },
        [](const Failure& failure) { failure.tip(); });
}
