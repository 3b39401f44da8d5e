#include "game/popups/ShengjiLayer.h"

#include "data/data_shangxiansheding_shangxiansheding.h"
#include "data/data_shengji_shengji.h"
#include "engine/Visitor.h"
#include "game/GameTest.h"
#include "server/game/Player.h"

namespace {

struct ShengjiLayerTest : GameTest {
    Visitor player{stage};
};

}

TEST_F(ShengjiLayerTest, ShowsWhatTheServerHasGivenAndAddsNothing)
{
    int before = 0;
    server.change(visitor, [&](Role& role) {
        role.get<Profile>().level = 3;
        before = role.get<Endurance>().now();
        learn(role, nextLevelExp(role));
        learn(role, nextLevelExp(role));
    });
    ShengjiLayer::open(game, 3, 5);
    ASSERT_TRUE(player.waitFor(std::to_string(before + 40)));
    EXPECT_TRUE(player.sees("LV 3"));
    EXPECT_TRUE(player.sees("LV 5"));
    EXPECT_TRUE(player.sees(std::to_string(before)));
    EXPECT_TRUE(player.sees("+40"));
    EXPECT_TRUE(player.sees("+20"));
    EXPECT_EQ(game.player.m_gold, 20);
    EXPECT_TRUE(game.player.m_levelUpAry.isLevelUp);
}

TEST_F(ShengjiLayerTest, EveryLevelThatAPlayerCanReachHasItsGains)
{
    const int highest = table<data_shangxiansheding_shangxiansheding>()[1].level;
    for (int level = 1; level < highest; level++)
        EXPECT_EQ(table<data_shengji_shengji>()[level].uplevel, level + 1);
}
