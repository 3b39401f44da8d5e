/*
 * Fights and sweeps from the stage's window against the test server, and compares what the client
 * shows with what the server holds. open prepares the role, waits until the client knows it and
 * opens the window; the tests then tap their way through fights, losses, purchases and sweeps.
 * Requests are also refused or their answers lost, and afterwards expectAgreement has to find both
 * sides equal again. That comparison covers s_stage, even when a test opens another stage.
 */
#include "data/data_battle_battle.h"
#include "engine/Visitor.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "game/Maps/Maps.h"
#include "game/form/form.h"
#include "game/owned/AdvanceModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "game/owned/SoulModel.h"
#include "game/owned/Store.h"
#include "network/messages/usr.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

namespace {

// A player of level 50 before stage 110103, his furthest.
struct StageWindowTest : GameTest {
    // change runs after the defaults, so it can replace the level and the furthest stage. The
    // window opens only when the answers are in, since it shows what the model holds.
    void open(const std::function<void(Role&)>& change = {}, int stage = s_stage)
    {
        server.change(visitor, [&](Role& role) {
            role.get<Profile>().level = 50;
            role.get<Campaign>().furthest = s_stage;
            if (change)
                change(role);
        });
        // The model has to exist before the requests are sent, or it wouldn't hear their answers.
        game.get<MapModel>();
        // Set when sendAll reports success for the three requests together.
        bool known = false;
        game.server.sendAll(
            scene(), [&](const auto&...) { known = true; }, [](const Failure&) {}, getBaseInfo(),
            getLevelList(), getSubLevelList{stage / 100});
        ASSERT_TRUE(comes([&] { return known; }));
        openStage(game, stage);
        player.pass(600ms);
    }
    // What the player's screens show of all that a fight changes, and the same as the server has it.
    std::string shown()
    {
        const Player& p = game.player;
        auto& map = game.get<MapModel>();
        return tell(p.m_level, p.m_exp, p.m_gold, p.m_silver, p.m_strength, map.level, map.stage(s_stage));
    }
    std::string real()
    {
        std::string told;
        server.change(visitor, [&](Role& role) {
            const auto& profile = role.get<Profile>();
            auto& campaign = role.get<Campaign>();
            const auto& stage = table<data_battle_battle>()[s_stage];
            const int left = triesLeft(role, stage);
            told = tell(profile.level, profile.exp, held(role, Money::gold), held(role, Money::silver),
                int(held(role, Money::stamina)), campaign.furthest,
                {left, std::min(left, stage.lianzhan), campaign.grades[s_stage]});
        });
        return told;
    }
    // Both sides are written by this one function, so equal values give equal texts, and a failure
    // shows which value differs.
    static std::string tell(
        int level, int64_t exp, int64_t gold, int64_t silver, int stamina, int furthest, StageState stage)
    {
        std::ostringstream all;
        all << "level " << level << " exp " << exp << " gold " << gold << " silver " << silver << " stamina "
            << stamina << " furthest " << furthest << " tries " << stage.cnt << " star " << stage.star;
        return all.str();
    }
    void expectAgreement()
    {
        // The result isn't used, as the comparison below repeats it and prints both texts when
        // they differ.
        comes([this] { return shown() == real(); });
        EXPECT_EQ(shown(), real());
        EXPECT_EQ(waiting, 0);
    }

    static constexpr int s_stage = 110103;
    Visitor player{stage};
};

}

TEST_F(StageWindowTest, AWonFightLeadsBackWithAllItBrought)
{
    // One point short of level 51, so that the win brings a new level too.
    open([](Role& role) { role.get<Profile>().exp = nextLevelExp(role) - 1; });
    player.tap("@GoChallenge");
    // The fight is a scene of its own over the one with the window.
    EXPECT_EQ(stage.depth(), 2u);
    ASSERT_TRUE(player.waitFor("@AcquireSilverCoin", 200s));
    ASSERT_TRUE(player.waitFor("LV 51"));  // Over the result.
    player.tapNamed("confirmBtn");
    player.pass(1s);
    // The first coin of grade 1 has to appear on the result.
    EXPECT_TRUE(player.sees(std::to_string(table<data_battle_battle>()[s_stage].num1[0])));
    player.tapNamed("confirmBtn");
    player.tapNamed("confirmBtn");
    player.pass(600ms);
    EXPECT_EQ(stage.depth(), 1u);
    EXPECT_FALSE(player.sees("@GoChallenge"));
    // 110103 was the furthest stage, so the win moves him on by one.
    EXPECT_EQ(game.get<MapModel>().level, 110104);
    expectAgreement();
    openBoard(game);  // The leading hero has grown too.
    EXPECT_TRUE(player.waitFor("51"));
}

