/*
 * Plays the favour register through a client and its server, and checks neighbour() by itself. The
 * fixture gives the role two heroes and five presents, waits for the line-up's strength and then
 * enters the register at the first hero. The tests tap and drag from there and compare what the
 * screen shows with what the server received.
 */
#include "data/Kinds.h"
#include "data/data_card_card.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/jianghu/Register.h"
#include "game/owned/FormationModel.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_hero = 101, s_other = 102, s_knot = 4902;

struct JianghuTest : PlayerTest {
    JianghuTest()
    {
        become([](Role& role) {
            role.get<Profile>().level = 60;
            for (const int hero : {s_hero, s_other})
                give(role, {ITEM_TYPE::xiake, hero});
            const auto& heroes = role.get<Heroes>().all;
            // Counts on the two heroes just given being the last entries, so that the last but one
            // is s_hero.
            role.get<Team>().places.push_back({.hero = std::prev(heroes.end(), 2)->first, .board = 2});
            role.get<Bag>().counts = {{s_knot, 5}};
        });
        game.get<FormationModel>().ask([](const Failure*) {});
        // The strength must have arrived before a test notes it for a later comparison.
        EXPECT_TRUE(comes([this] { return game.player.m_battlepoint > 0; }, 16ms));
        setState(game, GAME_STATE::STATE_JIANGHULU);
        EXPECT_TRUE(player.waitFor(name(s_hero)));
    }
    static std::string name(int hero) { return ResMgr::getCardData(hero).name; }
    void done()
    {
        EXPECT_TRUE(comes([this] { return waiting == 0; }, 16ms));
    }
    std::string favour() { return player.find("/120")->readable(); }
    void present() { tapNamed("iconSprite"); }
};

}

TEST(Jianghu, HeroesStandInARowThatEndsAtAnEmptyGroup)
{
    // Stepping on from 102 leads to the empty second group and gives 0, although 203 stands in the
    // third.
    const FavourGroups groups{{{{s_hero}, {s_other}}, {}, {{203}}}};
    EXPECT_EQ(neighbour(groups, s_hero, 1), s_other);
    EXPECT_EQ(neighbour(groups, s_other, -1), s_hero);
    EXPECT_EQ(neighbour(groups, s_hero, -1), 0);
    EXPECT_EQ(neighbour(groups, s_other, 1), 0);
}

TEST_F(JianghuTest, PresentsRaiseFavourAndTheStrengthOfTheLineUp)
{
    const int power = game.player.m_battlepoint;
    for (int i = 0; i < 3; i++)
        present();
    EXPECT_TRUE(comes([&] { return game.player.m_battlepoint > power; }, 16ms));
    EXPECT_EQ(game.player.m_maxEnergy, Endurance::most + 2);
}

TEST_F(JianghuTest, PresentsWhoseAnswerWasLostAreGone)
{
    server.lose<jianghu::send>();
    tap("@SendAll");
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("@NoGifts"));
    EXPECT_EQ(waiting, 0);
    tap("@SendAll");
    EXPECT_TRUE(player.waitFor("没有可以送出的礼品"));
    // The second tap is answered by a tip alone, so the count of requests stays at one.
    EXPECT_EQ(server.received<jianghu::send>(), 1);
}

TEST_F(JianghuTest, TheNextHeroIsAStrangerStill)
{
    present();
    // The present must be settled before the drag changes the hero.
    done();
    player.drag({500, 700}, {-400, 0});
    EXPECT_TRUE(player.waitFor(name(s_other)));
    EXPECT_EQ(favour(), "0/120");
    tap("@FavourHeroes");
    EXPECT_TRUE(player.waitFor("@FavourSum"));
    tap(name(s_hero));
    EXPECT_TRUE(player.waitFor("@SendAll"));
    EXPECT_TRUE(player.sees(name(s_hero)));
    EXPECT_NE(favour(), "0/120");
}

TEST_F(JianghuTest, AHeroWhomThisClientDoesNotKnowIsLeftOutAndALevelBeyondTheTableIsTheLast)
{
    // The register is left and entered again so that it opens with the answer set here.
    setState(game, GAME_STATE::STATE_MAIN_MENU);
    server.answer<jianghu::list>(
        {.heroes = {{77777777, 3}, {s_hero, Message::most<int>}}, .first = 77777777});
    setState(game, GAME_STATE::STATE_JIANGHULU);
    ASSERT_TRUE(player.waitFor("@FavourHeroes"));
    tap("@FavourHeroes");
    ASSERT_TRUE(player.waitFor(name(s_hero)));
    tap(name(s_hero));
    EXPECT_TRUE(player.waitFor("49"));
}
