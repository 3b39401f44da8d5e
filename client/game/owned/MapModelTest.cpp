/*
 * Checks that MapModel, told only of wins and defeats, ends up where the server does. The tests
 * set the role on the server, load a field with ask(), report fights to the model, and compare the
 * outcome. The first compares the whole state with a fresh reply; the others follow single rules
 * for new worlds, daily tries and defeats. The field must be loaded first, because won() leaves
 * unknown fields alone.
 */
#include "game/owned/MapModel.h"

#include "data/data_battle_battle.h"
#include "game/GameModel.h"
#include "game/GameTest.h"
#include "server/game/Player.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

namespace {

struct MapModelTest : GameTest {
    void ask(std::optional<int> world, int field)
    {
        int waiting = 2;
        // Failures don't count down, so a lost answer ends in the ASSERT below and not in a wrong
        // comparison later.
        game.server.poll(
            getLevelList{world}, game, [&](const WorldReply&) { waiting--; }, [](const Failure&) {});
        game.server.poll(
            getSubLevelList{field}, game, [&](const FieldReply&) { waiting--; }, [](const Failure&) {});
        ASSERT_TRUE(comes([&] { return waiting == 0; }));
    }
    std::string all(int field) const
    {
        // Puts progress, stars, boxes and the whole field into one text, so a difference in any of
        // them fails the test. Both field and world must have been loaded, as the pointers are
        // used unchecked.
        FieldReply told = *map.field(field);
        return std::to_string(map.bigMap) + " " + std::to_string(map.subMap) + " " + std::to_string(map.level)
            + " " + std::to_string(map.stars(field / 100)->at(field)) + " "
            + std::to_string(map.hasBox(field)) + Message::write(told).write();
    }

    MapModel& map = game.get<MapModel>();
};

}

// Map and field show what a fight changed before the server is asked again: both must come to the same.
TEST_F(MapModelTest, AWonStageChangesTheSameOnBothEnds)
{
    struct Win {
        int stage, grade, times = 1;
    };
    server.change(visitor, [](Role& role) { role.get<Profile>().level = 90; });
    ask({}, 1101);
    // Covers a first win, ten at once, and a better grade on a stage already won. The stars come
    // to 1 + 1 + 1 + 2 + 2 + 2 = 9, which opens one box.
    for (const Win& win : {Win{110101, 1}, {110101, 1, 10}, {110102, 1}, {110103, 1}, {110104, 1},
             {110104, 2}, {110105, 1}, {110105, 2}, {110106, 1}, {110106, 2}}) {
        server.change(visitor,
            [&](Role& role) { ::won(role, openStage(role, win.stage, win.grade), win.grade, win.times); });
        map.won(win.stage, win.grade, win.times);
        // Must be written down before ask(), whose replies overwrite what won() worked out.
        const std::string expected = all(1101);
        ask(11, 1101);
        EXPECT_EQ(all(1101), expected) << win.stage;
    }
    EXPECT_EQ(map.subMap, 1102);
    EXPECT_EQ(map.newField, 1102);
    EXPECT_TRUE(map.hasBox(11));
    EXPECT_EQ(game.player.m_JiangHuBoxNum, 1);
}

TEST_F(MapModelTest, TheLastStageOfAWorldOpensTheNextAndTheLastOfAllNothing)
{
    become([](Role& role) {
        role.get<Profile>().level = 17;
        role.get<Campaign>().furthest = 110810;
    });
    ask({}, 1108);
    // The win must undo this choice. That 11 is still shown below comes from his level, as level
    // 20 then shows.
    map.choose(11);
    server.change(visitor, [](Role& role) { ::won(role, openStage(role, 110810), 1); });
    map.won(110810, 1);
    EXPECT_EQ(map.level, 120101);
    EXPECT_EQ(map.newWorld, 12);
    EXPECT_EQ(map.shownWorld(), 11);  // He is too young for the other.
    become([](Role& role) { role.get<Profile>().level = 20; });
    EXPECT_EQ(map.shownWorld(), 12);
    // The test doesn't ask for world 12 itself: opening it made the model look ahead.
    EXPECT_TRUE(comes([&] { return map.stars(12) != nullptr; }));

    EXPECT_EQ(CampaignRules::after(160810), 0);
}

TEST_F(MapModelTest, EachDayOfTheServersBeginsWithAllTries)
{
    ask({}, 1101);
    // Nine of 99 tries are used, which leaves 90.
    map.won(110101, 1, 9);
    EXPECT_EQ(map.stage(110101).cnt, 90);
    // Moves the server's time on by one day, while the device's clock stays.
    game.get<GameModel>().deltaTime = 24 * 3600;
    EXPECT_EQ(map.stage(110101).cnt, 99);
    map.won(110101, 1);
    EXPECT_EQ(map.stage(110101).cnt, 98);
}

TEST_F(MapModelTest, WhoIsStuckGetsOnByAWinThereOrByANewStage)
{
    constexpr int s_older = 110201, s_star = 110203, s_newest = 110204;
    become([](Role& role) {
        role.get<Profile>().level = 8;
        role.get<Campaign>().furthest = s_newest;
    });
    ask({}, 1102);
    const auto lose = [this](int stage, int times) {
        for (int i = 0; i < times; i++)
            map.lost(stage);
    };
    lose(s_newest, 2);
    EXPECT_FALSE(map.isStuck());
    lose(s_newest, 1);
    EXPECT_TRUE(map.isTooWeak());
    lose(s_older, 1);
    // Neither a win on an older stage nor a new level frees him; only the win on s_newest does.
    map.won(s_older, 1);
    become([](Role& role) { role.get<Profile>().level = 9; });
    EXPECT_TRUE(map.isStuck());
    map.won(s_newest, 1);
    EXPECT_FALSE(map.isStuck());

    // By now 110205 is the furthest stage, so these defeats make him stuck but not too weak, which
    // is judged by the furthest one.
    lose(s_star, 3);  // For more stars. There he may give up.
    EXPECT_TRUE(map.isStuck());
    EXPECT_FALSE(map.isTooWeak());
    map.won(map.level, 1);
    EXPECT_FALSE(map.isStuck());
}

TEST_F(MapModelTest, WhoLosesWhereHeGrowsDoesSoFurtherBackUntilHeIsStronger)
{
    constexpr int s_newest = 110306;
    become([](Role& role) {
        role.get<Profile>().level = 10;
        role.get<Campaign>().furthest = s_newest;
    });
    ask({}, 1103);
    for (int i = 0; i < 3; i++)
        map.lost(s_newest);
    EXPECT_EQ(map.stageToGrowIn(), 110305);
    struct Fight {
        int stage;
        bool isWon;
        int growsIn;
    };
    // Only a defeat on the stage he was sent to moves him back: from 110305 to 110304, and at the
    // end to 110303. Wins, and defeats elsewhere, leave it as it is.
    for (const Fight& fight : {Fight{110302, false, 110305},  // For another star.
             {110305, false, 110304}, {110304, true, 110304}, {110305, false, 110304},
             {s_newest, false, 110304}, {110304, false, 110303}}) {
        fight.isWon ? map.won(fight.stage, 1) : map.lost(fight.stage);
        EXPECT_EQ(map.stageToGrowIn(), fight.growsIn) << fight.stage;
    }
    // A higher class makes him stronger than when he lost, so he is no longer held back. The next
    // defeat starts again just before the furthest stage, not at 110303.
    become([](Role& role) { leader(role).cls = 1; });
    EXPECT_EQ(map.stageToGrowIn(), 0);
    map.lost(s_newest);
    EXPECT_EQ(map.stageToGrowIn(), 110305);
}