// First the answer is lost after the server has fought, then the request is refused. Either way
// the player comes back to the screen below, and the client has to ask for what is true.
TEST_F(StageWindowTest, AFightWhoseAnswerFailsLeadsBackAndTellsWhatIsTrue)
{
    for (const bool refused : {false, true}) {
        refused ? server.refuse<sendNormalBattle>(1310) : server.lose<sendNormalBattle>();
        told.clear();
        open();
        player.tap("@GoChallenge");
        ASSERT_TRUE(comes([this] { return stage.depth() == 1 && waiting == 0; }, 16ms));
        // The count runs on through both rounds: one request in the first, two after the second.
        EXPECT_EQ(server.received<sendNormalBattle>(), refused ? 2 : 1);
        expectAgreement();
        // The star comes from the first round, where the win counted although its answer was lost.
        // The refusal of the second round neither adds to it nor takes it away.
        EXPECT_EQ(game.get<MapModel>().stage(s_stage).star, 1);
    }
}

TEST_F(StageWindowTest, ALostFightTakesNothingAndLeadsToWhereHeroesGrow)
{
    const auto& tooHard = table<data_battle_battle>()[160101];
    open(
        [&](Role& role) {
            role.get<Profile>().level = 85;
            role.get<Campaign>().furthest = tooHard.id;
            // One below the stage's highest grade, which leaves each of its rows open.
            role.get<Campaign>().grades[tooHard.id] = tooHard.star - 1;
        },
        tooHard.id);
    const std::string before = real();
    player.tap("@GoChallenge");
    ASSERT_TRUE(player.waitFor("@GrowStronger", 200s));
    // Compares the server's state before and after, stamina included: a loss is free.
    EXPECT_EQ(real(), before);
    player.tapNamed("wujiangBtn");
    // The button on the result leaves the fight as well, so only one scene is left.
    EXPECT_TRUE(
        comes([this] { return game.currentState == GAME_STATE::STATE_XIAKE && stage.depth() == 1; }, 16ms));
}

TEST_F(StageWindowTest, WhoeverLosesAgainAndAgainIsToldWhatWouldHelp)
{
    static constexpr int s_tooHard = 160101;
    game.get<SoulModel>();  // Home has looked into it.
    open(
        [](Role& role) {
            assemble(role);
            role.get<Profile>().level = 85;
            role.get<Campaign>().furthest = s_tooHard;
            role.get<Campaign>().grades[s_tooHard] = table<data_battle_battle>()[s_tooHard].star - 1;
            // The companion is one level behind the player's 85, and the silver and souls given
            // below are there to raise him.
            role.get<Team>().places.push_back(
                {.hero = add<Heroes>(role, {.card = 501, .level = 84}), .board = 2});
            give(role, {{.id = Money::silver, .num = 1'000'000}, {.id = Money::heroSoul, .num = 1'000'000}});
        },
        s_tooHard);
    auto& map = game.get<MapModel>();
    // Two losses are told to the model, and the fight that follows is the third.
    for (int i = 0; i < 2; i++)
        map.lost(s_tooHard);
    player.tap("@GoChallenge");
    ASSERT_TRUE(player.waitFor("@BattlePower", 200s));
    EXPECT_TRUE(player.sees("@HelpSouls"));
    EXPECT_TRUE(scene().find("heroDot")->seen());
    for (const char* next : {"@Sell", "@SoulOnce"}) {  // From there he only presses what is pointed at.
        player.pass(500ms);
        player.tapNamed("pointer");
        ASSERT_TRUE(player.waitFor(next)) << next;
    }
    player.pass(500ms);
    player.tapNamed("pointer");
    // Once he has grown, souls must no longer be what is advised next.
    EXPECT_TRUE(comes([this] { return game.get<HelpModel>().next().what != Helps::Souls; }, 16ms));
    server.change(
        visitor, [](Role& role) { EXPECT_EQ(own<Heroes>(role, role.get<Team>().at(2).hero).level, 85); });
    // One win ends it, however many losses came before.
    map.won(s_tooHard, 1);
    EXPECT_FALSE(map.isStuck());
}

