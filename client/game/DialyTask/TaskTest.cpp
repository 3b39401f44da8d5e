/*
 * Checks the daily missions, from the sorting of their rows up to taps on the opened layer,
 * against a server that the tests can prepare, make refuse or make lose a message. The fixture
 * sets the role to level 11, open() puts the layer up and waits until the score is seen, and
 * done() waits until waiting is back at 0. Deeds are counted on the server before the layer is
 * opened.
 */
#include "game/DialyTask/DialyTask.h"
#include "game/DialyTask/TaskModel.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildSample.h"
#include "game/PlayerTest.h"
#include "game/popups/RewardLayerMgr.h"
#include "network/messages/actbattle.h"
#include "network/messages/shenmi.h"
#include "server/game/Deeds.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/arena/Ladder.h"
#include "server/game/chat/Talk.h"

using namespace dialyTask;

namespace {

struct TaskTest : PlayerTest {
    TaskTest()
    {
        server.change(visitor, [](Role& role) { role.get<Profile>().level = 11; });
    }
    void open()
    {
        RewardLayerMgr::createLayerByType(game, RewardLayerMgrType::dailyTask, scene());
        EXPECT_TRUE(player.waitFor("@CurrentScore"));
    }
    void done()
    {
        EXPECT_TRUE(comes([this] { return waiting == 0; }, 16ms));
    }
};

}

