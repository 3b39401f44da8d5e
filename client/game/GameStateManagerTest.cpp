/*
 * Tests the way between screens, the bottom bar and the level gates. Three screens are registered
 * for made-up states: one kept by UIManager, one that waits for the server and one behind two
 * gates. The StateTest cases change state, hold or lose the server's answer, and compare the scene
 * on stage with currentState, since the state moves at once and the scene may follow later. The
 * OpenCheckTest cases need no server and question OpenCheck about a Player of their own.
 */
#include "game/GameStateManager.h"

#include "constant/NoticeKey.h"
#include "data/Texts.h"
#include "engine/Notices.h"
#include "engine/Visitor.h"
#include "game/BaseScene.h"
#include "game/BottomBtnEvent.h"
#include "game/GameTest.h"
#include "game/OpenCheck.h"
#include "game/UIManager.h"
#include "network/messages/help.h"
#include "server/game/Player.h"
#include "utility/ShadeLayer.h"

namespace {

// States of our own, which no screen of the game takes.
constexpr GAME_STATE s_kept{9001}, s_asking{9002}, s_gated{9003};

// The enters and exits of every Room in the order they happen. It outlives a single test, so a
// test that reads it clears it first.
std::string s_heard;

struct Room final : Node {
    explicit Room(Game&) { }
    void onEnter() override { s_heard += "enter "; }
    void onExit() override { s_heard += "exit "; }
    int visits = 0;
};

// Counts its visits by the message it gets, or by 1 without one, which shows both that the message
// arrived and that the same Room was used again.
const StateScreen kept(s_kept, [](StateChange& change) {
    change.game.get<UIManager>().layer<Room>().visits += change.message(1);
    change.show(change.game.get<UIManager>().newScene<Room>("kept"));
});

const StateScreen asking(s_asking, [](StateChange& change) {
    change.ask(getGuide(), [&change](const getGuide::Reply&) {
        auto scene = std::make_unique<Scene>();
        scene->setName("asked");
        change.show(std::move(scene));
    });
});

// The second gate opens at level 5, which lets a test open one of the two.
const StateScreen gated(s_gated, {OPENCHECK_TYPE::JiYing_FuBen, OPENCHECK_TYPE::ZhaoMu_XiaKe},
    [](StateChange& change) { change.show(std::make_unique<Scene>()); });

class StateTest : public GameTest {
protected:
    // Waits, because a scene may appear some turns after it was asked for.
    bool shows(std::string_view name)
    {
        return comes([&] { return stage.scene()->name() == name; });
    }
};

}

// The lost answer calls stay(), which sets the state back to s_kept. Without that the second
// ChangeState would find s_asking already current and do nothing.
TEST_F(StateTest, WithoutAnAnswerThePlayerStaysAndMayTryAgain)
{
    ChangeState(game, s_kept);
    server.lose<getGuide>();
    ChangeState(game, s_asking);
    ASSERT_TRUE(comes([this] { return game.currentState == s_kept; }));
    EXPECT_TRUE(shows("kept"));
    server.lose<getGuide>(false);
    ChangeState(game, s_asking);
    EXPECT_TRUE(shows("asked"));
}

TEST_F(StateTest, AnAnswerThatComesTooLateOpensNothing)
{
    server.hold<getGuide>();
    ChangeState(game, s_asking);
    // The question must have reached the server before he goes elsewhere, or there would be no
    // late answer to test.
    ASSERT_TRUE(comes([this] { return server.received<getGuide>() == 1; }));
    ChangeState(game, s_kept);
    server.hold<getGuide>(false);
    // A refused change returns before it touches the stage or the latest change, so s_kept remains
    // and the late answer still finds nobody.
    ChangeState(game, s_gated);  // Closed for him.
    EXPECT_FALSE(Visitor(stage).waitFor("asked", 300ms));
    EXPECT_NE(stage.scene()->name(), "asked");
    EXPECT_EQ(game.currentState, s_kept);
}

TEST_F(StateTest, OneOpenGateIsEnough)
{
    become([](Role& role) { role.get<Profile>().level = 4; });
    ChangeState(game, s_gated);
    EXPECT_NE(game.currentState, s_gated);
    become([](Role& role) { role.get<Profile>().level = 5; });  // The shop's.
    ChangeState(game, s_gated);
    EXPECT_EQ(game.currentState, s_gated);
}

