/*
 * Plays the map and field screens as a player would, against a test server that holds the true
 * Role. A test first gives the role its progress with reach or become, then opens a map or a
 * field, waits for a text that shows it has been drawn, and taps or drags through the Visitor. It
 * checks texts, arrows and pointers, how far a list is scrolled, or how many requests the server
 * received. Losses and some wins are told straight to the client's MapModel, without playing a
 * battle.
 */
#include "game/Maps/Maps.h"
#include "constant/NoticeKey.h"
#include "engine/Bar.h"
#include "engine/Notices.h"
#include "engine/Visitor.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "game/PageMemoModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "game/popups/CollectLayer.h"
#include "network/messages/packet.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

namespace {

struct MapsTest : GameTest {
    // All stages before this one are won with this grade.
    void reach(int furthest, int grade = 1, int level = 90)
    {
        // Level 90 is the default so that no field is closed for want of level, unless a test asks
        // for that.
        become([&](Role& role) {
            role.get<Profile>().level = level;
            auto& campaign = role.get<Campaign>();
            campaign.furthest = furthest;
            // Follows CampaignRules::after instead of counting up, since numbers jump between
            // fields: 110201 comes after 110106. The furthest stage itself gets no grade, and it
            // has to be one that this walk meets, or the loop wouldn't stop there.
            for (int at = CampaignRules::firstStage; at != furthest; at = CampaignRules::after(at))
                campaign.grades[at] = grade;
        });
    }
    // The field's name tells that the map of the wanted world is drawn. A failed ASSERT_TRUE
    // leaves only this helper; the test that called it goes on with the failure recorded.
    void openMap(std::string_view field)
    {
        ChangeState(game, GAME_STATE::STATE_FUBEN);
        ASSERT_TRUE(player.waitFor(field));
    }
    void win(int stage)  // As a fight tells it.
    {
        // The win is entered on both sides, in the server's role and in the client's model. With
        // only one of them, the open screen and the server's next answer would disagree.
        server.change(visitor, [&](Role& role) { won(role, openStage(role, stage), 1); });
        game.get<MapModel>().won(stage, 1);
    }

    // Climbs two parents from the label to the node that also holds the field's arrow. An arrow
    // node without children is an empty place and doesn't count. The field has to be on the open
    // map, as what find returns is used directly.
    bool isPointedAt(std::string_view field) const  // On the map.
    {
        const Node* arrow = player.find(field)->parent()->parent()->find("arrow");
        return arrow->seen() && !arrow->children().empty();
    }
    // A claimed box hides its button but keeps it in the scene, so this needs the box's window on
    // top.
    bool isTaken() const { return !stage.scene()->find("takeBtn")->visible(); }

    Visitor player{stage};
};

}

TEST_F(MapsTest, LeadsFromTheMapIntoAFieldAndBack)
{
    // Wins 110201 to 110203 with grade 1, which are the 3 stars in 3/20.
    reach(110204);
    openMap("芦花荡");
    EXPECT_TRUE(player.sees("3/20"));
    player.tap("三岔集");
    // A closed field names the one to be won first, and the map stays open for the next tap.
    EXPECT_TRUE(player.sees("先打通芦花荡"));
    player.tap("芦花荡");
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    EXPECT_TRUE(player.sees("3/20"));
    player.tapNamed("backBtn");
    EXPECT_TRUE(player.waitFor("三岔集"));
    // Going back to the map shows what is known already: one request has served both visits.
    EXPECT_EQ(server.received<getLevelList>(), 1);
}

// Level 1 is below the 2 that the field asks for, although its stages have been reached. The tap
// gives the reason, and the state stays on the map.
TEST_F(MapsTest, AFieldIsClosedToWhoIsTooYoung)
{
    reach(110204, 1, 1);
    openMap("芦花荡");
    player.tap("芦花荡");
    EXPECT_TRUE(player.sees("[芦花荡] 2级开启"));
    EXPECT_EQ(game.currentState, GAME_STATE::STATE_FUBEN);
}

