/*
 * Plays the stamina and endurance popups against a test server. The fixture leaves the player with
 * 20 gold and little strength; a test then changes his bag or purse, or has chosen answers get
 * lost, and presses the buttons. Results are checked on both sides: the client's copy in
 * game.player, and the server's role through held().
 */
#include "game/popups/Refreshment.h"
#include "game/PlayerTest.h"
#include "network/messages/shop.h"
#include "network/messages/usr.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

struct RefreshmentTest : PlayerTest {
    RefreshmentTest()
    {
        server.change(visitor, [](Role& role) {
            role.get<Purse>().gold = 20;
            role.get<Stamina>().add(-150);
            role.get<Endurance>().add(-50);
        });
        enter();
    }
    bool closes(std::string_view title)
    {
        return comes([&] { return !player.sees(title); }, 16ms);
    }
    // Reads the server's role, not the client's copy. It takes a Money value as well as an item's
    // id, such as 4008.
    int held(int money)
    {
        int64_t now = 0;
        server.change(visitor, [&](Role& role) { now = ::held(role, money); });
        return int(now);
    }
    void find(int item, int count)
    {
        server.change(visitor, [=](Role& role) { give(role, {ITEM_TYPE::daoju, item, count}); });
    }
};

}

TEST_F(RefreshmentTest, StaminaIsEatenFromTheBagOrBought)
{
    openStamina(game);
    ASSERT_TRUE(player.waitFor("20"));
    tap("@Buy");
    EXPECT_TRUE(closes("@StaminaShort"));
    EXPECT_EQ(game.player.m_strength, 25);
    // The first one costs 20, which is all the gold he had.
    EXPECT_EQ(game.player.m_gold, 0);

    find(4007, 1);
    openStamina(game);
    ASSERT_TRUE(player.waitFor("30"));  // The next one costs more.
    tap("@Buy");
    EXPECT_TRUE(player.sees("@PriceEnough"));
    tap("@Use");
    EXPECT_TRUE(closes("@StaminaShort"));
    EXPECT_EQ(held(Money::stamina), 50);
}

TEST_F(RefreshmentTest, StaminaIsToldThoughTheNumbersWereLostAndTheBoxIsGone)
{
    find(4007, 1);
    // The first pair is spelled out because the type of the list is deduced from it; the second
    // follows in plain braces.
    for (const auto& [button, stamina] : {std::pair("@Buy", 25), {"@Use", 50}}) {
        openStamina(game);
        ASSERT_TRUE(player.waitFor("@StaminaShort"));
        // The purchase or use itself succeeds; only the answer with the new numbers is lost. The
        // box must close all the same, and the numbers must arrive later.
        server.lose<getBaseInfo>();
        tap(button);
        EXPECT_TRUE(closes("@StaminaShort"));
        server.lose<getBaseInfo>(false);
        pass(2, 1s);
        EXPECT_TRUE(comes([&] { return game.player.m_strength == stamina; })) << button;
        EXPECT_EQ(waiting, 0);
    }
}

TEST_F(RefreshmentTest, ThePriceIsTheServersAfterALostAnswerAndOnANewDay)
{
    become([](Role& role) { role.get<Purse>().gold = 100; });
    openStamina(game);
    ASSERT_TRUE(comes([this] { return shown("priceNum") == "20"; }, 16ms));
    server.lose<buy>();
    tap("@Buy");
    // The server has sold one though its answer was lost, so the popup must show the next price.
    EXPECT_TRUE(comes([this] { return shown("priceNum") == "30"; }, 16ms));
    server.lose<buy>(false);
    live(24h);
    EXPECT_TRUE(comes([this] { return shown("priceNum") == "20"; }, 16ms));
    tap("@Buy");
    EXPECT_TRUE(closes("@StaminaShort"));
    // Two were bought at 20 each, one before the new day and one after it: 100 - 20 - 20 = 60.
    EXPECT_EQ(held(Money::gold), 60);
}

TEST_F(RefreshmentTest, WhoIsTooTiredToFightIsRefreshedFirst)
{
    find(4008, 3);
    EXPECT_FALSE(canFightPlayers(game));
    ASSERT_TRUE(player.waitFor("@ArenaEnduranceShort"));
    ASSERT_TRUE(player.waitFor("醒神露"));
    tap("@Use");
    EXPECT_TRUE(closes("@ArenaEnduranceShort"));
    EXPECT_TRUE(comes([&] { return game.player.m_energy == 10; }));
    // One of the three was used.
    EXPECT_EQ(held(4008), 2);
    EXPECT_TRUE(canFightPlayers(game));
    EXPECT_EQ(waiting, 0);
}

TEST_F(RefreshmentTest, WithoutAnOfferAPressAsksForItAgain)
{
    server.lose<getItemSaleData>();
    openEndurance(game);
    // Waits until the player has been told of the failure and no request is under way.
    ASSERT_TRUE(comes([&] { return !told.empty() && waiting == 0; }, 16ms));
    tap("@Buy");
    EXPECT_EQ(server.received<buy>(), 0);
    server.lose<getItemSaleData>(false);
    // The first press only fetches the offer, the second buys.
    tap("@Buy");
    tap("@Buy");
    EXPECT_TRUE(closes("@ArenaEnduranceShort"));
    EXPECT_EQ(game.player.m_gold, 10);
}
