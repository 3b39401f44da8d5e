/*
 * Offers another try for a dungeon and sends the purchase. Each public function describes its
 * offer as a function that reads DungeonModel, and open puts it to the player as a question. The
 * reply to the purchase isn't used here; the question closes when a change of the model makes the
 * offer differ from the one shown.
 */
#include "game/challenge/Tries.h"

#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_message_message.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/challenge/DungeonModel.h"
#include "game/popups/TryBox.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"

namespace {

void tellTriesLeft()
{
    constexpr int s_triesLeft = 6;
    show_tip_label(table<data_message_message>()[s_triesLeft].text);
}

template <class List, class M>
void open(Game& game, const std::function<TryOffer()>& offer, M purchase, const Node& owner)
{
    const TryOffer shown = offer();
    ShadeLayer& question = askForTry(game, shown, owner, [&game, &owner, purchase] {
        // The request belongs to owner and not to the question, so it doesn't depend on the
        // question staying open.
        game.server.send(
            purchase, owner, [](const DungeonTryBought&) {}, [](const Failure& failure) { failure.tip(); });
    });
    question.add<Refresher>(game, List());
    // If bought goes from 1 to 2, the offer differs and the question closes; changes elsewhere in
    // the model leave it open. offer is copied, as this outlives the call.
    game.get<DungeonModel>().changed.connect(question, [&question, offer, shown] {
        if (offer() != shown)
            question.close();
    });
}

TryOffer offerOf(const std::string& name, const DungeonTries& tries)
{
    return {
        .name = name, .price = tries.price, .bought = tries.bought, .limit = tries.limit, .left = tries.left};
}

}

void buyEliteTry(Game& game, const Node& owner)
{
    const DungeonTries& tries = game.get<DungeonModel>().elites.tries;
    if (tries.left > 0)
        return tellTriesLeft();
    open<JingyingFuBenList>(
        game, [&tries] { return offerOf("@Elite", tries); }, buyEliteTimes(), owner);
}

void buyActivityTry(Game& game, int activity, const Node& owner)
{
    const auto& dungeons = game.get<DungeonModel>();
    if (dungeons.activity(activity).tries.left > 0)
        return tellTriesLeft();
    const auto& row = table<data_huodongfuben_huodongfuben>()[activity];
    // The activity is looked up at each call, so no reference to its tries is held while the
    // question is open.
    open<HuoDongFuBenList>(
        game, [&dungeons, &row, activity] { return offerOf(row.name, dungeons.activity(activity).tries); },
        buyActTimes{.aid = activity}, owner);
}

void buyTrueBodyTry(Game& game, const Node& owner)
{
    const TrueBodies& now = game.get<DungeonModel>().trueBodies;
    const auto offer = [&now] {
        // No limit is given here, so TryOffer's default stands.
        return TryOffer{.name = "@zhenshenfuben", .price = now.price, .bought = now.bought, .left = now.left};
    };
    open<ZhenShenFuBenList>(game, offer, buyZhenShenTimes(), owner);
}
