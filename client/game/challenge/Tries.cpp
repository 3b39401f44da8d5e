#include "game/challenge/Tries.h"

#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_message_message.h"
#include "game/Game.h"
#include "game/challenge/DungeonModel.h"
#include "game/popups/TryBox.h"
#include "utility/TipLabel.h"

namespace {

void tellTriesLeft()
{
    constexpr int s_triesLeft = 6;
    show_tip_label(table<data_message_message>()[s_triesLeft].text);
}

template <class M> void open(Game& game, const TryOffer& offer, M purchase, const Node& owner)
{
    askForTry(game, offer, owner, [&game, &owner, purchase] {
        game.server.send(
            purchase, owner, [](const DungeonTryBought&) {}, [](const Failure& failure) { failure.tip(); });
    });
}

}

void buyEliteTry(Game& game, const Node& owner)
{
    const DungeonTries& tries = game.get<DungeonModel>().elites.tries;
    if (tries.left > 0)
        return tellTriesLeft();
    open(game, {.name = "@Elite", .price = tries.price, .bought = tries.bought, .limit = tries.limit},
        buyEliteTimes(), owner);
}

void buyActivityTry(Game& game, int activity, const Node& owner)
{
    const DungeonTries& tries = game.get<DungeonModel>().activity(activity).tries;
    if (tries.left > 0)
        return tellTriesLeft();
    const auto& row = table<data_huodongfuben_huodongfuben>()[activity];
    open(game, {.name = row.name, .price = tries.price, .bought = tries.bought, .limit = tries.limit},
        buyActTimes{.aid = activity}, owner);
}

void buyTrueBodyTry(Game& game, const Node& owner)
{
    const TrueBodies& now = game.get<DungeonModel>().trueBodies;
    open(game, {.name = "@zhenshenfuben", .price = now.price, .bought = now.bought}, buyZhenShenTimes(),
        owner);
}
