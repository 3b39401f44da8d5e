/*
 * Marks the player's things as outdated and polls for his base info; a list of rewards that isn't
 * empty also opens a box showing them.
 */
#include "game/Guild/Got.h"

#include "game/Game.h"
#include "game/owned/Things.h"
#include "game/popups/RewardMsgBox.h"
#include "network/messages/usr.h"

void takeIn(Game& game)
{
    outdateThings(game);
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
