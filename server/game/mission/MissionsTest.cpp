/*
 * Drives a role on a test server: deeds are counted straight into the role with server->change,
 * then messages ask what the missions, the chests and the reward centre make of them. Time is
 * moved by Clock::pass, so the turn of a day can be tested within one run. The mission() helper
 * asks for the list anew, so a test can compare a mission before and after a deed. The last test
 * needs no server: it reads the sources and checks that the game counts each deed it names.
 */
#include "network/messages/chat.h"
#include "network/messages/gift.h"
#include "network/messages/mission.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/union/Members.h"
#include "tests/Sources.h"

#include <regex>

using namespace std::chrono_literals;
using namespace dialyTask;

namespace {

// The role starts at level 12 with one login counted. The road test builds on that level: it lies
// past the missions of levels 5 and 10 and short of that of level 15.
struct MissionsTest : ServerTest {
    MissionsTest()
    {
        player = server->enter("摆渡人", [](Role& role) {
            role.get<Profile>().level = 12;
            count(role, Deed::Login);
        });
    }
    // Gives status 0 for a mission that isn't on the list, which the tests read as hidden from
    // this role.
    MissionRecord mission(int id)
    {
        for (const MissionRecord& record : ask(getTaskList()).missions)
            if (record.id == id)
                return record;
        return {.status = 0};
    }
};

constexpr int s_fights = 2;  // The mission of twenty fights.
constexpr int s_level5 = 101, s_level10 = 102, s_level15 = 103;

}

TEST_F(MissionsTest, AMissionOfTheDayEndsAndPaysByItself)
{
    // One fight short of the twenty, so the mission still runs and the first chest stays shut.
    server->change(player, [](Role& role) { count(role, Deed::CampaignFight, 19); });
    const MissionList before = ask(getTaskList());
    EXPECT_EQ(mission(s_fights).done, 19);
    EXPECT_EQ(mission(s_fights).status, MissionRecord::Running);
    EXPECT_EQ(refusal(getGift{1}), Error::Outdated);

    // The twentieth fight ends the mission inside this change. No message claims it, yet the
    // silver is there at the next question.
    server->change(player, [](Role& role) { count(role, Deed::CampaignFight); });
    EXPECT_EQ(ask(getBaseInfo()).player.silver, before.money->silver + 20);
    const MissionList after = ask(getTaskList());
    EXPECT_EQ(mission(s_fights).status, MissionRecord::Taken);
    EXPECT_EQ(after.day.points, before.day.points + 20);
    EXPECT_EQ(after.money->silver, before.money->silver + 20);

    EXPECT_EQ(ask(getGift{1}).money->silver, after.money->silver + 5000);
    // Chest 1 has just been taken and chest 2 isn't earned, so both are outdated. 0 and 6 leave no
    // remainder by 6 and are expected to be bad messages, as numbers that name no chest.
    for (const int chest : {1, 2, 0, 6})
        EXPECT_EQ(refusal(getGift{chest}), chest % 6 ? int(Error::Outdated) : Error::BadMessage) << chest;

    // A new day starts the count at 0 and forgets the opened chests. The reward centre stays
    // empty, because the one chest that was earned had been taken.
    Clock::pass(24h);
    EXPECT_EQ(mission(s_fights).done, 0);
    EXPECT_TRUE(ask(getTaskList()).day.chests.empty());
    EXPECT_TRUE(ask(rewardCenter::getInfo()).records.empty());
}

TEST_F(MissionsTest, ChestsThatNobodyOpensWaitInTheRewardCentre)
{
    server->change(player, [](Role& role) {
        for (const Deed deed : {Deed::CampaignFight, Deed::ArenaFight, Deed::Snatch, Deed::Strengthen,
                 Deed::TowerWin, Deed::Escort, Deed::Recruit})
            count(role, deed, 20);
    });
    EXPECT_EQ(ask(getTaskList()).day.points, 90);
    // Taking the first chest leaves it out of the sum that waits below.
    ask(getGift{1});
    Clock::pass(48h);
    const auto waiting = ask(rewardCenter::getInfo()).records;
    ASSERT_EQ(waiting.size(), 1u);
    // What the unopened chests hold arrives as one record with the amounts added up, 25,000 in
    // all, and it isn't doubled by the second day that passes.
    EXPECT_EQ(waiting[0].rewards.at(0).num, 10'000 + 15'000);
}

