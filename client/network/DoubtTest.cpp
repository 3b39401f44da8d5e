#include "network/Doubt.h"

#include <gtest/gtest.h>

namespace {

class DoubtTest : public testing::Test {
protected:
    // Each question that is asked waits here for its end.
    Doubt::Question question(const std::string& name)
    {
        return {name, [this, name](std::function<void()> ended) {
                    asked += name + " ";
                    underWay.emplace(name, std::move(ended));
                }};
    }
    Doubt::Questions questions(std::initializer_list<std::string> names)
    {
        Doubt::Questions all;
        for (const std::string& name : names)
            all.push_back(question(name));
        return all;
    }
    void answer(const std::string& name, bool isHeard = true)
    {
        if (isHeard)
            doubt.told(name);
        underWay.extract(name).mapped()();
    }
    void lose(const std::string& name) { answer(name, false); }
    std::string asks() { return std::exchange(asked, {}); }
    int passPause()  // The latest that was begun, in seconds.
    {
        const auto [seconds, ask] = pauses.back();
        ask();
        return int(seconds.count());
    }

    std::string asked;
    std::multimap<std::string, std::function<void()>> underWay;
    std::vector<std::pair<std::chrono::seconds, std::function<void()>>> pauses;
    Doubt doubt{[this](std::chrono::seconds wait, std::function<void()> ask) {
        pauses.emplace_back(wait, std::move(ask));
    }};
};

}

TEST_F(DoubtTest, OnlyWhatWasAskedAfterAnActionIsBelieved)
{
    const Doubt::Questions bag = questions({"bag"});
    int onceMore = 0;
    const auto askOnceMore = [&](const std::string& name) { doubt.askOnceMore(name, [&] { onceMore++; }); };
    const int64_t before = doubt.turn();
    EXPECT_TRUE(doubt.believes("bag", before));

    doubt.begin(bag);
    doubt.begin(bag);
    EXPECT_FALSE(doubt.believes("bag", doubt.turn()));
    EXPECT_TRUE(doubt.believes("heroes", doubt.turn()));
    askOnceMore("bag");
    doubt.end(bag, false);
    EXPECT_EQ(onceMore, 0);  // The other one may change it still.
    doubt.end(bag, false);
    EXPECT_EQ(onceMore, 1);
    EXPECT_TRUE(doubt.believes("bag", before));  // Refused actions have changed nothing.

    doubt.begin(bag);
    doubt.end(bag, true);
    EXPECT_FALSE(doubt.believes("bag", before));
    EXPECT_TRUE(doubt.believes("bag", doubt.turn()));
    askOnceMore("bag");
    EXPECT_EQ(onceMore, 2);
}

TEST_F(DoubtTest, ALateAnswerLeavesTheNumbersThatALaterQuestionHasTold)
{
    const int64_t early = doubt.turn(), late = doubt.turn();
    EXPECT_EQ(doubt.news({.gold = 7}, late).gold, 7);
    const PlayerNumbers news = doubt.news({.silver = 3, .gold = 9}, early);
    EXPECT_EQ(news.silver, 3);
    EXPECT_FALSE(news.gold);
}

TEST_F(DoubtTest, WhatIsInDoubtIsAskedAgainUntilItIsAnswered)
{
    std::vector<bool> sure;
    doubt.add(questions({"bag", "heroes"}));
    doubt.makeSure([&](bool isSure) { sure.push_back(isSure); });
    EXPECT_EQ(asks(), "bag heroes ");
    answer("bag");
    EXPECT_TRUE(sure.empty());
    lose("heroes");
    EXPECT_EQ(sure, std::vector{false});

    for (const int pause : {1, 2, 4, 15, 15}) {
        EXPECT_EQ(passPause(), pause);
        EXPECT_EQ(asks(), "heroes ");
        lose("heroes");
    }
    passPause();
    answer("heroes");
    EXPECT_FALSE(doubt.any());
    EXPECT_EQ(pauses.size(), 6u);

    doubt.add(questions({"bag"}));
    doubt.makeSure();
    lose("bag");
    EXPECT_EQ(passPause(), 1);  // Another loss begins anew.
}

TEST_F(DoubtTest, WhoeverComesMeanwhileWaitsForTheSameAnswers)
{
    std::vector<bool> sure;
    const auto press = [&] { doubt.makeSure([&](bool isSure) { sure.push_back(isSure); }); };
    doubt.add(questions({"bag"}));
    doubt.makeSure();
    press();
    doubt.add(questions({"bag", "heroes"}));  // Another loss: the bag is under way.
    press();
    EXPECT_EQ(asks(), "bag heroes ");
    answer("bag");
    lose("heroes");
    EXPECT_EQ(sure, (std::vector{false, false}));

    press();  // He doesn't wait for the pause to end, which then asks nothing.
    EXPECT_EQ(asks(), "heroes ");
    passPause();
    answer("heroes");
    passPause();
    EXPECT_EQ(asks(), "");
    EXPECT_EQ(sure, (std::vector{false, false, true}));
    press();
    EXPECT_EQ(sure.size(), 4u);
}
