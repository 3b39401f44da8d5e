/*
 * Plays through the player's own panels against a test server: the stamina countdown, the audio
 * switches, gift codes, a partner's link and the developers' commands. Taps and typed text go in
 * through player, and the outcome is checked on the screen, in the server's Role or in the number
 * of messages received. Checks that depend on an answer are polled through comes or settled
 * instead of being read at once. ENABLE_CHEAT, the link and the opener outlive a test, so the test
 * that changes them puts them back.
 */
#include "game/settings/settings.h"

#include "constant/FeatureSwitches.h"
#include "data/data_url.h"
#include "engine/Device.h"
#include "game/GameModel.h"
#include "game/PlayerTest.h"
#include "network/messages/card.h"
#include "network/messages/gift.h"
#include "network/messages/packet.h"
#include "server/game/Player.h"
#include "utility/GameAudio.h"

namespace {

struct SettingPanelTest : PlayerTest {
    // Read from the server's Role, so it shows what was really given, whatever the client
    // believes.
    int64_t gold()
    {
        return look([](Role& role) { return role.get<Purse>().gold; });
    }
    // While waiting isn't 0 the condition isn't even looked at, so a state seen halfway through a
    // request can't satisfy it.
    bool settled(const std::function<bool()>& then)
    {
        return comes([&] { return waiting == 0 && then(); }, 16ms);
    }
};

}

TEST_F(SettingPanelTest, APointOfStaminaIsSeenWhenItComes)
{
    enter();
    server.change(visitor, [](Role& role) { role.get<Stamina>().add(-2); });
    openPlayerInfo(game);
    player.pass(1s);
    // While an answer is awaited no time passes: on a busy machine minutes would, and the next point with
    // them.
    ASSERT_TRUE(comes([&] { return player.sees("148/150"); }));
    EXPECT_TRUE(player.sees("00:05:") || player.sees("00:06:00"));
    for (const char* amount : {"149/150", "150/150"}) {
        const int asked = server.received<getPlayerInfo>();
        // A point takes six minutes. After 300 seconds the countdown still runs and nothing may be
        // asked; 61 more make 361, just past the 360 at which the next point is due.
        pass(300, 1s);
        EXPECT_EQ(server.received<getPlayerInfo>(), asked);
        pass(61, 1s);
        EXPECT_TRUE(comes([&] { return player.sees(amount); })) << amount;
    }
    EXPECT_EQ(game.player.m_strength, 150);
    const int asked = server.received<getPlayerInfo>();
    pass(20, 1s);  // Who is rested asks no more.
    EXPECT_EQ(server.received<getPlayerInfo>(), asked);
}

TEST_F(SettingPanelTest, SwitchesHoldAfterARestart)
{
    GameAudio::init();
    openSettings(game);
    player.pass(1s);
    EXPECT_TRUE(player.tapNamed("music_bg_open_btn"));
    EXPECT_TRUE(player.tapNamed("dubbing_bg_open_btn"));
    // Initialising again stands for the restart: the switches have to come back from where the
    // taps stored them. Sound effects weren't touched and must still be on.
    GameAudio::init();
    EXPECT_FALSE(GameAudio::soundOn());
    EXPECT_TRUE(GameAudio::sfxOn());
    EXPECT_FALSE(GameAudio::dubOn());
    player.pass(1s);
    // The button named close is the one that turns the music on again.
    EXPECT_TRUE(player.tapNamed("music_bg_close_btn"));
    EXPECT_TRUE(GameAudio::soundOn());
}

TEST_F(SettingPanelTest, AGiftCodeGivesOnceAlsoWhenItsAnswerWasLost)
{
    enter();
    const int64_t before = gold();
    openSettings(game);
    player.pass(1s);
    player.tap("@SettingGiftCode");
    player.pass(1s);
    player.tap("@Exchange");
    EXPECT_TRUE(player.sees("请输入礼包兑换码"));
    EXPECT_EQ(server.received<getCDKeyReward>(), 0);

    const auto exchange = [this] {
        player.pass(1s);
        player.tap("@Exchange");
    };
    server.lose<getCDKeyReward>();
    player.tapNamed("codeBox");
    player.type("diandeng");
    exchange();
    ASSERT_TRUE(settled([this] { return player.sees("diandeng"); }));  // It's still there to be tried again.
    server.lose<getCDKeyReward>(false);
    exchange();
    ASSERT_TRUE(settled([this] { return !told.empty() || player.sees("您输入"); }));
    // Two exchanges of the same code were sent, yet the purse may have grown by 100 once, not by
    // 200.
    EXPECT_EQ(gold(), before + 100);
    EXPECT_TRUE(settled([&] { return game.player.m_gold == before + 100; }));
}

TEST_F(SettingPanelTest, ThePartnersLinkGoesToTheBrowserWhereThereIsOne)
{
    openSettings(game);
    EXPECT_FALSE(player.sees("@SettingPromotion"));
    player.tapNamed("tag_close");

    std::string& page = const_cast<data_url&>(settings<data_url>()).PROMOTION_URL;  // As an update names it.
    page = "https://example.com/gifts";
    std::string opened;
    Device::setOpener([&](const std::string& address) { return opened = address, true; });
    openSettings(game);
    player.pass(1s);
    player.tap("@SettingPromotion");
    player.pass(1s);
    player.tap("@PromotionGo");
    // The opener holds a reference to the local string, so it must be gone before the test
    // returns.
    Device::setOpener({});
    // Compares and empties the shared setting in one step, so that later tests find no link.
    EXPECT_EQ(std::exchange(page, {}), opened);
    EXPECT_FALSE(opened.empty());
}

TEST_F(SettingPanelTest, OrdersOfDevelopersAreForDevelopers)
{
    EXPECT_FALSE(developerMenu(game));
    ENABLE_CHEAT = true;
    scene().add(developerMenu(game));
    // Put back before the ASSERT below, which could leave the test early. The menu is built by now
    // and no longer needs the switch.
    ENABLE_CHEAT = false;
    ASSERT_TRUE(player.tap("@DeveloperMenu"));
    player.pass(1s);
    const int64_t before = gold();
    player.tapNamed("valueBox");
    player.type("500");
    player.tap("@tianjiajinbi");
    ASSERT_TRUE(settled([this] { return server.received<gmAdd>() == 1; }));
    // The order did reach the server, which gave nothing because the account isn't among its
    // developers.
    EXPECT_EQ(gold(), before);

    server.change([this](ServerSettings& settings) { settings.developers = {visitor.account}; });
    player.pass(1s);
    player.tap("@tianjiajinbi");
    ASSERT_TRUE(settled([this] { return player.sees("@DeveloperDone"); }));
    EXPECT_EQ(gold(), before + 500);

    player.pass(1s);
    player.tap("@DeveloperHours");
    const auto& clock = game.get<GameModel>();
    // The box still holds 500, now taken as hours: 500 * 3600 = 1,800,000 seconds between both
    // clocks, give or take a minute.
    EXPECT_TRUE(settled(
        [&] { return std::abs(clock.getServerTimeInSec() - clock.getLocalTimeInSec() - 500 * 3600) < 60; }));
}