TEST_F(MissionsTest, TheLineOfTheDayIsForAllTheWorld)
{
    constexpr int s_line = 16;
    server->change(player, [](Role& role) {
        role.get<Profile>().level = 40;
        join(role, guilds(role.world).begin()->second);
    });
    // A line to the guild leaves the mission running; the same words to the world end it. He joins
    // a guild first so that he has one to talk to.
    ask(chat::sendMsg{.type = std::string(chat::guild), .msg = "有人在吗"});
    EXPECT_EQ(mission(s_line).status, MissionRecord::Running);
    ask(chat::sendMsg{.type = std::string(chat::world), .msg = "有人在吗"});
    EXPECT_EQ(mission(s_line).status, MissionRecord::Taken);
}

TEST_F(MissionsTest, NobodyIsSentWhereHeCantEnter)
{
    constexpr int s_elites = 3, s_dungeons = 8;
    // At level 12 the mission is left out of the list altogether; at 25 it is running.
    EXPECT_EQ(mission(s_elites).status, 0);
    server->change(player, [](Role& role) { role.get<Profile>().level = 25; });
    EXPECT_EQ(mission(s_elites).status, MissionRecord::Running);
    EXPECT_EQ(mission(s_dungeons).status, MissionRecord::Running);
    // This setting hides the dungeons but not the elites, so the two missions must depend on
    // different conditions.
    server->change([](ServerSettings& settings) { settings.open["appstore"] = 0; });
    EXPECT_EQ(mission(s_elites).status, MissionRecord::Running);
    EXPECT_EQ(mission(s_dungeons).status, 0) << "a store's examiner sees none";
}

TEST_F(MissionsTest, AFollowerThatIsFulfilledAlreadyCanBeTakenAtOnce)
{
    EXPECT_GT(ask(getBaseInfo()).dots.growthRoad, 0);
    // Level 12 fulfils this mission already, but it stays off the list until the one before it is
    // claimed.
    EXPECT_EQ(mission(s_level10).status, 0);
    // Claiming 101 brings 102, which is reached at once since 12 is at least 10. Claiming 102
    // brings 103, which runs since 12 is below 15. A second claim of either is outdated.
    for (const auto& [id, status] :
        {std::pair(s_level5, MissionRecord::Reached), {s_level10, MissionRecord::Running}}) {
        const MissionGift gift = ask(getTaskGift{id});
        ASSERT_EQ(gift.followers.size(), 1u);
        EXPECT_EQ(gift.followers[0].id, id + 1);
        EXPECT_EQ(gift.followers[0].status, status);
        EXPECT_EQ(refusal(getTaskGift{id}), Error::Outdated);
    }
    EXPECT_EQ(refusal(getTaskGift{s_level15}), Error::Outdated);
    EXPECT_EQ(mission(s_level15).done, 12);
    // A mission of the day pays by itself and can't be claimed like one of the road.
    EXPECT_EQ(refusal(getTaskGift{s_fights}), Error::Outdated);
}

TEST_F(MissionsTest, AChestWaitsUntilThereIsRoom)
{
    server->change(player, [](Role& role) {
        count(role, Deed::CampaignFight, 20);
        fill(role, BAG_TYPE::daoju);
    });
    // A full bag is told in the reply and not as a refusal. The chest stays untaken, or the same
    // request couldn't succeed after the bag is extended.
    EXPECT_EQ(ask(getGift{1}).fullBags.at(0).type, BAG_TYPE::daoju);
    server->change(player, [](Role& role) {
        role.get<Purse>().gold = 1000;
        extend(role, BAG_TYPE::daoju);
    });
    EXPECT_TRUE(ask(getGift{1}).fullBags.empty());
}

// A mission whose deed nobody counts can't be fulfilled.
TEST(DeedsTest, EachIsCounted)
{
    // The first pattern needs an enumerator on a line of its own, indented by four spaces, with a
    // number and a comma. The second needs count( and the deed on the same line, and takes the
    // last deed when a line names several.
    static const std::regex s_name("^    ([A-Z][A-Za-z]+) = [0-9]+,"),
        s_count("\\bcount\\(.*Deed::([A-Za-z]+)");
    std::set<std::string> deeds, counted;
    eachLine("server/game", [&](const std::string& file, const std::string& line) {
        std::smatch found;
        // Tests are left out, since a deed counted only by a test would still never be counted in
        // play.
        if (file.ends_with("game/Deeds.h") && std::regex_search(line, found, s_name))
            deeds.insert(found[1]);
        else if (!file.ends_with("Test.cpp") && std::regex_search(line, found, s_count))
            counted.insert(found[1]);
    });
    // Guards the loop below, which would pass with nothing checked if the first pattern stopped
    // matching.
    EXPECT_TRUE(deeds.contains("Login"));
    for (const std::string& deed : deeds)
        EXPECT_TRUE(counted.contains(deed)) << deed;
}
