#include "game/Guild/Got.h"

#include "game/owned/ItemModel.h"
#include "game/popups/RewardMsgBox.h"
#include "network/messages/usr.h"

void takeIn(Game& game)
{
    game.get<ItemModel>().outdate();
    game.get<GiftModel>().outdate();
    game.server.poll(
        getBaseInfo(), game, [](const PlayerInfo&) {}, [](const Failure&) {});
}

void showGot(Game& game, const std::vector<RewardTriple>& things)
{
    if (things.empty())
        return;
    takeIn(game);
    RewardMsgBox::open(game, things);
}