// At level 15 the field of stage 110801 is still closed, as it opens at 16. The arrow then stands
// at an earlier field where sweeps bring him on, and pointers lead from there through the stage's
// window into the sweep.
TEST_F(MapsTest, WhoIsTooYoungForTheNextFieldIsLedToWhatBringsHimThere)
{
    reach(110801, 1, 15);
    openMap("玲珑渡");
    EXPECT_FALSE(isPointedAt("玲珑渡"));
    EXPECT_TRUE(isPointedAt("断碑林"));
    player.tap("玲珑渡");
    EXPECT_TRUE(player.sees("16级开启"));
    EXPECT_TRUE(player.sees("回断碑林连战"));
    openField(game, 1107);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    player.tapNamed("pointer");
    ASSERT_TRUE(player.waitFor("连战10次"));
    EXPECT_TRUE(player.sees("9-猫头鹰"));
    // The window has to have popped up before its pointer is tapped.
    player.pass(600ms);
    player.tapNamed("pointer");
    EXPECT_TRUE(player.waitFor("第一次"));
    stage.key(Key::Back);

    // Exactly the level that is asked for is enough, and the arrow returns to the newest field.
    become([](Role& role) { role.get<Profile>().level = 16; });
    openMap("玲珑渡");
    EXPECT_TRUE(isPointedAt("玲珑渡"));
}

TEST_F(MapsTest, WhoeverWasStuckIsLedBackFromWhereHeGrew)
{
    constexpr int s_lost = 110204;
    reach(s_lost, 1, 8);
    // Three losses make him stuck. They are told to the client's model alone, without a battle.
    for (int i = 0; i < 3; i++)
        game.get<MapModel>().lost(s_lost);
    // Each pair is a screen where heroes or their equipment grow and a text that shows it is open.
    // On both, the button that leads to battle has to carry the pointer.
    for (const auto& [state, words] :
        {std::pair(GAME_STATE::STATE_XIAKE, "@Sell"), {GAME_STATE::STATE_EQUIPMENT, "@Sell"}}) {
        ChangeState(game, state);
        ASSERT_TRUE(player.waitFor(words));
        EXPECT_TRUE(comes([this] { return scene().find("battleBtn")->find("pointer"); }, 16ms));
    }
}

// Follows the arrow through its reasons: the newest field, then after three losses the field where
// he can win, the lost field again once the leader has a higher class, and away from it when new
// equipment offers help.
TEST_F(MapsTest, WhoIsStuckGrowsInFightsThatHeWinsAndGoesBackWhenHeIsStronger)
{
    constexpr int s_lost = 110801;
    reach(s_lost, 1, 16);
    openMap("玲珑渡");
    EXPECT_TRUE(isPointedAt("玲珑渡"));
    for (int i = 0; i < 3; i++)
        game.get<MapModel>().lost(s_lost);
    openField(game, 1108);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    player.pass(600ms);
    // Inside the field where he lost, the pointer leads out to the map, which is why the arrow can
    // be checked next.
    player.tapNamed("pointer");
    ASSERT_TRUE(player.waitFor("天之涯"));
    EXPECT_TRUE(isPointedAt("断碑林"));
    openField(game, 1107);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    player.pass(600ms);
    player.tapNamed("pointer");
    ASSERT_TRUE(player.waitFor("连战10次"));
    EXPECT_TRUE(player.sees("9-猫头鹰"));  // Not the boss behind him.
    // Searches the row that holds both buttons. With grade 1 as the best, GradeRow::refresh puts
    // the pointer into the row of grade 1.
    const auto isLit = [this](std::string_view button) {
        return comes(
            [&] { return scene().find("lianzhanBtn")->parent()->find(button)->find("pointer") != nullptr; },
            100ms);
    };
    EXPECT_TRUE(isLit("lianzhanBtn"));
    // For two seconds canSweep is false, so the pointer moves to the fight. When the rest is over,
    // it goes back to the sweep by itself.
    game.get<MapModel>().setSweepWait(2);
    EXPECT_TRUE(isLit("fightBtn"));
    EXPECT_TRUE(isLit("lianzhanBtn"));

    become([](Role& role) { leader(role).cls = 1; });
    openMap("玲珑渡");
    EXPECT_TRUE(comes([this] { return isPointedAt("玲珑渡"); }, 16ms));

    Notices::post(NoticeKey::LOCK_TABLEVIEW);  // A lesson points somewhere.
    // The arrow gives way to the lesson and returns when the lock ends, without the map being
    // opened again.
    EXPECT_FALSE(isPointedAt("玲珑渡"));
    Notices::post(NoticeKey::UNLOCK_TABLEVIEW);
    EXPECT_TRUE(isPointedAt("玲珑渡"));
    become([](Role& role) { give(role, {ITEM_TYPE::zhuangbei, 1003}); });  // That helps him first.
    EXPECT_TRUE(comes([this] { return !isPointedAt("玲珑渡"); }, 16ms));
}