TEST(TaskModel, WhatCanBeTakenStandsFirstAndWhatIsDoneLast)
{
    using enum MissionRecord::Status;
    // Reached 4, finished at 7, goes before 5, finished at 8; taken 3, finished at 4, goes before
    // 2, finished at 9, against their ids. Neither 6, with status 4, nor 99'999 may appear in a
    // list.
    const std::vector<MissionRecord> records{{.id = 2, .status = Taken, .finishTime = 9},
        {.id = 1, .status = Running}, {.id = 5, .status = Reached, .finishTime = 8},
        {.id = 3, .status = Taken, .finishTime = 4}, {.id = 7, .status = Running},
        {.id = 4, .status = Reached, .finishTime = 7}, {.id = 6, .status = 4},
        {.id = 99'999, .status = Running}};
    // The same records run through both categories; on the road the taken ones, 3 and 2, are left
    // out.
    for (const auto& [category, wanted] :
        {std::pair(MissionRules::Daily, std::vector{4, 5, 1, 7, 3, 2}), {MissionRules::Road, {4, 5, 1, 7}}}) {
        MissionList list{.missions = records};
        for (MissionRecord& record : list.missions)
            record.category = category;
        std::vector<int> ids;
        for (const MissionRow& row : missionRows(list, category))
            ids.push_back(row.mission->id);
        EXPECT_EQ(ids, wanted);
    }
}

TEST_F(TaskTest, TwentyFightsBringTheScoreThatOpensAChest)
{
    server.change(visitor, [](Role& role) {
        count(role, Deed::Login);
        count(role, Deed::CampaignFight, 20);
    });
    open();
    EXPECT_EQ(game.player.m_silver, 30);  // The login and the fights have paid.
    tapNamed("box_2");
    tapNamed("okBtn");  // Sixty points are still far away.
    EXPECT_EQ(server.received<getGift>(), 0);
    tapNamed("closeBtn");

    // A refusal must be told to the player and leave the chest to be tried again.
    server.refuse<getGift>(1310);
    tapNamed("box_1");
    tapNamed("okBtn");
    EXPECT_EQ(told, std::vector<std::string>{"服务器忙，请重试"});
    server.answerReally<getGift>();
    // Although getGift is lost now, the silver must still go from 30 to 5030, so the chest's 5000
    // are counted once.
    server.lose<getGift>();
    tapNamed("box_1");
    tapNamed("okBtn");
    done();
    EXPECT_EQ(game.player.m_silver, 5030);
    // A chest that has been taken must not offer okBtn again.
    tapNamed("box_1");
    rest();
    EXPECT_FALSE(scene().find("okBtn")->seen());
}

TEST_F(TaskTest, AMissionOfTheRoadIsFollowedByTheNext)
{
    open();
    tap("@HomeGrowth");
    const int64_t gold = game.player.m_gold;
    // Measured before the first tap, since the second has to land on the same spot when the next
    // mission stands there.
    const Vec2 first = scene().find("roadList")->find("takeBtn")->screenBounds().middle();
    tapNamed("takeBtn");
    done();
    pass(15, 16ms);
    tapAtOnce(first);  // Who taps twice means one gift, and the next stands there already.
    tap("@OK");
    // Ten gold are one gift; a second one taken by the double tap would show here.
    EXPECT_EQ(game.player.m_gold, gold + 10);
    EXPECT_TRUE(player.waitFor("主角达到10级"));
    EXPECT_FALSE(player.sees("主角达到5级"));
    EXPECT_TRUE(game.player.m_isShowChengzhang);  // He is there already.
}

TEST_F(TaskTest, EachMissionOfTheDayLeadsToItsPlace)
{
    become([](Role& role) {
        train(role, 60);
        putIntoGuild(role, GUILD_JOB_TYPE::normal);
        Ladder::rankOf(role);  // Makes the others, which takes a busy machine longer than clients wait.
    });
    done();
    for (const auto& mission : table<data_missiondefine_missiondefine>()) {
        // The chat has its own test below, and a mission without navigation names no state to
        // compare with.
        if (mission.category != MissionRules::Daily || !mission.navigation
            || mission.property == int(Deed::Chat))
            continue;
        setState(game, GAME_STATE::STATE_MAIN_MENU);
        player.pass(5s);  // Until what was told before has gone.
        goToMission(game, mission);
        // Either the state from navigation is reached or @HintPause is seen; in both cases nothing
        // may be waited for any more.
        EXPECT_TRUE(comes(
            [&] {
                return waiting == 0
                    && (game.currentState == GAME_STATE(*mission.navigation) || player.sees("@HintPause"));
            },
            16ms))
            << mission.description;
    }
}

TEST_F(TaskTest, TheChatTakesThePlaceOfTheMissions)
{
    server.change(visitor, [](Role& role) {
        role.get<Profile>().level = TALK_LEVEL;
        // The deeds of the other daily missions are counted twenty times, which leaves @GoThere to
        // the chat.
        for (const auto& mission : table<data_missiondefine_missiondefine>())
            if (mission.category == MissionRules::Daily && mission.property != int(Deed::Chat))
                count(role, Deed(mission.property), 20);
        people(role);  // Makes the others, as above.
    });
    open();
    tap("@GoThere");
    EXPECT_TRUE(player.waitFor("@Send"));
    EXPECT_FALSE(player.sees("@CurrentScore"));
}

TEST_F(TaskTest, AMissionLeadsToThePageWhereItIsDone)
{
    // Places in the mission table. Whether the right page opened is judged by the message it
    // sends, which must arrive once.
    constexpr int s_dungeons = 8, s_mysteryShop = 1430;
    become([](Role& role) { train(role, 60); });
    done();
    goToMission(game, table<data_missiondefine_missiondefine>()[s_dungeons]);
    EXPECT_TRUE(comes([this] { return server.received<HuoDongFuBenList>() == 1; }));
    goToMission(game, table<data_missiondefine_missiondefine>()[s_mysteryShop]);
    EXPECT_TRUE(comes([this] { return server.received<shenmi::getData>() == 1; }));
}

TEST_F(TaskTest, WhoeverHasNoGuildIsTold)
{
    open();
    constexpr int s_donation = 13;
    goToMission(game, table<data_missiondefine_missiondefine>()[s_donation]);
    EXPECT_TRUE(player.waitFor("请先加入帮派"));
    // He stays where he was, with the missions still open.
    EXPECT_TRUE(player.sees("@CurrentScore"));
}
