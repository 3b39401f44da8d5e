/*
 * Writes two small figures to a folder of its own and follows what their callbacks report, in the
 * order they come. Further tests remove screens and owners while a figure plays, and measure a
 * turning card and a shaking screen step by step.
 */
#include "utility/Effects.h"
#include "engine/StageTest.h"

namespace {

struct EffectsTest : StageTest {
    EffectsTest()
    {
        // In "blow" the movement "play" has two events named atkEff; "mute" has none.
        Files::writeFile(folder / "res/figures/blow.json",
            R"({"moves":{"play":{"len":20,"events":{"atkEff":[6,9]}},"wait":{"len":10,"back":0}}})");
        Files::writeFile(folder / "res/figures/mute.json", R"({"moves":{"play":{"len":20}}})");
        Files::addSearchPath(folder);
    }
    // What is heard of an animation, until long after its end.
    std::string course(ResMgr::Arma arma)
    {
        heard.clear();
        arma.frameFunc = [this] { heard += "hit "; };
        arma.finishFunc = [this] { heard += "end "; };
        // Only for a retained figure does this pointer stay good after the course.
        played = &scene().add(ResMgr::createArma(std::move(arma)));
        pass(20);
        return heard;
    }

    std::string heard;
    Figure* played = nullptr;
};

TEST_F(EffectsTest, WhoWaitsForAnAnimationHearsOfItsEventAndItsEndWhateverItIs)
{
    EXPECT_EQ(course({.armaName = "blow"}), "hit hit end ");
    // No event is called "land", so the hit is told once, at the end.
    EXPECT_EQ(course({.armaName = "blow", .frameTag = "land"}), "hit end ");
    EXPECT_EQ(course({.armaName = "mute"}), "hit end ");
    // There is no file of this name, yet who waits still hears both.
    EXPECT_EQ(course({.armaName = "nobody"}), "hit end ");
    EXPECT_EQ(course({.armaName = "nobody", .frameTag = "effect"}), "hit end ");
    EXPECT_TRUE(scene().children().empty());
    EXPECT_EQ(course({.armaName = "blow", .isRetain = true}), "hit hit end ");
    EXPECT_EQ(played->parent(), &scene());
}

TEST_F(EffectsTest, AFailingFunctionDoesNotKeepTheEndFromWhoWaitsForIt)
{
    scene().add(ResMgr::createArma({.armaName = "blow",
        .frameFunc = [] { throw std::runtime_error("no target"); },
        .finishFunc = [this] { heard += "end "; }}));
    pass(20);
    EXPECT_EQ(heard, "end ");
}

TEST_F(EffectsTest, NobodyIsCalledWhenHisScreenHasClosed)
{
    Node& screen = scene().add<Node>();
    screen.add(ResMgr::createArma({.armaName = "blow",
        .frameFunc = [&] { screen.remove(); },
        .finishFunc = [this] { heard += "of the screen "; }}));
    Node& popup = scene().add<Node>();
    scene().add(ResMgr::createArma(
        {.armaName = "blow", .finishFunc = [this] { heard += "of the popup "; }, .owner = &popup}));
    // The figure lies in the scene and plays on, but its owner is gone.
    popup.remove();
    pass(20);
    EXPECT_EQ(heard, "");
    EXPECT_TRUE(scene().children().empty());
}

TEST_F(EffectsTest, OneOfTwoEndsAndTheOtherPlaysOn)
{
    const auto add = [this] {
        scene().add(ResMgr::createArma({.armaName = "blow",
            .frameFunc = [this] { heard += "hit "; },
            .finishFunc = [this] { heard += "end "; }}));
    };
    add();
    pass(5);
    add();
    pass(3);
    // The second begins 5 steps later: the first ends while it plays, and its own end is still to
    // come.
    EXPECT_EQ(heard, "hit hit end hit hit ");
    pass(20);
    EXPECT_EQ(heard, "hit hit end hit hit end ");
}

TEST_F(EffectsTest, ACardShowsItsOtherFaceWhenItIsAtItsNarrowest)
{
    Node& card = scene().add<Node>();
    card.setScale(0.8f);
    float width = 1;
    ResMgr::flipCard(card, [&] { width = card.scaleX(); });
    // Past the middle of the turn. The width was read at the change of faces, where it is about
    // 0.01.
    pass(3);
    EXPECT_LT(width, 0.02f);
    pass(2);
    EXPECT_FLOAT_EQ(card.scaleX(), 0.8f);
}

TEST_F(EffectsTest, ShakesDoNotAddUpAndTheScreenEndsAtItsPlace)
{
    Node& screen = scene().add<Node>();
    screen.setSize(640, 960);
    // There is no row for 0, so nothing runs.
    ResMgr::shakeScr(screen, 0);
    EXPECT_FALSE(screen.acting());
    for (int blow = 0; blow < 6; blow++) {
        ResMgr::shakeScr(screen, 1);
        pass(1, 10ms);
        // Always the same -5 thousandths of 640, and 5 thousandths of 960 below: each blow starts
        // from zero, though the one before was cut off after 10 ms.
        EXPECT_NEAR(screen.position().x, -3.2f, 0.001f);
        EXPECT_NEAR(screen.position().y, 4.8f, 0.001f);
    }
    pass(40, 10ms);
    EXPECT_EQ(screen.position(), Vec2());
}

}
