/*
 * Plays the arena and the ranking screens as a client would, against a test server, and checks
 * both what the player sees and which requests arrived. The fixture's constructor prepares a
 * trained role and an open tournament; a test then opens a screen with visit(), taps with press(),
 * and compares labels with score(), which reads the server's own number. Tests shape the situation
 * through server.change, by losing or refusing an answer, or by altering the standings while the
 * client still shows the old ones. Many checks count requests, because a needless repetition would
 * not show on the screen.
 */
#include "network/messages/tournament.h"

#include "data/Texts.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "network/messages/fmt.h"
#include "network/messages/rank.h"
#include "server/ServerSettings.h"
#include "server/game/Exchange.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/tournament/Contest.h"

using namespace biwuSystem;
using common::getLanguageString;

namespace {

struct TournamentTest : PlayerTest {
    TournamentTest()
    {
        enter();
        // Both switches are on for a start. The tests about the night set "tournament" back to 0
        // and leave "tournamentWeek" as it is.
        server.change([](ServerSettings& settings) {
            settings.open["tournament"] = 1;
            settings.open["tournamentWeek"] = 1;
        });
        server.roll(3);
        become([](Role& role) {
            train(role, 60, 1.2);
            // The test that buys tries counts on this sum: 100 less 60 leaves the 40 it looks for.
            role.get<Purse>().gold = 100;
            Tournament::rankOf(
                role);  // Makes the others, which takes a busy machine longer than clients wait.
        });
    }
    void visit(GAME_STATE screen = GAME_STATE::STATE_BIWU, int tab = 0)
    {
        ChangeState(game, screen, tab);
        rest();
        // No request pending is not enough by itself, as that can also be true before the main
        // menu has been left. So the state is checked as well.
        EXPECT_TRUE(
            comes([this] { return waiting == 0 && game.currentState != GAME_STATE::STATE_MAIN_MENU; }));
    }
    // The node has to be in the scene, since the result of find is used without a check. rest()
    // comes first, so that the position is taken from the scene as it stands afterwards.
    void press(std::string_view button)  // The first one that is seen.
    {
        rest();
        player.tap(scene().find(button)->screenBounds().middle());
    }
    int score() { return look(Tournament::pointsOf); }
};

}

TEST_F(TournamentTest, AfterADuelTheSameTabTellsTheNewScore)
{
    visit();
    EXPECT_EQ(shown("scoreLabel"), "0");
    press("hero_2");
    endFight();
    // The score was 0 before, so the total after one fight is also what the fight has brought.
    EXPECT_TRUE(player.waitFor(getLanguageString("@TheGetScore", score())));
    // score() is read anew at each try, so label and server are compared as they are at that
    // moment.
    EXPECT_TRUE(comes([this] { return shown("scoreLabel") == std::to_string(score()); }));
    EXPECT_EQ(shown("timesLabel"), "19/20");
    EXPECT_GT(score(), 0);
}

TEST_F(TournamentTest, AFightWhoseAnswerWasLostShowsWhatHasBecomeOfIt)
{
    visit();
    // The server still holds the fight and only its answer is lost, which is why a try is gone in
    // the end: 19 of 20.
    server.lose<getFightData>();
    press("fightBtn");
    EXPECT_TRUE(comes([this] { return shown("timesLabel") == "19/20" && waiting == 0; }));
    // One request means that the client did not send the fight again, which could have cost a
    // second try.
    EXPECT_EQ(server.received<getFightData>(), 1);
    EXPECT_EQ(shown("scoreLabel"), std::to_string(score()));
}

TEST_F(TournamentTest, ThePauseAfterARefreshGoesOnElsewhere)
{
    visit();
    // The refusal stays in force until answerReally, so the first tap fails and starts no pause.
    server.refuse<getRefreshHero>(1310);
    tap("@Refresh");
    EXPECT_EQ(server.received<getRefreshHero>(), 1);
    server.answerReally<getRefreshHero>();
    tap("@Refresh");  // A failed one has left the button free.
    // The pause is kept with the player and not with the screen. That is what lets it run on after
    // the back button.
    EXPECT_TRUE(comes([this] { return game.player._biwuCollTime > 0; }, 16ms));
    tapNamed("backBtn");
    visit();
    EXPECT_NE(shown("refreshTime"), "00:00:00");
    // During the pause the tap must send nothing, so the count stays at 2: the refused request and
    // the one that was answered.
    tap("@Refresh");
    EXPECT_EQ(server.received<getRefreshHero>(), 2);
    // Eleven seconds are enough for the pause to run out; then the button sends the third request.
    player.pass(11s);
    EXPECT_EQ(shown("refreshTime"), "00:00:00");
    tap("@Refresh");
    EXPECT_TRUE(comes([this] { return server.received<getRefreshHero>() == 3; }));
}

TEST_F(TournamentTest, ThreeMoreTriesCostThreeTimesThePrice)
{
    visit();
    tapNamed("addBtn");
    ASSERT_TRUE(player.waitFor(getLanguageString("@ArenaTriesForSale", 3)));
    rest();
    // Ten more are asked for but three are for sale, so the box stops at 3. At 20 gold each that
    // makes 60, and 20 tries become 23.
    tap("+10");
    EXPECT_TRUE(player.sees("60"));
    tapNamed("confirmBtn");
    EXPECT_TRUE(comes([this] { return shown("timesLabel") == "23/20"; }));
    EXPECT_EQ(game.player.m_gold, 40);
    tapNamed("addBtn");
    EXPECT_TRUE(player.waitFor("@NotEnough"));
}

