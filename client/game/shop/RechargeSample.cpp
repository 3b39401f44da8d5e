// Where gold is bought, for a player on his way to VIP 7, a new one and one who has it all.
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/shop/RechargeBoxes.h"
#include "game/shop/shop.h"
#include "server/game/Days.h"
#include "server/game/Player.h"
#include "server/game/iap/Recharge.h"

namespace {

// cardDays counts from today, so the default of 0 sets cardEnds to today itself. A vip of 0 also
// means a player who has bought no gold yet.
void openFor(int vip, int64_t gold, int cardDays = 0)
{
    Game& game = SampleGame::get([=](Role& role) {
        role.get<Profile>().vip = vip;
        role.get<Profile>().hasBoughtGold = vip > 0;
        role.get<Recharges>() = {.gold = gold, .cardEnds = Days::today() + cardDays};
        // The assignment above replaces the whole Recharges, so a player with vip 0 is left with
        // an empty record of purchases.
        if (vip > 0)
            role.get<Recharges>().bought = {{2, 1}, {3, 4}};
    });
    // The client's player has a flag of its own beside the one in the role's Profile, so both are
    // set alike.
    game.player.m_isHasBuyGold = vip > 0;
    SampleGame::stand(game);
    openRecharge(game);
}

const Sample recharge("Recharge", [](Scene&) { openFor(6, 6840, 2); });
const Sample never("Recharge, first", [](Scene&) { openFor(0, 0); });
const Sample highest("Recharge, highest", [](Scene&) { openFor(12, 412600, 12); });

const Sample done("Recharge, done", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    // Opened directly with a made-up tier, so the notice can be looked at without a purchase: 5000
    // gold and 10000 more for a first one.
    openPopup(std::make_unique<ChongzhiBuyEndMsgbox>(
        RechargeTierEntry{.basegold = 5000, .more = 10000, .isFirst = true}));
});

const Sample privileges("Privileges", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    openPrivileges({.level = 6, .curExp = 6840, .curExpLimit = 10000});
});

}
