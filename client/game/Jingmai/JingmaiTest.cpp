/*
 * Plays the meridian screen against a test server, as a player who taps and reads. The fixture
 * gives a role nine stars, waits until its power is known and enters the screen. The tests then
 * follow one kind through opening and reset, and an opening whose answer is lost.
 */
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/FormationModel.h"
#include "network/messages/channel.h"
#include "server/game/Player.h"
#include "server/game/channel/Meridians.h"

namespace {

struct JingmaiTest : PlayerTest {
    JingmaiTest()
    {
        server.change([this](ServerSettings& settings) { settings.developers = {visitor.account}; });
        become([](Role& role) {
            // Gold for one reset and not for two: 70 becomes 20 after the first.
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.gold = 70, .silver = 20'000};
        });
        game.server.send(
            gmAddStar{"9"}, game.server, [](const auto&) {}, [](const Failure&) {});
        EXPECT_TRUE(comes([this] { return server.received<gmAddStar>() == 1 && waiting == 0; }, 16ms));
        game.get<FormationModel>().ask([](const Failure*) {});
        // Without this wait the tests could take a power of 0 for the one before the opening.
        EXPECT_TRUE(comes([this] { return power() > 0; }, 16ms));
        setState(game, GAME_STATE::STATE_JINGMAI);
        EXPECT_TRUE(player.waitFor("@JingmaiGain"));
    }
    int power() const { return game.player.m_battlepoint; }
};

}

TEST_F(JingmaiTest, OneKindIsOpenedUntilItIsResetAndThePowerFollows)
{
    const int before = power();
    tap("@JingmaiOpen");
    EXPECT_TRUE(comes([&] { return power() > before; }, 16ms));
    EXPECT_TRUE(player.waitFor("x6"));

    tap("@HardAttack");
    EXPECT_TRUE(player.waitFor("请先重置强攻"));
    // Refused on the screen itself, so the server still has received one message only.
    tap("@JingmaiOpen");
    EXPECT_EQ(server.received<channel::upgrade>(), 1);

    tap("@JingmaiReset");
    tap("@Confirm");
    EXPECT_TRUE(comes([&] { return power() == before && waiting == 0; }, 16ms));
    EXPECT_TRUE(player.sees("x9"));
    EXPECT_EQ(game.player.m_gold, 20);
    tap("@JingmaiOpen");
    EXPECT_TRUE(comes([&] { return power() > before; }, 16ms));
    // After the reset the page still shown, the third, is the one chosen.
    EXPECT_EQ(server.last<channel::upgrade>()->t, 3);
    tap("@JingmaiReset");
    EXPECT_TRUE(player.waitFor("@PriceEnough"));
}

TEST_F(JingmaiTest, AnOpeningWhoseAnswerWasLostIsShownAsItStands)
{
    server.lose<channel::upgrade>();
    tap("@JingmaiOpen");
    EXPECT_TRUE(player.waitFor("x6"));
    EXPECT_EQ(waiting, 0);
}