TEST_F(TournamentTest, AtNightTheBestAreLookedAtAndNotFought)
{
    // Changed before the visit, so the screen comes up closed from the start. The next test
    // changes it with the screen already open.
    server.change([](ServerSettings& settings) { settings.open["tournament"] = 0; });
    visit();
    EXPECT_TRUE(player.sees("@First"));
    EXPECT_FALSE(player.sees("@Refresh"));
    tapNamed("addBtn");
    EXPECT_TRUE(player.waitFor("@NotBuy"));
    // By night the same tap on a hero asks for his formation; checkFight, the way into a fight,
    // must not be sent.
    press("hero_1");
    EXPECT_TRUE(comes([this] { return server.received<formation::list>() > 0; }));
    EXPECT_EQ(server.received<checkFight>(), 0);
}

TEST_F(TournamentTest, WhoeverStandsThereWhenTheDayEndsSeesTheBest)
{
    visit();
    // The client is not told. It finds out by the tap on a hero, and has to change to the list of
    // the best without asking for a fight.
    server.change([](ServerSettings& settings) { settings.open["tournament"] = 0; });
    press("hero_2");
    EXPECT_TRUE(player.waitFor("@First"));
    EXPECT_EQ(server.received<getFightData>(), 0);
}

TEST_F(TournamentTest, WhoeverHasBeatenHimIsFoundAmongTheEnemiesUntilHisRevenge)
{
    visit();
    tap("@ArenaEnemies");
    EXPECT_TRUE(player.waitFor("@ArenaNoEnemies"));
    std::string name;
    server.change(visitor, [&](Role& role) {
        Role& strong = otherOf(role, people(role).front().id);
        name = strong.name();
        // Trained far up, the other surely wins the contest that makes him an enemy. Trained down
        // again below, he can be beaten by the visitor in the revenge.
        train(strong, 90, 1.2);
        ASSERT_TRUE(Tournament::contest(strong, role, Tournament::Worth::Fair).duel.won);
        train(strong, 31, 0.1);
    });
    // The arena is left and entered again, so that tab 1 is opened after the defeat and not with
    // the empty list from before.
    visit(GAME_STATE::STATE_HUODONG);
    visit(GAME_STATE::STATE_BIWU, 1);
    ASSERT_TRUE(player.waitFor(name));
    press("revengeBtn");
    endFight();
    EXPECT_TRUE(player.waitFor("@ArenaNoEnemies"));
}

TEST_F(TournamentTest, WhoeverIsNoLongerAboveIsFoughtOnlyIfThePlayerWants)
{
    server.change(visitor, [](Role& role) {
        Tournament::award(role, Tournament::standings(role.world).at(1).points);  // Behind both.
    });
    visit(GAME_STATE::STATE_BIWU, 3);
    // The list on the screen is now out of date: it still offers a challenge to somebody who has
    // fallen behind.
    server.change(visitor, [](Role& role) { Tournament::award(role, 10'000); });
    tapNamed("challengeBtn");
    tap("@Back");
    // Declining fetches the list a second time, the first having come with the visit.
    EXPECT_TRUE(comes([this] { return server.received<getTianbangList>() == 2 && waiting == 0; }));
    rest();
    EXPECT_FALSE(player.tapNamed("challengeBtn"));  // All others stand below him now.
    EXPECT_EQ(server.received<getFightData>(), 0);
}

TEST_F(TournamentTest, AGoodThatIsGoneLeavesTheOthersWhatTheyAre)
{
    server.change(visitor, [](Role& role) { give(role, {.id = Money::honour, .num = 5000}); });
    visit(GAME_STATE::STATE_BIWU, 2);
    // 5000 less 2250 is 2750, and less 2250 again is 500. The first good is gone after the first
    // round, so the same press must reach the next one.
    for (const std::string left : {"2750", "500"}) {  // There is one of each, and both cost 2250.
        press("exchangeBtn");
        tapNamed("confirmBtn");
        ASSERT_TRUE(comes([&] { return shown("honourLabel") == left; }, 16ms));
        stage.key(Key::Back);
    }
    // One of each shows that the second purchase brought the second good and not the first once
    // more.
    server.change(visitor, [](Role& role) {
        EXPECT_EQ(owned(role, {ITEM_TYPE::wuxue, 5156, 1}), 1);
        EXPECT_EQ(owned(role, {ITEM_TYPE::wuxue, 5162, 1}), 1);
        EXPECT_EQ(held(role, Money::honour), 500);
    });
}

TEST_F(TournamentTest, EachTopListIsAskedForOnce)
{
    visit(GAME_STATE::STATE_RANK_SCENE);
    EXPECT_TRUE(player.waitFor("@ArenaMyLevel"));
    // The last tap goes back to the icon of the first. The visit and the three taps together may
    // cost two requests, so a list that was already fetched is shown again without asking.
    for (const Vec2 icon : {Vec2{240, 0}, Vec2{80, 0}, Vec2{240, 0}}) {
        player.tap(scene().find("headList")->onScreen(icon + Vec2{0, 40}));
        rest();
        EXPECT_TRUE(comes([this] { return waiting == 0; }));
    }
    EXPECT_EQ(server.received<sendRankListReq>(), 2);
    EXPECT_TRUE(player.sees("@ArenaMyPower"));
    EXPECT_FALSE(player.sees("@ArenaMyLevel"));
    press("headIcon");
    EXPECT_TRUE(player.waitFor("@SeeLineUp"));
}