// The visits add up to 4: 2 from the message, 1 from setState, which builds the current screen
// anew, and 1 on coming back. Each time the Room leaves one scene and enters another, but it
// remains the same object until releaseUI().
TEST_F(StateTest, KeptScreensAreFoundAsTheyWereLeftUntilTheyAreReleased)
{
    s_heard.clear();
    Room* room = &game.get<UIManager>().layer<Room>();
    ChangeState(game, s_kept, 2);
    pass(1);
    setState(game, s_kept);
    pass(1);
    ChangeState(game, s_asking);
    ASSERT_TRUE(shows("asked"));
    ChangeState(game, s_kept);
    pass(1);
    EXPECT_EQ(room, &game.get<UIManager>().layer<Room>());
    EXPECT_EQ(room->visits, 4);
    EXPECT_EQ(s_heard, "enter exit enter exit enter ");

    game.get<UIManager>().releaseUI();
    EXPECT_EQ(s_heard, "enter exit enter exit enter exit ");
    EXPECT_EQ(game.get<UIManager>().layer<Room>().visits, 0);
    setState(game, s_kept);
    // No turn has passed since setState, so the Room has not entered and no exit may be heard
    // either.
    game.get<UIManager>().releaseUI();  // Before anybody has seen it.
    pass(1);
    EXPECT_EQ(s_heard, "enter exit enter exit enter exit ");
}

// Three taps on the same button: the first falls on a locked bar, the second is caught by
// extraCallBack and merely noted in tapped, the third changes the state.
TEST_F(StateTest, ALockedBottomBarStaysSilent)
{
    scene().add<BaseLayer>(game, BaseLayer::Params());
    Visitor player(stage);
    const auto answers = [&] {
        player.pass(1s);
        player.tapNamed("activityBtn");
        return game.currentState == GAME_STATE::STATE_HUODONG;
    };
    Notices::post(NoticeKey::LOCK_BOTTOM);
    EXPECT_FALSE(answers());
    Notices::post(NoticeKey::UNLOCK_BOTTOM);
    auto& events = game.get<BottomBtnEvent>();
    // Takes itself away when called, so that it holds up one tap and not the next.
    events.extraCallBack = [&events] { events.extraCallBack = {}; };
    EXPECT_FALSE(answers());
    EXPECT_EQ(events.tapped, GAME_STATE::STATE_HUODONG);
    EXPECT_TRUE(answers());
}

// The button's state is already current, so ChangeState alone would do nothing here. The covers
// must go while the screen beneath stays the same object, not a rebuilt one.
TEST_F(StateTest, TheLitButtonLeadsBackFromWhateverLiesOverTheScreen)
{
    setState(game, GAME_STATE::STATE_HUODONG);
    Visitor player(stage);
    ASSERT_TRUE(comes([this] { return scene().find("activityBtn") && waiting == 0; }));
    Scene& screen = scene();
    // The first round has two covers on the scene itself; the second has another scene pushed over
    // them as well.
    for (const bool pushed : {false, true}) {
        for (int i = 0; i < 2; i++) {
            auto cover = std::make_unique<ShadeLayer>();
            cover->add<BaseLayer>(game, BaseLayer::Params());
            openPopup(std::move(cover));
        }
        if (pushed)
            stage.push(std::make_unique<BaseScene>(game, BaseLayer::Params()));
        player.pass(1s);
        player.tapNamed("activityBtn");
        player.pass(100ms);
        EXPECT_EQ(&scene(), &screen);
        EXPECT_TRUE(std::ranges::none_of(
            screen.children(), [](Node* child) { return dynamic_cast<ShadeLayer*>(child); }));
    }
    EXPECT_EQ(game.currentState, GAME_STATE::STATE_HUODONG);
}

// Going from 1 to 40 in one leap must tell the same features in the same order as 39 single steps.
// A range that is empty or runs backwards tells nothing.
TEST(OpenCheckTest, APlayerIsToldWhatHasOpenedLevelByLevel)
{
    Player player;
    player.setAppOpenData({{"appstore", 1}});
    const auto opened
        = [&player](int from, int to) { return OpenCheck::checkIsOpenNewFuncByLevel(from, to, player); };
    std::vector<OPENCHECK_TYPE> steps;
    for (int level = 1; level < 40; level++)
        for (const OPENCHECK_TYPE feature : opened(level, level + 1))
            steps.push_back(feature);
    EXPECT_FALSE(steps.empty());
    EXPECT_EQ(opened(1, 40), steps);
    EXPECT_TRUE(opened(40, 40).empty());
    EXPECT_TRUE(opened(40, 1).empty());
    // Has to end in reasonable time too, so the levels can't simply be counted up to the one that
    // is told.
    EXPECT_EQ(opened(1, 2'000'000'000), opened(1, 200)) << "as a damaged answer says";
    player.setAppOpenData({});
    player.m_level = 24;
    EXPECT_TRUE(opened(1, 40).empty()) << "a store looks at this client";
}

TEST(OpenCheckTest, FeaturesWaitForLevelAndVip)
{
    const auto open = [](OPENCHECK_TYPE feature, int level, int vip) {
        Player player;
        player.m_level = level;
        player.m_vip = vip;
        return OpenCheck::getOpenLevelById(feature, player).open;
    };
    // VIP 15 does not make up for the missing level.
    EXPECT_FALSE(open(OPENCHECK_TYPE::ZhaoMu_XiaKe, 4, 15));
    EXPECT_TRUE(open(OPENCHECK_TYPE::ZhaoMu_XiaKe, 5, 0));
    EXPECT_TRUE(open(OPENCHECK_TYPE(50), 0, 0)) << "nothing is said of it";
}