// A field scrolls to the pointed stage when it is opened. Later changes of the models must not
// scroll again, or they would pull the list away from what the player is looking at; only a new
// visit does.
TEST_F(MapsTest, TheStageWhereHeGrowsComesIntoSightOnce)
{
    // Enters 99 wins for today, which uses up a stage's tries.
    const auto exhaust = [this](int stage) {
        server.change(visitor, [stage](Role& role) { role.get<Campaign>().today->won[stage] = 99; });
    };
    // The pointer is found only while its stage is in sight. The second before the search lets the
    // list come to rest.
    const auto isLit = [this] {
        player.pass(1s);
        return scene().find("listView")->find("pointer") != nullptr;
    };
    const auto open = [&] {
        openField(game, 1107);
        ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
        EXPECT_TRUE(isLit());
    };
    reach(110801, 1, 15);
    // Without these stages the pointer can't choose number 9, as it does in the test above, and
    // has to fall on another one.
    for (const int stage : {110705, 110706, 110707, 110708, 110709})
        exhaust(stage);
    open();
    player.drag({320, 300}, {0, -900});  // He looks elsewhere,
    EXPECT_FALSE(isLit());
    game.get<HelpModel>().changed.emit();
    game.get<MapModel>().changed.emit();
    EXPECT_FALSE(isLit());
    openMap("玲珑渡");  // and comes back.
    open();
}

TEST_F(MapsTest, WhoEatsInAFieldIsLedOnAtOnce)
{
    const auto isLit = [this] { return scene().find("listView")->find("pointer") != nullptr; };
    reach(110801, 1, 15);
    // Adding the negative of what he has leaves exactly 0 stamina, with which no fight can be paid
    // and nothing is pointed at.
    become([](Role& role) { role.get<Stamina>().add(-role.get<Stamina>().now()); });
    openField(game, 1107);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    player.pass(1s);
    EXPECT_FALSE(isLit());
    become([](Role& role) { role.get<Stamina>().add(25); });
    // The pointer has to appear in the field that is already open; nothing is tapped or opened
    // anew.
    EXPECT_TRUE(comes(isLit, 16ms));
}

TEST_F(MapsTest, WhoGrowsInTheFirstFieldIsLedBackThere)
{
    // The first stage of the second field: only the field before it has stages that he has won, so
    // the arrow can't go anywhere else.
    constexpr int s_lost = 110201;
    reach(s_lost, 1, 8);
    for (int i = 0; i < 3; i++)
        game.get<MapModel>().lost(s_lost);
    openMap("芦花荡");
    EXPECT_TRUE(isPointedAt("青蓑渡"));
}

// The arrow at a world has two reasons here, one after the other: a new world after a fight, and
// losses that send him elsewhere to grow. It has to vanish as soon as its reason does.
TEST_F(MapsTest, AnArrowAtAWorldGoesWithItsReason)
{
    const auto isThere = [this] {
        player.pass(100ms);
        return stage.scene()->find("to the world") != nullptr;
    };
    reach(130101, 1, 60);
    game.get<MapModel>().newWorld = 13;  // As after a fight.
    openMap("旧案库");
    // Another change of the model must not take the arrow away while its reason lasts.
    game.get<MapModel>().changed.emit();
    EXPECT_TRUE(isThere());
    player.pass(3s);  // The banner goes.
    player.tap("长昼顶");  // It is shown already.
    EXPECT_FALSE(isThere());

    for (int i = 0; i < 3; i++)
        game.get<MapModel>().lost(130101);
    EXPECT_TRUE(isThere());  // To where he grows.
    // The higher class makes the leader stronger, so the losses no longer send him away.
    become([](Role& role) { leader(role).cls = 1; });
    EXPECT_TRUE(comes([&] { return !isThere(); }, 16ms));
}

