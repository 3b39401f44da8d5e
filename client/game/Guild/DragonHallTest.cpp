/*
 * Plays the dragon's hall and the ways into and out of his fight against the local server. The
 * fixture makes the visitor leader of a guild with a built hall and 5000 in funds. Tests then
 * change the guild behind the game's back, as another officer or the passing of time would, and
 * check that the open screen finds out by its own questions. The flag given with the fight's state
 * tells whether he came from the guild's land or from home.
 */
#include "engine/Clock.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildSample.h"
#include "game/Guild/GuildScene.h"
#include "game/PlayerTest.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/union/GuildDragon.h"
#include "server/game/union/Members.h"

namespace {

using enum GUILD_JOB_TYPE;

struct DragonHallTest : PlayerTest {
    DragonHallTest()
    {
        become([](Role& role) {
            train(role, 46);
            putIntoGuild(role, leader);
            role.get<Purse>() = {.gold = 1000, .silver = 100'000};
            GuildRecord& guild = *findGuild(role);
            guild.funds = 5000;
            guild.levels = {{GUILD_BUILD_TYPE::dadian, 3}, {GUILD_BUILD_TYPE::qinglong, 1}};
            constexpr int64_t s_days = 2 * 24 * 60 * 60;
            // The last visit began two days ago, so today's is still to come and he can be called.
            GuildDragon::visits().of(role.world, guild) = {.began = Clock::seconds() - s_days};
        });
    }
    // Hands over the guild record too. It is changed on the server alone, and the game hears of it
    // with its next answer.
    void change(const std::function<void(Role&, GuildRecord&)>& change)
    {
        server.change(visitor, [&](Role& role) { change(role, *findGuild(role)); });
    }
    void enterLand()
    {
        ChangeState(game, GAME_STATE::STATE_GUILD);
        ASSERT_TRUE(player.waitFor("@GuildNotice"));
    }
    void enterHall()
    {
        // The land comes first, because opening the hall sends its question in the name of the
        // scene that is shown.
        enterLand();
        openDragonHall(game);
        ASSERT_TRUE(player.waitFor("@GuildTodayChaStatus"));
    }
    // Asks whether the button is shown, not whether it is enabled; the hall must be open, or there
    // is no button to find.
    bool canCall() { return scene().find("open_btn")->visible(); }
};

}

TEST_F(DragonHallTest, HeIsCalledOnceThoughTheAnswerWasLost)
{
    enterHall();
    // The call succeeds on the server while the game hears nothing. The hall's next question then
    // finds him here and leads into the fight, without a second call.
    server.lose<Guild::bossCreate>();
    tap("@HallCall");
    ASSERT_TRUE(player.waitFor("@BossRevive"));
    EXPECT_EQ(server.received<Guild::bossCreate>(), 1);
    // One call costs 1000: 5000 - 1000. A second would have left 3000.
    change([](Role&, GuildRecord& guild) { EXPECT_EQ(guild.funds, 4000); });
    tapNamed("backBtn");
    EXPECT_TRUE(player.waitFor("@GuildNotice"));
}

TEST_F(DragonHallTest, AHallIsBuiltBeforeHeCanBeCalledAndOnlyOfficersDo)
{
    // Set before the hall opens, so that its first answer already shows it unbuilt.
    change([](Role&, GuildRecord& guild) { guild.level(GUILD_BUILD_TYPE::qinglong) = 0; });
    enterHall();
    EXPECT_TRUE(player.sees("@ConstructionUnlock"));
    EXPECT_FALSE(canCall());
    tapNamed("levelup_btn");
    tapNamed("confirmBtn");
    EXPECT_TRUE(comes([this] { return canCall(); }));
    // Building it took 1500 of the 5000.
    EXPECT_EQ(shown("coinLabel"), "3500");
    tapNamed("closeBtn");

    // He loses his office while the window is closed, so opening it again has to bring the new job
    // along.
    change([](Role& role, GuildRecord& guild) { guild.find(role.id)->job = normal; });
    openDragonHall(game);
    EXPECT_TRUE(player.waitFor("@GuildLead"));
    EXPECT_FALSE(canCall());
}

TEST_F(DragonHallTest, TheEndLeadsBackIntoTheHallAndTheCountdownIsOne)
{
    change([](Role& role, GuildRecord&) { GuildDragon::visits().begin(role); });
    ChangeState(game, GAME_STATE::STATE_GUILD_QL_BOSS, false);
    ASSERT_TRUE(player.waitFor("@BossRevive"));
    tapNamed("attackBtn");
    ASSERT_TRUE(skipFight("@BossThisHit"));
    // These minutes pass while the fight's result is still shown.
    Clock::pass(5min);
    tap("@OK");
    ASSERT_TRUE(player.waitFor("@BossRevive"));
    // A countdown that had stood still meanwhile would show five minutes more, 00:29.
    EXPECT_TRUE(comes([this] { return shown("endTimeLabel").starts_with("00:24:"); }, 100ms));

    // He is slain on the server, as if by other members; the scene has to learn of it by asking.
    change([](Role& role, GuildRecord& guild) { GuildDragon::fight(role.world, guild).life = 0; });
    ASSERT_TRUE(comes([this] { return player.sees("@BossMyDamage"); }, 100ms));
    tap("@OK");
    // Although the fight was entered as if from home, its end leads into the hall.
    EXPECT_TRUE(player.waitFor("@ChaIsOver"));
}

TEST_F(DragonHallTest, WhoIsPutOutWhileHeFightsIsLedOutOnceHeIsBack)
{
    change([](Role& role, GuildRecord& guild) {
        GuildDragon::visits().begin(role);
        // Another member becomes leader before the visitor steps down, so the guild still has one
        // when he is put out. An assistant must be there, as the result of the search isn't
        // checked.
        std::ranges::find(guild.members, assistant, &GuildRecord::Member::job)->job = leader;
        guild.find(role.id)->job = normal;
    });
    ChangeState(game, GAME_STATE::STATE_GUILD_QL_BOSS, true);
    ASSERT_TRUE(player.waitFor("@BossRevive"));
    tapNamed("attackBtn");
    // Waits until the fight is being played, so that he is put out in the middle of it.
    ASSERT_TRUE(comes([this] { return player.sees("@Round"); }, 16ms));
    server.change(visitor, putOut);
    ASSERT_TRUE(skipFight("@BossThisHit"));
    tap("@OK");
    // The news has to wait until the result is closed and the boss scene is back.
    EXPECT_TRUE(comes([this] { return player.sees("@GuildPutOut"); }, 100ms));
    EXPECT_TRUE(comes([this] { return player.sees("@GuildList"); }, 16ms));
    EXPECT_TRUE(player.sees("@GuildPutOut"));  // Over the new screen.
}

TEST_F(DragonHallTest, WhoComesFromHomeGoesBackHomeOrIntoTheHallWhileHeIsAway)
{
    // Nobody has called him yet, so the way from home ends in his hall instead of the fight.
    ChangeState(game, GAME_STATE::STATE_GUILD_QL_BOSS, false);
    ASSERT_TRUE(player.waitFor("@ChaNotBegin"));
    change([](Role& role, GuildRecord&) { GuildDragon::visits().begin(role); });
    // Home is entered after the visit has begun, and its icon has to show it.
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    EXPECT_TRUE(comes([this] {
        auto shown = game.player.m_quickAccessState;
        return shown[QuickAccess::GUILD_BOSS] == 1;
    }));
    ChangeState(game, GAME_STATE::STATE_GUILD_QL_BOSS, false);
    ASSERT_TRUE(player.waitFor("@BossRevive"));
    // The same button as in the first test, but he came with false, so it leads home.
    tapNamed("backBtn");
    EXPECT_TRUE(comes([this] { return game.currentState == GAME_STATE::STATE_MAIN_MENU; }));
}
