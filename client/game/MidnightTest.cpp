// Windows that stay open while the day turns, and what they say afterwards.
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/popups/RewardLayerMgr.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Others.h"
#include "server/game/actbattle/Dungeons.h"

namespace {

// Plain function pointers, so the lambdas in the list can't capture anything. The label is looked
// for under the parent of the node named by beside.
struct Window {
    std::string name;
    void (*use)(Role&);  // Before it is opened.
    void (*open)(Game&);
    std::string beside, label;  // What counts the day.
};

const std::vector<Window> s_windows{
    {"elite dungeons", [](Role& role) { role.get<Dungeons>().today->elites.used = 3; },
        [](Game& game) { ChangeState(game, GAME_STATE::STATE_TIAOZHAN); }, "today_rest_num",
        "today_rest_num"},
    {"a tab that isn't shown",
        [](Role& role) {
            // Uses up a little of each activity, so that whichever number is found has something
            // to go back to.
            for (int activity = 1; activity <= 6; activity++)
                role.get<Dungeons>().today->activities[activity].used = 1;
        },
        [](Game& game) { ChangeState(game, GAME_STATE::STATE_TIAOZHAN); }, "active_num_bg", "huodong_num"},
    {"missions", [](Role& role) { count(role, Deed::CampaignFight, 20); },
        [](Game& game) {
            RewardLayerMgr::createLayerByType(
                game, RewardLayerMgrType::dailyTask, *Stage::get().scene(), 113, 113);
        },
        "scoreMax", "scoreLabel"},
};

struct MidnightTest : PlayerTest { };

}

TEST_F(MidnightTest, AnOpenWindowShowsTheNewDay)
{
    become([](Role& role) { train(role, 46); });
    // From a full hour this stops at 23:00 and the next step leads to 23:58, so three more minutes
    // cross midnight.
    while (Days::hour() != 23)
        Clock::pass(1h);
    Clock::pass(58min);
    for (const Window& window : s_windows) {
        // Without something used up today, the number would be the same on both days and no change
        // could be seen.
        server.change(visitor, window.use);
        window.open(game);
        pass(1);  // A screen asks as it comes.
        // Searches anew at each call, since the window may not be there yet or may have rebuilt
        // its parts. Until then the text is empty.
        const auto number = [&] {
            const Node* part = stage.scene()->find(window.beside);
            return part ? part->parent()->find(window.label)->readable() : "";
        };
        // No request may be under way, or a late answer of the old day could pass for the change.
        ASSERT_TRUE(comes([&] { return !number().empty() && waiting == 0; }, 16ms)) << window.name;
        rest();
        const std::string yesterday = number();
        Clock::pass(3min);
        server.change(visitor, [](Role&) {});
        EXPECT_TRUE(comes([&] { return number() != yesterday; }, 50ms)) << window.name;
        // With the three minutes from above this makes a day less ten seconds. That leaves room
        // for the time the waits take, and the next window again opens shortly before midnight.
        Clock::pass(24h - 3min - 10s);
        server.change(visitor, [](Role&) {});
    }
}
