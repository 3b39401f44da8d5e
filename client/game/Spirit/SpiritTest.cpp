/*
 * Drives the orb screens as a player would and checks them against a test server. The fixture's
 * constructor prepares a role with one worn orb and a fixed sum of silver, and each case then
 * alters the role on the server before its screen opens. Taps go through named buttons, and the
 * outcome is read from the client's SpiritModel, from the role on the server, or from both. The
 * numbers of orbs therefore include the worn one.
 */
#include "game/Spirit/Spirit.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/owned/FormationModel.h"
#include "game/owned/SpiritModel.h"
#include "network/messages/yuan.h"
#include "rules/OrbRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "server/game/yuan/TrueQi.h"

namespace {

constexpr int s_blood = 6404, s_white = 6004, s_green = 6104;
constexpr int64_t s_silver = 500'000;

struct SpiritTest : PlayerTest {
    SpiritTest()
    {
        become([this](Role& role) {
            role.get<Profile>().level = 60;
            role.get<Purse>().silver = s_silver;
            worn = add<Orbs>(role, {.item = s_blood, .level = 3});
            role.get<Team>().at(1).worn[Team::FirstOrb] = worn;
        });
    }
    void give(int kind, int count)
    {
        server.change(visitor, [=](Role& role) { ::give(role, {ITEM_TYPE::zhenqi, kind, count}); });
    }
    void open()
    {
        setState(game, GAME_STATE::STATE_JINGYUAN);
        ASSERT_TRUE(player.waitFor("@SpiritTen"));
        player.pass(700ms);
    }
    // Counts on the server, so that a comparison with the client's model can show the two drifting
    // apart.
    size_t held()
    {
        size_t held = 0;
        server.change(visitor, [&](Role& role) { held = role.get<Orbs>().all.size(); });
        return held;
    }

    ObjectId worn = 0;
};

}

TEST_F(SpiritTest, OrbsFloatOnTheLakeUntilTheBagIsFullAndThatIsSaidBeforeItIsPaid)
{
    // With the worn one that makes 48, so ten more fit and give 58, and the next ten would need 68
    // of 60 places.
    give(s_white, 47);
    open();
    tapNamed("start10Btn");
    EXPECT_TRUE(player.waitFor("@SpiritGot"));
    EXPECT_EQ(game.get<SpiritModel>().all().size(), 58u);
    EXPECT_NEAR(game.player.m_silver, s_silver - 120'000, 100);  // Missions of the day pay a little.
    tapNamed("start10Btn");
    EXPECT_TRUE(player.waitFor("请先腾出十个真气格位"));
    // Two single ones fill places 59 and 60; the third finds no room.
    tapNamed("startOneBtn");
    tapNamed("startOneBtn");
    tapNamed("startOneBtn");
    EXPECT_TRUE(player.waitFor("@zhenqislzd"));
    // After it came one ten and two singles. The second ten and the third single were refused
    // before a message left.
    EXPECT_EQ(server.received<spirit::start>(), 4);  // The first asked how things stand.
    EXPECT_EQ(held(), 60u);
}

TEST_F(SpiritTest, AConversionWhoseAnswerWasLostIsSeenAllTheSame)
{
    server.change(visitor, [](Role& role) {
        role.get<TrueQi>().master = 5;
        role.get<TrueQi>().convertExp = 900;
    });
    open();
    // Set before the tap: the server still does the work, and the client has to find out without
    // the answer.
    server.lose<spirit::converts>();
    tapNamed("convertsBtn");
    tapNamed("chooseStarBtn_1");
    tapNamed("start10Btn");
    EXPECT_TRUE(comes([this] { return game.player.m_silver < s_silver - 119'000 && waiting == 0; }, 16ms));
    EXPECT_GT(held(), 1u);  // The last master's is worth keeping.
    EXPECT_EQ(game.get<SpiritModel>().all().size(), held());
    const int exp = look([](Role& role) { return role.get<TrueQi>().convertExp; });
    // From 900, the conversions must have added 100 or more.
    EXPECT_GE(exp, 1000);
    EXPECT_EQ(shown("curExpLabel"), std::to_string(exp));
    tapNamed("exptoItemBtn");
    EXPECT_TRUE(player.waitFor("@popcontentExptoItem"));
}

TEST_F(SpiritTest, ConvertedAndExchangedOrbsComeToThoseThereAre)
{
    server.change(visitor, [](Role& role) { role.get<TrueQi>().convertExp = 2100; });
    open();
    tapNamed("convertsBtn");
    tapNamed("start10Btn");
    EXPECT_TRUE(player.waitFor("请先选择要转换的真气"));
    tapNamed("chooseStarBtn_2");
    tapNamed("start10Btn");
    ASSERT_TRUE(player.waitFor("@SpiritGot"));
    const size_t kept = held();
    player.pass(3s);

    tapNamed("exptoItemBtn");
    player.pass(600ms);
    EXPECT_TRUE(player.tap("@Confirm"));
    EXPECT_TRUE(comes([&] { return game.get<SpiritModel>().all().size() == kept + 1; }, 16ms));
    // The worn orb is still known, so new ones were added to the list and didn't replace it.
    EXPECT_TRUE(game.get<SpiritModel>().find(worn));
    EXPECT_EQ(held(), kept + 1);
}

TEST_F(SpiritTest, FedByQualityAnOrbBecomesWhatWasPromised)
{
    give(s_white, 12);
    give(s_green, 2);
    load<SpiritModel, FormationModel>(game, *Stage::get().scene(), [this] { openSpiritUpgrade(game, worn); });
    ASSERT_TRUE(player.waitFor("@SpiritFeeding"));
    // Nothing is chosen yet, so this only brings the tip.
    tapNamed("confirmBtn");
    EXPECT_TRUE(player.waitFor("@xuanzezq"));
    tapNamed("quickBtn");
    tapNamed("chooseStarBtn_1");
    player.pass(300ms);
    EXPECT_TRUE(player.tap("@Confirm"));
    player.pass(300ms);

    const Experience promised
        = OrbRules::fed(s_blood, {.level = 3}, 12 * OrbRules::foodExp(s_white, {.level = 0}));
    EXPECT_EQ(promised.level, 3);  // 600 of 1020: the bar says it.
    EXPECT_TRUE(player.sees(std::to_string(promised.exp)));
    tapNamed("confirmBtn");
    // There were fifteen with the worn one: the twelve white are eaten, and the two green and the
    // grown orb stay.
    EXPECT_TRUE(comes([this] { return game.get<SpiritModel>().all().size() == 3 && waiting == 0; }, 16ms));
    const SpiritRecord& grown = *game.get<SpiritModel>().find(worn);
    EXPECT_EQ(std::pair(grown.level, int64_t(grown.curExp)), std::pair(promised.level, promised.exp));

    tapNamed("backBtn");
    player.pass(300ms);
    EXPECT_FALSE(player.sees("@SpiritFeeding"));
}
