/*
 * Opens the hall at a chosen page of a sample game, whatever events run that day. showHall()
 * prepares the role, starts the page's event if it isn't running, and then goes through the
 * ordinary change of state, so samples take the same path as players. The constants below each
 * name one page, some with a change to the role that brings out another look of it.
 */
#include "game/nbactivity/HallSample.h"

#include "constant/BuildSwitches.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/activity/Hall.h"
#include "server/game/activity/LevelFund.h"
#include "server/game/iap/Recharge.h"

using enum nbActivityShowType;

void showHall(nbActivityShowType page, const std::function<void(Role&)>& change)
{
    bool isOpen = false;
    Game& game = SampleGame::get([&](Role& role) {
        // Noted while the role is at hand, for the check below: an event that already runs isn't
        // begun again.
        isOpen = Schedule::now(role.world, EventPage::eventOf(page)).has_value();
        // Set before change runs, so that a sample can choose another level.
        role.get<Profile>().level = 42;
        if (change)
            change(role);
    });
    if (!isOpen)
        SampleGame::begin(EventPage::eventOf(page));
    SampleGame::stand(game);
    // The hall is entered as from the main menu, whichever state the sample game was left in.
    game.currentState = GAME_STATE::STATE_MAIN_MENU;
    ChangeState(game, GAME_STATE::STATE_JINGCAI_HUODONG, page);
}

namespace {

const Sample welfareEvent("Hall, welfare",
    [](Scene&) { showHall(DialyActivity, [](Role& role) { count(role, Deed::CampaignFight, 12); }); });
const Sample rebate("Hall, rebate",
    [](Scene&) { showHall(chongzhihuikui, [](Role& role) { count(role, Deed::Recharge, 1000); }); });
const Sample first("Hall, first recharge", [](Scene&) { showHall(VipShouchong); });
const Sample welfare("Hall, VIP welfare", [](Scene&) { showHall(VipFuli); });
const Sample card("Hall, month card", [](Scene&) { showHall(MonthCard); });
// The card ends 12 days from today, so the sample looks the same on any date.
const Sample running("Hall, month card running", [](Scene&) {
    showHall(MonthCard, [](Role& role) { role.get<Recharges>().cardEnds = Days::today() + 12; });
});
const Sample inn("Hall, inn", [](Scene&) { showHall(KeZhan); });
const Sample logins("Hall, logins", [](Scene&) { showHall(LeijiLogin); });
const Sample calendar("Hall, calendar", [](Scene&) { showHall(Yueqian); });
const Sample fund("Hall, fund", [](Scene&) { showHall(DengjiTouzi); });
const Sample paying("Hall, fund bought",
    [](Scene&) { showHall(DengjiTouzi, [](Role& role) { role.get<LevelFund>().bought = true; }); });
const Sample deluxe("Hall, deluxe sign-in", [](Scene&) { showHall(chongzhiqiandao); });
const Sample bought("Hall, deluxe sign-in ready",
    [](Scene&) { showHall(chongzhiqiandao, [](Role& role) { count(role, Deed::Recharge, 100); }); });

}
