/*
 * Drives the story with a simulated player: before stages and fields, within fights and through
 * the prologue. tapOn() lets time pass and taps, while goOn() lets time pass without a tap until a
 * line is there or the fight has ended. Counters and flags set in the callbacks show whether what
 * follows a story has come, and how often.
 */
#include "game/Drama/Drama.h"
#include "engine/Visitor.h"
#include "game/Battle/Battle.h"
#include "game/GameTest.h"
#include "network/messages/help.h"
#include "server/game/fight/SampleFights.h"
#include "server/game/usr/Prologue.h"

namespace {

struct DramaTest : GameTest {
    DramaTest()
    {
        login("渡口小满");
        enter();
    }

    void tapOn(int times = 1)
    {
        for (int i = 0; i < times; i++) {
            player.pass(600ms);
            player.tap(Vec2{320, 700});
        }
    }
    // Until it is over or stops to say something; answers what.
    std::string goOn()
    {
        const auto said = [this]() -> std::string {
            const Node* words = stage.scene()->find("intro");
            return words ? words->readable() : "";
        };
        // Bounded, so that a fight without an end fails the test instead of hanging it: 3000 steps
        // of 100ms are five minutes of play.
        for (int i = 0; i < 3000 && said().empty() && !ended; i++)
            player.pass(100ms, 50ms);
        return said();
    }
    void fight(int star = 0)  // On the field's second stage, which speaks after its fifth and tenth event.
    {
        using namespace SampleFights;
        ended = false;
        openBattle<BattleWave>(game,
            {.kind = NORMAL_FUBEN,
                .id = 110102,
                .star = star,
                .ask =
                    [](int, auto play) {
                        play({record(team({1, 501}, 4), team({205, 401}, 4), 7)});
                    },
                .ended = [this](const BattleWave&) { ended = true, leaveBattle(); }});
        player.pass(100ms);
    }

    Visitor player{stage};
    bool ended = false;
};

}

TEST_F(DramaTest, AStageTellsItsStoryOnceAndOpensInAnyCase)
{
    int opened = 0;
    const auto open = [&] { runDramaBefNpc(game, 110104, [&] { opened++; }); };
    // First the question for the steps is lost, then the saving of the new step. Both times the
    // stage opens without its story, which stays due.
    server.lose<getUserParam>();
    open();
    EXPECT_TRUE(comes([&] { return opened == 1; }));
    server.lose<getUserParam>(false);
    server.lose<setUserParam>();
    open();
    EXPECT_TRUE(comes([&] { return opened == 2; }));
    server.lose<setUserParam>(false);

    open();
    ASSERT_TRUE(player.waitFor("西头赖三"));
    EXPECT_EQ(opened, 2);
    tapOn(2);
    EXPECT_EQ(opened, 3);
    // The step is known now, so the stage opens within the call itself.
    open();
    EXPECT_EQ(opened, 4);
    EXPECT_EQ(server.last<setUserParam>()->param, std::vector({0, 0, 110104}));
    runDramaBefNpc(game, 110103, [&] { opened++; });  // It has none.
    EXPECT_EQ(opened, 5);
    // No tap is made here, yet the field's step is saved beside that of the stage.
    runDramaBefSub(game, 1102, [&] { opened++; });
    EXPECT_TRUE(comes([&] { return opened == 6; }));
    EXPECT_EQ(server.last<setUserParam>()->param, std::vector({0, 1102, 110104}));
}

TEST_F(DramaTest, ThePlayerSpeaksUnderHisOwnNameAndCanStopThemAll)
{
    int ended = 0;
    tell(game, scene(), {84, 85, 86}, [&] { ended++; });
    EXPECT_TRUE(player.sees("粥留着"));
    tapOn();
    EXPECT_TRUE(player.sees("渡口小满"));
    player.pass(600ms);
    // Jumping ends the whole list: the callback comes once, and the third drama isn't seen.
    player.tapNamed("jump_drama_btn");
    player.pass(100ms);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(player.sees("四十年"));
}

TEST_F(DramaTest, AFightSpeaksUntilItIsWonAndIsSilencedForItselfAlone)
{
    fight();
    EXPECT_EQ(goOn(), "官兵不会水。你也不会？那抱紧我。");
    tapOn(4);
    EXPECT_EQ(goOn(), "姐，芦苇里有条空船。");
    player.pass(600ms);
    player.tapNamed("jump_drama_btn");
    player.pass(100ms);
    EXPECT_EQ(goOn(), "");

    // A new fight speaks again, so the skip held for the one before. Jumping at the first line
    // silences the second as well.
    fight();
    EXPECT_EQ(goOn(), "官兵不会水。你也不会？那抱紧我。");
    player.pass(600ms);
    player.tapNamed("jump_drama_btn");
    player.pass(100ms);
    EXPECT_EQ(goOn(), "");
    // With a star already won, the stage says nothing.
    fight(1);
    EXPECT_EQ(goOn(), "");
}

TEST_F(DramaTest, ThePrologueIsToldToItsEndOrSkipped)
{
    for (const bool skips : {false, true}) {
        bool isOver = false;
        std::vector<std::string> heard;
        openPrologue(game, prologue(), [&] { isOver = true; });
        for (int i = 0; i < 3000 && !isOver; i++) {
            player.pass(600ms);
            const Node* words = stage.scene()->find("intro");
            // A line may stay up over several rounds and is noted once.
            if (words && words->seen() && (heard.empty() || heard.back() != words->readable()))
                heard.push_back(words->readable());
            // Where skipDramaBtn can't be tapped, as in the dialogues before the fight, the
            // skipping player taps on like the other.
            if (!skips || !player.tapNamed("skipDramaBtn"))
                player.tap(Vec2{320, 700});
        }
        ASSERT_TRUE(isOver);
        player.pass(100ms);
        EXPECT_EQ(stage.depth(), 1u);
        // Told to its end the prologue has 22 lines; skipped, it must have another number.
        EXPECT_EQ(heard.size() == 22u, !skips) << heard.size();
        EXPECT_EQ(heard.back() == "三十年没听见过响动。刚才那一声，我听见了。", !skips);
    }
}
