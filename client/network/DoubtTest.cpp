/*
 * Drives Doubt without a network or a clock. Questions and pauses are only recorded by the
 * fixture, and a test ends them by hand in the order it wants, so every try and pause can be
 * followed step by step. The expected texts list the questions in the order they were sent, and
 * asks() empties that record. Pauses stay in their list after they have run, so its size counts
 * all that were begun.
 */
#include "network/Doubt.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {

class DoubtTest : public testing::Test {
protected:
    // Each question that is asked waits here for its end.
    Doubt::Question question(const std::string& name)
    {
        return {name, [this, name](std::chrono::seconds wait, std::function<void(Doubt::End)> ended) {
                    asked += name + " ";
                    patience = int(wait.count());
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
    void end(const std::string& names, Doubt::End end)
    {
        std::istringstream all(names);
        for (std::string name; all >> name;) {
            // Doubt must hear the news before the end, as ended() looks at what is still in doubt
            // when the last question of a try comes back.
            if (end == Doubt::End::Told)
                doubt.told(name, doubt.turn());
            // The entry is taken out before it is called, since its end may send a question of the
            // same name. The name must be under way, or there is nothing to call.
            underWay.extract(name).mapped()(end);
        }
    }
    void answer(const std::string& names) { end(names, Doubt::End::Told); }
    void lose(const std::string& names) { end(names, Doubt::End::Silent); }
    std::string asks() { return std::exchange(asked, {}); }
    int passPause()  // The latest that was begun, in seconds.
    {
        // A copy is needed: the call may begin another pause, and the growing vector would leave a
        // reference dangling.
        const auto [seconds, ask] = pauses.back();
        ask();
        return int(seconds.count());
    }

    std::string asked;
    int patience = 0;
    std::multimap<std::string, std::function<void(Doubt::End)>> underWay;
    std::vector<std::pair<std::chrono::seconds, std::function<void()>>> pauses;
    Doubt doubt{question("numbers"), [this](std::chrono::seconds wait, std::function<void()> ask) {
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
    // Two actions touch the bag, so the first end() leaves the count at 1 and the question goes on
    // waiting.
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
    // Gold was told in turn 2 and this answer was asked for in turn 1, so its gold is dropped.
    // Nothing had told of silver yet, so that stays.
    const PlayerNumbers news = doubt.news({.silver = 3, .gold = 9}, early);
    EXPECT_EQ(news.silver, 3);
    EXPECT_FALSE(news.gold);
}

TEST_F(DoubtTest, OfTwoAnswersTheLaterAskedHolds)
{
    const int64_t early = doubt.turn(), late = doubt.turn();
    doubt.told("heroes", late);
    EXPECT_FALSE(doubt.believes("heroes", early));
    EXPECT_TRUE(doubt.believes("bag", early));
    EXPECT_TRUE(doubt.believes("heroes", doubt.turn()));
}

TEST_F(DoubtTest, WhatIsInDoubtIsAskedAgainUntilItIsAnswered)
{
    std::vector<bool> sure;
    doubt.add(questions({"bag", "heroes"}));
    doubt.makeSure([&](bool isSure) { sure.push_back(isSure); });
    // The lists come in the order of their names, because they are kept in a map; the numbers are
    // added last.
    EXPECT_EQ(asks(), "bag heroes numbers ");
    EXPECT_EQ(patience, 5);  // He has just waited for the action.
    lose("bag heroes");
    EXPECT_TRUE(sure.empty());
    lose("numbers");
    EXPECT_EQ(sure, std::vector{false});

    // The first try was pressed for and leaves m_ownTries at 0, hence 1 second. Each failure of
    // its own then adds one, giving 2, 4, 15 and 15.
    for (const int pause : {1, 2, 4, 15, 15}) {
        EXPECT_EQ(passPause(), pause);
        EXPECT_EQ(asks(), "bag heroes numbers ");
        EXPECT_EQ(patience, 20);
        lose("bag heroes numbers");
    }
    passPause();
    answer("bag numbers");
    lose("heroes");
    EXPECT_EQ(passPause(), 1);  // The line is good again.
    // Two tries are in the record: the one that lost only the heroes, and the one after it, which
    // leaves out the answered bag.
    EXPECT_EQ(std::exchange(asked, {}), "bag heroes numbers heroes numbers ");
    answer("heroes numbers");
    EXPECT_FALSE(doubt.any());
    // One pause followed the first try, five came from the loop and one from the loss of the
    // heroes. The last try leaves no doubt and begins none.
    EXPECT_EQ(pauses.size(), 7u);

    doubt.add(questions({"bag"}));
    doubt.makeSure();
    lose("bag numbers");
    EXPECT_EQ(passPause(), 1);  // Another loss begins anew.
}

TEST_F(DoubtTest, PressesMakeNoPauseLonger)
{
    doubt.add(questions({"bag"}));
    for (int press = 0; press < 4; press++) {
        doubt.makeSure();
        lose("bag numbers");
    }
    // Four failed presses leave m_ownTries at 0. Only the try that this pause starts counts, which
    // makes the next pause 2 seconds.
    EXPECT_EQ(passPause(), 1);
    lose("bag numbers");
    EXPECT_EQ(passPause(), 2);
}

TEST_F(DoubtTest, AListThatNeverAnswersHoldsUpNothingForGood)
{
    const auto fail = [this](Doubt::End end) {
        this->end("pets", end);
        answer("numbers");
        return passPause();
    };
    doubt.add(questions({"pets"}));
    doubt.makeSure();
    for (int times = 0; times < 4; times++)
        EXPECT_EQ(fail(Doubt::End::PutOff), 1);  // The server is busy, which passes.
    EXPECT_EQ(fail(Doubt::End::Silent), 1);
    // The numbers are silent too, so this silence isn't counted against the pets. They stand at 1
    // before and after it.
    lose("pets numbers");  // It's the line.
    passPause();
    EXPECT_EQ(fail(Doubt::End::Silent), 1);
    EXPECT_TRUE(doubt.any());
    // This is the third silence that counts. The pets no longer hold anything up, so the only
    // pause begun is the seldom one.
    EXPECT_EQ(fail(Doubt::End::Silent), 15);
    EXPECT_FALSE(doubt.any());

    asks();
    lose("pets");
    EXPECT_EQ(passPause(), 15);
    EXPECT_EQ(asks(), "pets ");
    answer("pets");
    // Eight pauses came from the tries above, the last of them 15 seconds, and one from the lost
    // seldom question. An answer begins no other.
    EXPECT_EQ(pauses.size(), 9u);
}

TEST_F(DoubtTest, AListThatIsBusyForGoodHoldsUpNothingAfterTenTries)
{
    doubt.add(questions({"pets"}));
    doubt.makeSure();
    for (int times = 1; times <= 10; times++) {
        EXPECT_TRUE(doubt.any());
        end("pets", Doubt::End::PutOff);
        answer("numbers");
        // Nine delays still hold up, and the tenth doesn't, so the pause changes from 1 to 15
        // seconds there.
        EXPECT_EQ(passPause(), times < 10 ? 1 : 15);
    }
    EXPECT_FALSE(doubt.any());
    asks();
    end("pets", Doubt::End::PutOff);
    EXPECT_EQ(passPause(), 15);
    EXPECT_EQ(asks(), "pets ");
}

TEST_F(DoubtTest, WhileAllTheServerIsBusyNoPressEndsTheDoubt)
{
    doubt.add(questions({"bag"}));
    // Twelve presses go past the limit of ten delays, but none is counted while the numbers are
    // put off as well.
    for (int press = 0; press < 12; press++) {
        doubt.makeSure();
        end("bag numbers", Doubt::End::PutOff);
    }
    EXPECT_TRUE(doubt.any()) << "he would pay twice";
}

TEST_F(DoubtTest, ASilentListIsAskedForAlsoWhenAScreenHasHeardTheOthers)
{
    doubt.add(questions({"bag", "pets"}));
    doubt.makeSure();
    for (int times = 0; times < 3; times++) {
        if (times > 0)
            passPause();
        end("bag", Doubt::End::PutOff);
        lose("pets");
        answer("numbers");
    }
    // The bag is told outside any try. Only the pets are left, and they hold nothing up, so the
    // short pauses ask nothing when they run.
    doubt.told("bag", doubt.turn());
    asks();
    // The list is emptied first, so that a pause begun by one of these calls couldn't disturb the
    // loop.
    for (const auto& [seconds, ask] : std::exchange(pauses, {}))
        ask();
    EXPECT_EQ(asks(), "pets ");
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
    // The second press adds only the heroes to the running try, as the bag and the numbers are
    // under way.
    EXPECT_EQ(asks(), "bag numbers heroes ");
    answer("bag numbers");
    lose("heroes");
    EXPECT_EQ(sure, (std::vector{false, false}));

    press();  // He doesn't wait for the pause to end, which then asks nothing.
    EXPECT_EQ(asks(), "heroes numbers ");
    passPause();
    answer("heroes numbers");
    // This runs the same pause a second time. Its number is still the latest, but nothing is in
    // doubt any more.
    passPause();
    EXPECT_EQ(asks(), "");
    EXPECT_EQ(sure, (std::vector{false, false, true}));
    press();
    // With nothing in doubt or under way, makeSure() calls back at once.
    EXPECT_EQ(sure.size(), 4u);
}