// Stage 120101 is reached, but level 17 is too low for its world. The map falls back to the world
// before, whose ten stages won with grade 1 make 10/24, and the banner for a new world stays away.
TEST_F(MapsTest, WhoIsTooYoungForANewWorldFindsTheOldOneWithItsStars)
{
    reach(120101, 1, 17);
    openMap("玲珑渡");
    EXPECT_TRUE(isPointedAt("玲珑渡"));
    EXPECT_TRUE(player.sees("10/24"));
    EXPECT_FALSE(player.sees("@NewWorldMapUnlock"));
}

TEST_F(MapsTest, ABoxBeyondTheEdgeOfTheMapIsShownThere)
{
    reach(130508, 2);
    openMap("旧案库");
    // The map opens with no box above its edge and one below. Tapping that marker scrolls to the
    // box, after which the marker has nothing left to show and can't be tapped.
    EXPECT_FALSE(player.tapNamed("boxAbove"));
    ASSERT_TRUE(player.tapNamed("boxBelow"));
    player.pass(1s);
    EXPECT_TRUE(player.sees("石阶三千"));
    EXPECT_FALSE(player.tapNamed("boxBelow"));
}

// A world that the player picks stays picked when he visits another screen. Only when a fight
// opens a new world does the map turn to that one by itself.
TEST_F(MapsTest, AWorldIsChosenUntilAFightOpensANewOne)
{
    reach(120810);
    openMap("神阙宫");
    EXPECT_FALSE(player.sees("青蓑渡"));
    player.tap("长昼顶");  // Locked.
    EXPECT_FALSE(player.sees("旧案库"));
    player.tap("红玲珑");
    ASSERT_TRUE(player.waitFor("玲珑渡"));  // From its top.
    ChangeState(game, GAME_STATE::STATE_BEIBAO);
    ASSERT_TRUE(player.waitFor("@ExtendBag"));
    // Without the kept choice the map would open at the newest world again, where this field
    // isn't.
    openMap("玲珑渡");

    openField(game, 1208);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    // This was the furthest stage and the last of its world, so the win opens the next one.
    win(120810);
    player.tapNamed("backBtn");
    EXPECT_TRUE(player.waitFor("旧案库"));
    EXPECT_TRUE(player.sees("@NewWorldMapUnlock"));
}

TEST_F(MapsTest, AFieldShowsWhatAFightHasOpenedAndTellsOfTheNextOne)
{
    // Five stages won with grade 1 give the 5 of 5/11, and 110106, the field's last, is still to
    // be won.
    reach(110106);
    openField(game, 1101);
    ASSERT_TRUE(player.waitFor("5/11"));
    // An empty scene covers the field while the win arrives. The field below has to show it when
    // it is uncovered, along with the news of the next field.
    stage.push(std::make_unique<Scene>());  // The fight.
    player.pass(100ms);
    win(110106);
    stage.pop();
    ASSERT_TRUE(player.waitFor("@NewDungeonUnlock"));
    EXPECT_TRUE(player.sees("芦花荡"));
    EXPECT_TRUE(player.sees("6/11"));
}

TEST_F(MapsTest, AFightThatOpensTheNextStageShowsItAndAnOldOneLeavesTheListAlone)
{
    reach(130508);
    openField(game, 1305);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    // The list's first child does the scrolling. Casting to a reference throws if it is anything
    // else, instead of giving a null pointer.
    const auto passed = [this] {
        return dynamic_cast<const Scroll&>(*stage.scene()->find("listView")->children().at(0))
            .scrolledAway()
            .y;
    };
    player.pass(500ms);
    player.drag({320, 300}, {0, 200});
    player.pass(1s);
    const float left = passed();
    // The list has to be really scrolled away, or the comparisons below would prove nothing.
    EXPECT_GT(left, 100);
    // An old stage opens nothing, so the offset stays, also after a visit to the map.
    win(130502);
    EXPECT_NEAR(passed(), left, 1);
    ChangeState(game, GAME_STATE::STATE_FUBEN);
    player.pass(1s);
    openField(game, 1305);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    EXPECT_NEAR(passed(), left, 1);
    // The furthest stage opens the next one, and the list goes back to its start, where it stays
    // on the next visit.
    win(130508);
    EXPECT_EQ(passed(), 0);
    ChangeState(game, GAME_STATE::STATE_FUBEN);
    player.pass(1s);
    openField(game, 1305);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    EXPECT_EQ(passed(), 0);
}

