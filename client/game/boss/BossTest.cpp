/*
 * Plays the boss fight through the client's own screens against a server that the tests steer: its
 * answers can be lost, refused, held back or replaced, and the fight can be changed behind the
 * player's back. The fixture sets up a trained player and a fresh fight, and visit leads to the
 * boss. The tests then tap, wait for what the screen shows and count the requests that the server
 * received. What is changed on the server reaches the screen with a later answer, so the checks
 * wait for it.
 */
#include "data/Texts.h"
#include "data/data_error_error.h"
#include "engine/Sound.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/bossbattle/Dragon.h"
#include "utility/Func.h"

namespace {

struct BossTest : PlayerTest {
    BossTest()
    {
        enter();
        server.change([](ServerSettings& settings) { settings.open["worldBoss"] = 1; });
        become([](Role& role) {
            train(role, 46);
            // The test of the revival compares with these 1000 pieces of gold.
            role.get<Purse>() = {.gold = 1000, .silver = 100000};
        });
        change([](BossFight& fight) {  // Whatever the time of the day, he has just come.
            fight.life = fight.fullLife;
            fight.began = fight.passed = Clock::seconds();
            fight.ends = fight.began + 1800;
            fight.slayer = 0;
            fight.isPaid = false;
        });
    }
    // Changes the fight on the server alone. The client learns of it from the next state it asks
    // for.
    void change(const std::function<void(BossFight&)>& change)
    {
        server.change(visitor, [&](Role& role) { change(Dragon::fight(role.world)); });
    }
    void visit()
    {
        ChangeState(game, GAME_STATE::STATE_WORLD_BOSS_NORMAL);  // Which leads on to him.
        ASSERT_TRUE(player.waitFor("@BossRevive"));
    }
    // The attack button shows the time left while he is down and a word otherwise, so the colon
    // tells the two apart.
    bool isDown() { return shown("attackBtn").find(':') != std::string::npos; }
    // Reads the same rows that the scene's BossTip values name.
    static std::string tipOf(int row) { return table<data_error_error>()[row].prompt; }
};

}

TEST_F(BossTest, AStrikeIsWatchedAndThenHeWaits)
{
    visit();
    EXPECT_EQ(shown("rankLabel"), common::wordsOf("@NotHave"));
    const std::string music = Sound::music();
    tapNamed("attackBtn");
    ASSERT_TRUE(skipFight("@BossThisHit"));
    EXPECT_EQ(Sound::music(), music);  // It goes on through the fight.
    tap("@OK");
    ASSERT_TRUE(comes([this] { return scene().find("rankLabel") != nullptr; }));
    EXPECT_NE(shown("rankLabel"), common::wordsOf("@NotHave"));
    // He is still down, so this tap gives a tip and sends nothing, which the count of one battle
    // below confirms.
    tapNamed("attackBtn");
    EXPECT_TRUE(player.waitFor(tipOf(1400)));
    EXPECT_EQ(server.received<worldBoss::battle>(), 1);
    tapNamed("fuhuoBtn");
    EXPECT_TRUE(comes([this] { return !isDown(); }));
    // The revival was paid for in gold.
    EXPECT_LT(game.player.m_gold, 1000);
}

TEST_F(BossTest, AStrikeWhoseAnswerWasLostIsSeenInHisState)
{
    visit();
    server.lose<worldBoss::battle>();
    tapNamed("attackBtn");
    // The client never learns from the strike itself that he is down, so this has to come from a
    // state asked for later.
    EXPECT_TRUE(comes([this] { return waiting == 0 && isDown(); }, 16ms));
    EXPECT_EQ(server.received<worldBoss::battle>(), 1);
}

TEST_F(BossTest, TheAutomaticAttackStrikesOnceAtATimeUntilHeIsGone)
{
    visit();
    tap("@zidonggj");
    EXPECT_TRUE(comes([this] { return waiting == 0 && isDown(); }));
    EXPECT_EQ(server.received<worldBoss::battle>(), 1);
    // With the automatic attack on, leaving asks first. Cancelling keeps him in the scene for the
    // rest of the test.
    tapNamed("backBtn");
    EXPECT_TRUE(player.waitFor("@tuichuqr"));
    tap("@Cancel");
    change([](BossFight& fight) { fight.life = 0; });
    server.refuse<worldBoss::result>();  // It is asked for again.
    // In small steps: his next strike would come before a late answer.
    EXPECT_TRUE(comes([this] { return server.received<worldBoss::result>() > 0; }, 16ms));
    server.answerReally<worldBoss::result>();
    ASSERT_TRUE(comes([this] { return player.sees("@BossMyDamage"); }, 16ms));
    // Still the single strike: the automatic attack sent no other at a boss without life.
    EXPECT_EQ(server.received<worldBoss::battle>(), 1);
}

