// How fights against players end, over the field on which the losing side has gone.
#include "engine/Sample.h"
#include "game/Battle/Battle.h"
#include "game/Battle/BattleField.h"
#include "game/SampleGame.h"
#include "server/game/fight/SampleFights.h"
#include "utility/Things.h"

namespace {

// The record is the same for each outcome; only the outcome field decides which ending is shown.
// The reply holds four kinds of coins, and the money of a sample chooses which of them are told.
VersusReply fought(VersusReply::Outcome outcome, std::vector<RewardTriple> cards = {})
{
    return {.outcome = {{outcome}},
        .records = {SampleFights::record(
            SampleFights::team({1, 101, 405}, 60), SampleFights::team({155, 452, 707}, 20), 7)},
        .cards = std::move(cards),
        .coins = {{.id = Coins::Silver, .num = 12000}, {.id = Coins::Prestige, .num = 120},
            {.id = Coins::Experience, .num = 100}, {.id = Coins::Honour, .num = 80}}};
}

void end(Scene& scene, VersusResult result)
{
    static constexpr std::array own{1, 101, 405, 155, 452, 707};
    // The cards of the winning side stay on the field and the other side is left empty.
    const int side = result.fought.isWon() ? OwnSide : FoeSide;
    auto& field = scene.add<BattleField>(battleStage(ARENA_FUBEN, 0));
    for (int slot = 1; slot <= 6; slot++) {
        // Slots count from 1, the array from 0.
        const int id = own[size_t(slot - 1)];
        field
            .put({.place = {side, slot},
                .entry
                = {.id = id, .slot = slot, .life = 100, .star = ResMgr::getItemStar(ITEM_TYPE::xiake, id)}})
            .show();
    }
    result.own = {"燕归来", 186520};
    // The confirm button calls this without asking whether it is set, and an empty function would
    // throw.
    result.leave = [] {};
    showVersus(SampleGame::get(), std::move(result));
}

// The first entry is what the picked card will show, whichever of the three it is.
const std::vector<RewardTriple> cards{
    {ITEM_TYPE::cailiao, 4012, 2}, {ITEM_TYPE::canhun, 405, 3}, {ITEM_TYPE::daoju, 2, 20000}};

// Three lines of coins under the endurance. The Honour in the reply is not told, as money leaves
// it out.
const Sample won("Versus: won", [](Scene& scene) {
    end(scene,
        {.fought = fought(VersusReply::Won, cards),
            .foe = {"南来北往不问归期的摆渡人", 201300},
            .endurance = 2,
            .money = {Coins::Silver, Coins::Prestige, Coins::Experience}});
});
// No cards, so the buttons work from the start, and the ways to grow stronger are shown.
const Sample lost("Versus: lost", [](Scene& scene) {
    end(scene,
        {.fought = fought(VersusReply::Lost),
            .foe = {"沈青崖", 201300},
            .endurance = 2,
            .money = {Coins::Honour, Coins::Experience}});
});
// Sets found, which brings up the bar with its name.
const Sample snatched("Versus: a page snatched", [](Scene& scene) {
    end(scene,
        {.fought = fought(VersusReply::Won, cards),
            .foe = {"白露", 201300},
            .endurance = 2,
            .money = {Coins::Silver, Coins::Experience},
            .found = RewardEntry{.type = ITEM_TYPE::waigong_suipian, .id = 50011}});
});
// One way only, so it takes the single button and the other two adopt its size.
const Sample again("Versus: again", [](Scene& scene) {
    end(scene,
        {.fought = fought(VersusReply::Won, cards),
            .foe = {"白露", 201300},
            .endurance = 2,
            .money = {Coins::Silver, Coins::Experience},
            .ways = {{"@SnatchAgain", [] {}}}});
});
// Without a foe the fighters are hidden. All four coins appear in the list, and money has no
// effect after this win.
const Sample robbed("Versus: a cart robbed", [](Scene& scene) {
    end(scene,
        {.fought = fought(VersusReply::Won),
            .money = {Coins::Honour, Coins::Experience},
            .listsCoins = true});
});
// Two ways, so they stand in the row of two. With no money named, no coins are told.
const Sample duel("Versus: a duel", [](Scene& scene) {
    end(scene,
        {.fought = fought(VersusReply::Won),
            .foe = {"摆渡的老周头家的小满", 201300},
            .ways = {{"@SeeLineUp", [] {}}, {"@Reports", [] {}}}});
});

}
