#include "game/GameTest.h"
#include "network/messages/help.h"

#include "server/game/Player.h"

namespace {

class RequestHelperTest : public GameTest {
protected:
    void ask(const Node& owner)
    {
        game.server.send(
            getBaseInfo(), owner, [this](const PlayerInfo& info) { answers.push_back(info.player.name); },
            [this](const Failure& failure) { failures.push_back(failure); });
    }
    bool ends()
    {
        return comes([this] { return !answers.empty() || !failures.empty(); });
    }

    std::vector<std::string> answers;
    std::vector<Failure> failures;
};

}

TEST_F(RequestHelperTest, WhatAReplyChangesIsAppliedEvenWhenNobodyWaitsForIt)
{
    server.change(visitor, [](Role& role) { role.get<Purse>().gold = 77; });
    Node& screen = scene().add<Node>();
    ask(screen);
    screen.remove();
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 77; }));
    EXPECT_TRUE(answers.empty());
    EXPECT_EQ(waiting, 0);
}

TEST_F(RequestHelperTest, RefusalsAreToldAsTheErrorTableSays)
{
    struct Case {
        int code;
        std::string told, left;
    };
    for (const Case& c :
        {Case{1310, "服务器忙，请重试", ""}, {100011, "@chongxindl", ""}, {100014, "@banbencw", ""},
            {101, "@HintSDKError", ""}, {10000, "", ""}, {987654, "", "没有对应的文字：987654"}}) {
        told.clear();
        failures.clear();
        server.refuse<login::list>(c.code);
        game.server.send(
            login::list(), scene(), [](const auto&) { FAIL(); },
            [this](const Failure& failure) { failures.push_back(failure); });
        ASSERT_TRUE(ends());
        EXPECT_EQ(told, c.told.empty() ? std::vector<std::string>() : std::vector{c.told});
        EXPECT_EQ(failures[0].text, c.left);
        EXPECT_EQ(failures[0].code, c.code);
    }
}