TEST_F(BossTest, HisEndIsToldWhereHeIsFought)
{
    visit();
    server.hold<worldBoss::result>();
    change([](BossFight& fight) { fight.life = 0; });
    ASSERT_TRUE(comes([this] { return server.received<worldBoss::result>() > 0; }, 100ms));
    // With another scene in front, the result must arrive without being shown.
    push_scene(std::make_unique<Scene>());  // As for a fight.
    rest();
    // The held answer is let go. Two more requests are then answered one after the other, which
    // gives it time to arrive before the check that nothing is shown.
    server.hold<worldBoss::result>(false);
    int answers = 0;  // By the second one the result is here.
    for (int asked = 1; asked <= 2; asked++) {
        game.updateBaseData(scene(), [&] { answers++; });
        EXPECT_TRUE(comes([&] { return answers == asked; }));
    }
    EXPECT_FALSE(player.sees("@BossMyDamage"));
    pop_scene();
    // Coming back asks for the state at once. It shows him without life, so the result is asked
    // for again and is told this time.
    EXPECT_TRUE(comes([this] { return player.sees("@BossMyDamage"); }, 100ms));
}

TEST_F(BossTest, AStateThatFailsIsAskedForAgain)
{
    visit();
    server.refuse<worldBoss::state>();
    const int before = server.received<worldBoss::state>();
    // One request more would not be enough: the second proves that a failure plans another look.
    EXPECT_TRUE(comes([&] { return server.received<worldBoss::state>() > before + 1; }, 100ms));
    server.answerReally<worldBoss::state>();
    const std::string life = shown("bloodLabel");
    change([](BossFight& fight) { fight.life /= 2; });
    // The life shown changes again, so the looks have survived the failures.
    EXPECT_TRUE(comes([&] { return shown("bloodLabel") != life; }, 100ms));
}

TEST_F(BossTest, WhoWaitsForHimIsLedToTheFight)
{
    // Two seconds are left until he comes, so the countdown runs out within the test.
    server.answer<worldBoss::history>({.seconds = 2, .last = {{.slayer = "江晚照"}}});
    ChangeState(game, GAME_STATE::STATE_WORLD_BOSS_NORMAL);
    ASSERT_TRUE(player.waitFor("@BossOpensIn"));
    EXPECT_FALSE(player.sees("@BossFight"));
    server.refuse<worldBoss::history>();
    // The refused request is repeated, and the way to the fight opens once a real answer comes.
    EXPECT_TRUE(comes([&] { return server.received<worldBoss::history>() > 1; }, 100ms));
    server.answerReally<worldBoss::history>();
    ASSERT_TRUE(comes([&] { return player.sees("@BossFight"); }, 100ms));
    EXPECT_TRUE(player.sees("江晚照")) << "who ended his last visit";
    tap("@BossFight");
    EXPECT_TRUE(player.waitFor("@BossRevive"));
}

TEST_F(BossTest, TheRankingIsFilledToTenRanks)
{
    visit();
    // Two rows are sent, the killer with rank 0 and the first rank. "@NotHave" must then show in
    // the places nobody holds.
    server.answer<worldBoss::rank>(
        {.rows = {{.rank = 0, .account = "a", .name = "江晚照"}, {.rank = 1, .name = "沈青崖"}}});
    tap("@Rank");
    EXPECT_TRUE(player.waitFor("沈青崖"));
    EXPECT_TRUE(player.sees("@BossKiller"));
    EXPECT_TRUE(player.sees("@NotHave"));
    tapNamed("closeBtn");
    // A rank far below zero must neither break the list nor keep the row from being shown.
    server.answer<worldBoss::rank>(
        {.rows = {{.rank = -Message::most<int>, .name = "唐小满"}}});  // An odd rank.
    tap("@Rank");
    EXPECT_TRUE(player.waitFor("唐小满"));
}