TEST_F(MapsTest, ASweepTellsWhatANewLevelHasOpened)
{
    reach(110103, 1, 11);
    // One point short of level 12, so that the sweep is sure to bring it.
    become([](Role& role) { role.get<Profile>().exp = nextLevelExp(role) - 1; });
    openField(game, 1101, 110101);
    ASSERT_TRUE(player.waitFor("连战10次"));
    player.tap("连战10次");
    ASSERT_TRUE(player.waitFor("LV 12"));
    for (int window = 0; window < 2; window++) {  // The level, and what was won.
        // The level's window is opened after the sweep's and lies on top, so it is confirmed
        // first.
        player.tapNamed("confirmBtn");
        player.pass(600ms);
    }
    EXPECT_TRUE(player.sees("又能多带一位侠客"));
}

// With the last world open there is no arrow to another one on the right. At level 90 the bar
// stays full, also after the experience of a sweep.
TEST_F(MapsTest, AtTheEndOfTheRoadNothingPromisesMore)
{
    reach(160810);
    openMap("烬雪岛");
    EXPECT_TRUE(stage.scene()->find("leftArrow")->visible());
    EXPECT_FALSE(stage.scene()->find("rightArrow")->visible());
    openField(game, 1101, 110101);
    ASSERT_TRUE(player.waitFor("连战10次"));
    player.tap("连战10次");
    ASSERT_TRUE(player.waitFor("LV 90"));
    EXPECT_EQ(dynamic_cast<Bar&>(*stage.scene()->find("expBar")).part(), 1);
}

TEST_F(MapsTest, AFailedRefreshIsToldAndTheNextTapAsksAgain)
{
    reach(110103);
    openMap("青蓑渡");
    // The first visit succeeds and leaves the field's stages in the model, so the refused second
    // one still has something to show.
    openField(game, 1101);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    openMap("青蓑渡");
    server.refuse<getSubLevelList>();
    openField(game, 1101);
    ASSERT_TRUE(comes([&] { return told == std::vector<std::string>{"服务器忙，请重试"}; }));
    // Counted just before the tap, so that the check below sees only the request which the tap
    // itself causes.
    const int asked = server.received<getSubLevelList>();
    server.answerReally<getSubLevelList>();
    player.tapNamed("box_1");
    EXPECT_TRUE(player.waitFor("@StarReward"));
    EXPECT_EQ(server.received<getSubLevelList>(), asked + 1);
}

TEST_F(MapsTest, AStarBoxIsClaimedOnceAlsoWhenTheAnswerIsLost)
{
    reach(110201, 2);
    openField(game, 1101);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    player.tapNamed("box_1");
    ASSERT_TRUE(player.waitFor("@Claim"));
    // A refusal is told, and the box stays unclaimed with its button in place.
    server.refuse<getBattleReward>(1310);
    player.pass(500ms);
    player.tapNamed("takeBtn");
    EXPECT_EQ(told, std::vector<std::string>{"服务器忙，请重试"});

    server.answerReally<getBattleReward>();
    // The server pays, but its answer doesn't arrive. The box must still end up as taken, and the
    // silver must be paid once: a second payment would show in the 20000 below.
    server.lose<getBattleReward>();
    player.pass(500ms);
    player.tapNamed("takeBtn");
    EXPECT_TRUE(comes([&] { return isTaken(); }, 16ms));
    server.change(visitor, [](Role& role) { EXPECT_EQ(role.get<Purse>().silver, 20000); });
    EXPECT_EQ(waiting, 0);
}

