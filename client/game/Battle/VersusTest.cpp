/*
 * Plays the end of fights against other players through a whole game, by tapping and reading the
 * screen as a player would. The fixture builds replies with known prizes and counts in left how
 * often a result was left. The tests check that the picked card gets the first prize, that a
 * replay returns to the same result, that a new level is told over it, and that an early press
 * does not skip a lesson.
 */
#include "engine/Button.h"
#include "game/Battle/Battle.h"
#include "game/PlayerTest.h"
#include "game/Tutorial/Tutorial.h"
#include "server/game/Player.h"
#include "server/game/fight/SampleFights.h"

#include <set>

namespace {

struct VersusTest : PlayerTest {
    VersusTest() { enter(); }

    static VersusReply fought(VersusReply::Outcome outcome)
    {
        VersusReply reply{.outcome = {{outcome}},
            .records
            = {SampleFights::record(SampleFights::team({1, 101, 405}, 60), SampleFights::team({155}, 5), 7)},
            .coins = {{.id = Coins::Silver, .num = 1234}, {.id = Coins::Honour, .num = 77}}};
        // Only a win brings cards. The first entry is the one the picked card must show.
        if (outcome == VersusReply::Won)
            reply.cards
                = {{ITEM_TYPE::cailiao, 4012, 2}, {ITEM_TYPE::daoju, 4016}, {ITEM_TYPE::daoju, 2, 500}};
        return reply;
    }
    VersusResult result(VersusReply reply)
    {
        // Names Silver only, so the Honour in the reply must not appear on the screen.
        return {.fought = std::move(reply),
            .foe = {"沈青崖", 5678},
            .endurance = 2,
            .money = {Coins::Silver},
            .leave = [this] { left++; }};
    }
    // The numbers above the fighters.
    std::set<std::string> watch(const std::function<bool()>& isOver)
    {
        // A set, so a number seen in several looks counts once and two runs can be compared
        // whatever their timing.
        std::set<std::string> numbers;
        const auto look = [&] {
            // Asked before reading, because the result shows its endurance as -2 and that would be
            // taken for a blow.
            if (isOver())
                return true;
            for (const std::string& text : player.reads())
                if (text.starts_with('-'))
                    numbers.insert(text);
            return false;
        };
        EXPECT_TRUE(comes(look, 50ms));
        return numbers;
    }
    int left = 0;
};

}

TEST_F(VersusTest, TheCardThatIsTurnedHoldsThePlayersPrize)
{
    showVersus(game, result(fought(VersusReply::Won)));
    ASSERT_TRUE(player.waitFor("沈青崖"));
    EXPECT_TRUE(player.sees("+1234"));
    EXPECT_FALSE(player.sees("+77"));  // Such fights bring none.
    // Neither the button nor the back key may leave while a card waits to be picked.
    tap("@OK");
    stage.key(Key::Back);
    EXPECT_EQ(left, 0);

    const auto cards = stage.scene()->find("cards")->children();
    ASSERT_EQ(cards.size(), 3u);
    for (const Node* card : {cards[2], cards[0]}) {  // The second one comes too late.
        const Rect place = card->screenBounds();
        player.tap(Vec2{place.x + place.width / 2, place.y + place.height / 2});
    }
    // The first prize appears on the third card while the others still lie on their backs; they
    // follow after a delay.
    ASSERT_TRUE(player.waitFor("进阶丹"));
    EXPECT_FALSE(player.sees("招募令"));
    ASSERT_TRUE(player.waitFor("招募令"));
    // Lets the flips come to rest before places are measured.
    player.pass(1s);
    const auto placeOf = [&](std::string_view thing) { return player.find(thing)->screenBounds().x; };
    // The first and third prizes have changed places, so from the left they read third, second,
    // first.
    EXPECT_LT(placeOf("银币"), placeOf("招募令"));
    EXPECT_LT(placeOf("招募令"), placeOf("进阶丹"));
    tap("@OK");
    EXPECT_EQ(left, 1);
}

TEST_F(VersusTest, AFightIsWatchedAgainAndItsResultStands)
{
    openVersus(game, result(fought(VersusReply::Lost)));
    // Kept only to be compared: the replay must open another scene and then come back to this one.
    Node* battle = stage.scene();
    const auto first = watch([&] { return player.sees("@GrowStronger"); });
    EXPECT_FALSE(first.empty());
    tap("@Replay");
    ASSERT_TRUE(comes([&] { return stage.scene() != battle; }, 16ms));
    // The same record has to show the same numbers.
    EXPECT_EQ(watch([&] { return stage.scene() == battle; }), first);
    EXPECT_TRUE(player.sees("@GrowStronger"));

    // At level 9 the way asks for 17, so the tap gives a message and the result stays.
    become([](Role& role) { role.get<Profile>().level = 9; });
    tap("@FavourRegister");
    EXPECT_TRUE(player.sees("需17级开启"));
    EXPECT_EQ(stage.scene(), battle);
    tap("@OK");
    EXPECT_EQ(left, 1);
}

TEST_F(VersusTest, AWinWithoutCardsIsLeftAtOnceAndANewLevelIsTold)
{
    VersusReply reply = fought(VersusReply::Won);
    // Without cards there is nothing to wait for, and the buttons are open at once.
    reply.cards.clear();
    become([](Role& role) { role.get<Profile>().level = 15; });
    VersusResult shown = result(std::move(reply));
    shown.levelBefore = 14;
    showVersus(game, std::move(shown));
    ASSERT_TRUE(player.waitFor("15"));
    rest();
    // Meant for the level popup. Had the key reached the result, left would already count one
    // before the button is tapped.
    stage.key(Key::Back);
    tap("@OK");
    EXPECT_EQ(left, 1);
}

TEST_F(VersusTest, WhoPressesAsSoonAsHeCanLosesNoLesson)
{
    struct Lesson {
        int level, plot;
        std::string_view words;
        std::function<void()> show;
    };
    // Picks a card at once, since the buttons stay locked until then.
    const auto page = [this] {
        showVersus(game, result(fought(VersusReply::Won)));
        rest();
        player.tap(scene().find("cards")->children().at(0)->screenBounds().middle());
    };
    // This name hides the fixture's stage, which is why the loop below goes through Stage::get().
    const auto stage = [this] {
        showResult(game, {.won = true, .before = Progress(game.player), .leave = [this] { left++; }});
        player.pass(300ms);
    };
    for (const auto& [level, plot, words, show] :
        {Lesson{2, 112, "今天只呛了一口水", stage}, {10, 942, "下回会来拿回去", page}}) {
        // A fresh scene, so that nothing of the previous lesson lies in the way.
        Stage::get().replace(std::make_unique<Scene>());
        player.pass(16ms);
        become([level](Role& role) { role.get<Profile>().level = level; });
        auto& guide = game.get<TutoMgr>();
        guide.resume(plot);
        guide.goOn(plot);
        left = 0;
        show();
        const auto& confirm = dynamic_cast<Button&>(*scene().find("confirmBtn"));
        const Vec2 middle = confirm.screenBounds().middle();
        // Looks every 16ms for the first moment at which the button is both enabled and not
        // covered, and presses right then.
        ASSERT_TRUE(comes([&] { return confirm.enabled() && Stage::get().reaches(middle); }, 16ms));
        Stage::get().press(middle);
        Stage::get().release(middle);
        ASSERT_TRUE(player.waitFor(words)) << words;
        rest();
        player.tapNamed("arrow");
        // The press brought up the lesson, and the result was left exactly once.
        EXPECT_EQ(left, 1) << words;
        EXPECT_GT(guide.plot(), plot);
    }
}