TEST_F(StageWindowTest, WhoeverIsStuckIsLedToWhoCanReachHisNextClass)
{
    // The pills are enough for the companion's next class, but not for that of the lead.
    static constexpr int s_tooHard = 160101, s_pills = 4012, s_needed = 25;
    game.get<SoulModel>();  // Home has looked into both.
    const auto& classes = game.get<AdvanceModel>();
    ObjectId companion = 0;
    open(
        [&companion](Role& role) {
            assemble(role);
            role.get<Profile>().level = 85;
            role.get<Campaign>().furthest = s_tooHard;
            role.get<Campaign>().grades[s_tooHard] = table<data_battle_battle>()[s_tooHard].star - 1;
            companion = add<Heroes>(role, {.card = 501, .level = 85});
            role.get<Team>().places.push_back({.hero = companion, .board = 2});
            give(role, {{.id = Money::silver, .num = 100'000}, {.id = s_pills, .num = s_needed}});
        },
        s_tooHard);
    auto& map = game.get<MapModel>();
    for (int i = 0; i < 2; i++)
        map.lost(s_tooHard);
    player.tap("@GoChallenge");
    ASSERT_TRUE(player.waitFor("@BattlePower", 200s));
    EXPECT_TRUE(player.sees("@HelpAdvance"));
    EXPECT_TRUE(scene().find("heroDot")->seen());
    // Before each tap the advice must still name the same hero, so that the pointer doesn't change
    // its aim halfway through.
    for (const char* next : {"@Sell", "@ClassAdvance", "@TouchToGoOn"}) {
        EXPECT_TRUE(game.get<HelpModel>().isNext(Helps::NextClass, companion))
            << next;  // Not the lead, who needs more.
        player.pass(500ms);
        player.tapNamed("pointer");
        ASSERT_TRUE(player.waitFor(next)) << next;
    }
    server.change(visitor, [&](Role& role) { EXPECT_EQ(own<Heroes>(role, companion).cls, 1); });
    // The client has to learn of the new class too, and stop waiting for it.
    EXPECT_TRUE(comes([&] { return !classes.waits(companion); }, 16ms));
}

TEST_F(StageWindowTest, WhoRestsBeforeAStageCanFightAgain)
{
    // Pays away all the stamina he has, so that only the hours that follow can give him some.
    open([](Role& role) { pay(role, {.id = Money::stamina, .num = int(held(role, Money::stamina))}); });
    Clock::pass(5h);
    // Both sides let stamina grow with the clock. The open window has to reach the server's value
    // without a tap.
    EXPECT_TRUE(comes([this] { return shown() == real(); }, 16ms));
    player.tap("@GoChallenge");
    EXPECT_FALSE(player.sees("@StaminaShort"));
}

TEST_F(StageWindowTest, WithoutTriesMoreAreBoughtAndFought)
{
    open([](Role& role) {
        role.get<Campaign>().today->won[s_stage] = 99;
        role.get<Purse>().gold = 100;
    });
    // With no tries left, this tap opens the offer and sends no fight, which is why only one is
    // counted at the end.
    player.tap("@GoChallenge");
    ASSERT_TRUE(player.waitFor("@CurrentStageResetTime"));
    player.tapNamed("confirm_btn");
    ASSERT_TRUE(player.waitFor("99/99"));
    expectAgreement();
    player.tap("@GoChallenge");
    EXPECT_EQ(server.received<sendNormalBattle>(), 1);
}

// Who comes from the prologue has seen no field yet.
TEST_F(StageWindowTest, TheFirstFightEndsInItsField)
{
    become([](Role& role) { role.get<Profile>().level = 50; });
    ChangeState(game, GAME_STATE::STATE_BATTLE_FISRT);
    // The number of turns is limited, so a fight that never ends fails at the check below instead
    // of running on.
    for (int i = 0; i < 200 && !player.sees("@AcquireSilverCoin"); i++) {
        player.tapNamed("jump_drama_btn");  // What is said there waits for a touch.
        player.take("wait", "1");
    }
    ASSERT_TRUE(player.waitFor("@AcquireSilverCoin"));
    player.tapNamed("confirmBtn");
    // One of the 99 tries is used: the field has asked for its stages after the fight.
    ASSERT_TRUE(player.waitFor("98/99"));
    EXPECT_EQ(game.currentState, GAME_STATE::STATE_SUBMAP);
}

TEST_F(StageWindowTest, WhoCantFightIsToldAndSendsNothing)
{
    open([](Role& role) { fill(role, BAG_TYPE::zhuangbei); });
    player.tap("@GoChallenge");
    player.pass(500ms);
    EXPECT_TRUE(player.sees("去整理"));

    // add takes a difference, so this leaves exactly 4, whatever he had.
    become([](Role& role) { role.get<Stamina>().add(4 - role.get<Stamina>().now()); });
    openStage(game, s_stage);
    player.pass(600ms);
    player.tap("@GoChallenge");
    EXPECT_EQ(server.received<sendNormalBattle>(), 0);
}

// Each round extends one bag, and the message names both bags only in the first. Making room
// doesn't start the fight; it takes one more tap when nothing is full.
TEST_F(StageWindowTest, AfterMakingRoomTheFightBegins)
{
    open([](Role& role) {
        fill(role, BAG_TYPE::zhuangbei);
        fill(role, BAG_TYPE::daoju);
        role.get<Purse>().gold = 100;
    });
    for (const bool areBothFull : {true, false}) {
        player.tap("@GoChallenge");
        player.pass(500ms);
        EXPECT_EQ(player.sees("装备、道具已满"), areBothFull);
        for (int box = 0; box < 2; box++) {  // Extend, and pay.
            player.tapNamed("confirm_btn");
            player.pass(600ms);
        }
        if (player.sees("去整理"))
            stage.key(Key::Back);  // The next bag can wait.
        player.pass(600ms);
    }
    player.tap("@GoChallenge");
    EXPECT_EQ(server.received<sendNormalBattle>(), 1);
    // The two extensions took 40 of his 100 gold.
    EXPECT_EQ(game.player.m_gold, 60);
}

TEST_F(StageWindowTest, ASweepShowsItsFightsAndTheRestCanBePaid)
{
    open([](Role& role) {
        // A grade can be swept only after it has been won, so the win is given beforehand.
        role.get<Campaign>().grades[s_stage] = 1;
        role.get<Purse>().gold = 100;
    });
    player.tap("连战10次");
    ASSERT_TRUE(player.waitFor("第一次"));
    player.tapNamed("confirmBtn");
    player.pass(600ms);
    EXPECT_FALSE(player.sees("@GoChallenge"));  // The stage's window went with it.
    expectAgreement();
    EXPECT_EQ(game.player.m_strength, 100);
    // The rest isn't known at once: it comes with the field's answer, which sendSweep asks for
    // after the sweep.
    ASSERT_TRUE(comes([this] { return game.get<MapModel>().sweepWait() > 0; }));

    openStage(game, s_stage);
    player.pass(600ms);
    EXPECT_FALSE(player.sees("连战10次"));
    // While he rests, the button shows the time left, so it has to be found by its name and not by
    // its text.
    player.tapNamed("lianzhanBtn");
    player.pass(600ms);
    player.tapNamed("confirm_btn");
    ASSERT_TRUE(player.waitFor("连战10次"));
    // Ending the rest cost 10 of 100 gold and gave the button its text back.
    EXPECT_EQ(game.player.m_gold, 90);
    expectAgreement();
}

TEST_F(StageWindowTest, ASweepWhoseAnswerWasLostHappenedOnceAndCanBeAskedForAgain)
{
    open([](Role& role) {
        role.get<Campaign>().grades[s_stage] = 1;
        role.get<Profile>().vip = 1;  // He needs no rest.
    });
    server.lose<lianzhan::battle>();
    player.tap("连战10次");
    // Ten fights were counted once, 99 down to 89, although the client never got the first answer.
    EXPECT_TRUE(player.sees("89/99"));
    expectAgreement();
    server.lose<lianzhan::battle>(false);
    player.pass(600ms);
    player.tap("连战10次");
    EXPECT_TRUE(player.waitFor("第一次"));
    expectAgreement();
}