TEST_F(MapsTest, AFullBagIsExtendedBeforeABoxIsClaimed)
{
    reach(110201, 2);
    become([](Role& role) {
        role.get<Purse>().gold = 100;
        // fullBags names the full ones among the bags asked for, so an empty answer means that
        // there is still room.
        while (fullBags(role, {BAG_TYPE::zhuangbei}).empty())
            give(role, {ITEM_TYPE::zhuangbei, 1102});
    });
    openField(game, 1101);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    player.tapNamed("box_1");
    ASSERT_TRUE(player.waitFor("@Claim"));
    player.pass(500ms);
    player.tapNamed("takeBtn");
    for (const std::string_view text : {"@kuozhankj", "@Confirm"}) {
        player.pass(500ms);
        EXPECT_TRUE(player.tap(text)) << text;
    }
    // The tap led to the extension of the bag, and no claim was sent while it was full.
    EXPECT_EQ(server.received<getBattleReward>(), 0);
    player.pass(500ms);
    player.tapNamed("takeBtn");
    EXPECT_TRUE(comes([&] { return isTaken(); }, 16ms));
    openStage(game, 110101);  // Has heard of it, too.
    player.pass(500ms);
    // If the model still held the old list of full bags, hasRoom would stop this fight and no
    // request would be sent.
    player.tap("@GoChallenge");
    EXPECT_EQ(server.received<sendNormalBattle>(), 1);
}

TEST_F(MapsTest, TriesAreBoughtOnlyByWhoCanPay)
{
    reach(110103);
    const auto spend = [this] {
        server.change(visitor, [](Role& role) { role.get<Campaign>().today->won[110101] = 99; });
    };
    spend();
    openField(game, 1101);
    ASSERT_TRUE(player.waitFor("0/99"));
    // Opens the offer and agrees to it; whether that succeeds depends on what the role can pay
    // with.
    const auto buy = [this] {
        buyTries(game, 110101, *stage.scene(), [] {});
        ASSERT_TRUE(player.waitFor("@CurrentStageResetTime"));
        player.pass(500ms);
        player.tap("@Confirm");
    };
    buy();
    EXPECT_TRUE(player.sees("@GoldCoinEnough"));
    // The last request was still the question, so without enough gold the agreement sent no
    // purchase.
    EXPECT_EQ(server.last<buyBatTimes>()->act, buyBatTimes::Ask);
    player.tap("@Cancel");

    // This item pays for the tries in place of gold.
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, 4029, 1}); });
    buy();
    EXPECT_TRUE(comes([&] { return !player.sees("0/99"); }, 16ms));

    spend();
    buyTries(game, 110101, *stage.scene(), [] {});
    ASSERT_TRUE(player.waitFor("@CurrentStageResetTime"));
    Clock::pass(24h);
    // An empty change makes the server take over the new day first. The offer then closes by
    // itself, since its tries belong to a day that is gone.
    server.change(visitor, [](Role&) {});
    EXPECT_TRUE(comes([&] { return !player.sees("@CurrentStageResetTime"); }, 100ms)) << "another day";
}

TEST_F(MapsTest, ANewDayIsAskedForByItself)
{
    reach(110103);
    openField(game, 1101);
    ASSERT_TRUE(player.waitFor("@ArrangeTeam"));
    Clock::pass(24h);
    server.change(visitor, [](Role&) {});  // What others did meanwhile takes longer than clients wait.
    // Counted after the day has changed; the one request more comes without a tap.
    const int asked = server.received<getSubLevelList>();
    EXPECT_TRUE(comes([&] { return server.received<getSubLevelList>() == asked + 1; }, 100ms));
}

TEST_F(MapsTest, WherePiecesAreWonLeadsThere)
{
    reach(110706);
    openCollect(game, {.type = ITEM_TYPE::canhun, .id = 801});
    player.pass(500ms);
    // The level stays 0 until the campaign's answer is there, and the way to the field can only be
    // chosen after that.
    ASSERT_TRUE(comes([&] { return player.sees("@GoThere") && game.get<MapModel>().level > 0; }, 16ms));
    player.tap("@GoThere");
    EXPECT_TRUE(player.waitFor("@ArrangeTeam"));

    constexpr int s_onlyInElites = 2401;
    // Pieces that only elite stages give are described by the first and the last of these stages.
    openCollect(game, {.type = ITEM_TYPE::zhuangbei_suipian, .id = s_onlyInElites});
    EXPECT_TRUE(player.waitFor("精英副本“术里的三亩地”到“断缰的家书”"));
}
