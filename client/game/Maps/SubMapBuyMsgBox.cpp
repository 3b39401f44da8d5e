// Gives a stage today's tries once more, for a reset token or for gold.
#include "engine/Node.h"
#include "game/Game.h"
#include "game/Maps/Maps.h"
#include "game/popups/TryBox.h"
#include "network/messages/battle.h"
#include "rules/CampaignRules.h"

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
        [&game, &owner, stage, bought = std::move(bought)](const TryPurchaseResult& price) {
            askForTry(game, {.price = price.spend, .tokens = price.num}, owner,
                [&game, &owner, stage, bought] { buy(game, stage, owner, bought); });
        },
        [](const Failure& failure) { failure.tip(); });
}
