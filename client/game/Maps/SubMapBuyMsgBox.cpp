// Gives a stage today's tries once more, for a reset token or for gold.
#include "engine/Node.h"
#include "game/Game.h"
#include "game/Maps/Maps.h"
#include "game/Refresher.h"
#include "game/popups/TryBox.h"
#include "network/messages/battle.h"
#include "rules/CampaignRules.h"
#include "utility/ShadeLayer.h"

// Buying takes three requests in a row: one without Buy asks the price, one with Buy pays, and a
// new list of the stage's field is loaded before the caller's callback runs. The question keeps
// the offer it was opened with. A failure at any step shows its tip and ends the chain there, so
// bought runs only after the last answer.
static TryOffer offerOf(const TryPurchaseResult& price)
{
    return {.price = price.spend, .tokens = price.num, .left = price.surplusCnt};
}

static void buy(Game& game, int stage, const Node& owner, const std::function<void()>& bought)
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

void buyTries(Game& game, int stage, const Node& owner, std::function<void()> bought)
{
    game.server.send(
        buyBatTimes{stage}, owner,
        [&game, &owner, stage, bought = std::move(bought)](const TryPurchaseResult& first) {
            const TryOffer shown = offerOf(first);
            ShadeLayer& question = askForTry(
                game, shown, owner, [&game, &owner, stage, bought] { buy(game, stage, owner, bought); });
            // While the question is open the price is compared with shown. If tokens go from 3 to
            // 2, the offers differ and the box closes.
            question.add<Refresher>(game).keep(
                buyBatTimes{stage}, [&question, shown](const TryPurchaseResult& now) {
                    if (offerOf(now) != shown)
                        question.close();
                });
        },
        [](const Failure& failure) { failure.tip(); });
}
