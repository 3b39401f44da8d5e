/*
 * Opens another player's line-up as a popup. The account version asks the server first and passes
 * the answer to the version that takes a finished Formation; the ranked one goes through the
 * account version, but only while its feature switch is on.
 */
#include "game/form/form.h"

#include "constant/FeatureSwitches.h"
#include "game/Game.h"
#include "game/form/OthersLineUp.h"
#include "utility/ResMgr.h"

void openLineUp(Game& game, std::shared_ptr<const Formation> lineUp, std::function<void()> closed)
{
    openPopup(std::make_unique<OthersLineUp>(game, std::move(lineUp)), std::move(closed));
}

void openLineUp(Game& game, const std::string& account, std::function<void()> closed)
{
    game.server.send(
        formation::listOf{.acc2 = account}, *Stage::get().scene(),
        [&game, closed](const OthersFormation& lineUp) {
            // The popup shares ownership of its own copy, so it doesn't depend on how long the
            // answer lives.
            openLineUp(game, std::make_shared<const Formation>(lineUp), closed);
        },
        [closed](const Failure& failure) {
            failure.tip();
            // The caller's closed is handed on here too, with no popup to show.
            openPopup(nullptr, closed);
        });
}

void openRankedLineUp(Game& game, const std::string& account)
{
    constexpr int notOpen = 2800001;
    if (ENABLE_ZHENRONG)
        openLineUp(game, account);
    else
        ResMgr::showErr(notOpen);
}
