/*
 * Plays the book windows against a test server and compares what the player sees, what the
 * client's models hold and what the server has stored. BookTest gives each test the same player,
 * with two worn books and notes to feed. Refused and lost answers are brought about on purpose, to
 * check that the windows find their way back to the server's state.
 */
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/PlayerTest.h"
#include "game/QiangHuaDashi/QiangHuaDashi.h"
#include "game/owned/BookModel.h"
#include "game/owned/FormationModel.h"
#include "game/skill/skill.h"
#include "network/messages/gong.h"
#include "rules/BookRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_inner = 5109, s_outer = 5101, s_notes = 5848, s_stone = 55, s_ink = 4011;

// The leading hero reads two books, and notes lie in the bag.
struct BookTest : PlayerTest {
    // The first book starts with three refinings, so that a single further one completes its
    // round. Silver and materials are plentiful, so that tests which need a shortage make it
    // themselves.
    BookTest()
    {
        become([this](Role& role) {
            role.get<Profile>().level = 60;
            role.get<Purse>().silver = 9'000'000;
            inner = add<Books>(role, {.item = s_inner, .level = 4, .refined = 3});
            outer = add<Books>(role, {.item = s_outer, .level = 5});
            role.get<Team>().at(1).worn = {{5, inner}, {6, outer}};
            give(role,
                {{ITEM_TYPE::wuxue, s_notes, 7}, {.id = s_stone, .num = 900}, {.id = s_ink, .num = 900}});
        });
    }
    // Reads the book as the server has it, which may be ahead of the client's model.
    OwnBook own()
    {
        OwnBook book;
        server.change(visitor, [&](Role& role) { book = ::own<Books>(role, inner); });
        return book;
    }

    ObjectId inner = 0, outer = 0;
};

}

TEST_F(BookTest, WhatTheFoodPromisesTheFeedingKeeps)
{
    openBookStrengthen(game, inner);
    ASSERT_TRUE(player.waitFor("@AutoAdd"));
    tap("@AutoAdd");
    // The automatic choice is expected to take five of the seven notes. The same rules that the
    // window uses then give the promised level and price.
    const int64_t food = 5 * BookRules::foodExp(s_notes, {0, 0});
    const Experience promised = BookRules::fed(s_inner, {4, 0}, food);
    ASSERT_GT(promised.level, 4);
    EXPECT_TRUE(player.sees(std::to_string(promised.level)));
    EXPECT_TRUE(player.sees(std::to_string(BookRules::silverFor(s_inner, food))));
    tapNamed("feedBtn");
    // The server's level and the end of waiting are checked together; the client's model is given
    // time of its own afterwards.
    ASSERT_TRUE(comes([&] { return own().level == promised.level && waiting == 0; }));
    EXPECT_TRUE(comes([&] { return game.get<BookModel>().find(inner)->level == promised.level; }));
    // Two of the seven notes are left, beside the two worn books.
    EXPECT_EQ(game.get<BookModel>().all().size(), 2u + 2u);
    EXPECT_EQ(game.player.m_silver, 9'000'000 - BookRules::silverFor(s_inner, food));

    // A refused feeding must tell the player once and eat nothing, so the count stays at 4.
    server.refuse<sendKongFuQiangHuaRes>(1310);
    tap("@AutoAdd");
    tapNamed("feedBtn");
    EXPECT_TRUE(comes([&] { return told.size() == 1 && waiting == 0; }));
    EXPECT_EQ(game.get<BookModel>().all().size(), 4u);
}

// The server feeds the book, but neither that answer nor the new list arrives at first. Once the
// list gets through, the eaten notes must leave the choice as well.
TEST_F(BookTest, WhatWasEatenLeavesTheBookAlsoWhenItIsToldLate)
{
    openBookStrengthen(game, inner);
    ASSERT_TRUE(player.waitFor("@AutoAdd"));
    tap("@AutoAdd");
    server.lose<sendKongFuQiangHuaRes>();
    server.lose<getKongFuList>();  // After the line-up, which tells of books as well.
    tapNamed("feedBtn");
    ASSERT_TRUE(comes([&] { return !told.empty() && waiting == 0; }, 16ms));
    server.lose<getKongFuList>(false);
    ASSERT_TRUE(comes([&] { return game.get<BookModel>().all().size() == 4; }, 16ms));
    // Nothing is chosen any more, so feed stops at its empty-choice tip.
    tapNamed("feedBtn");
    EXPECT_TRUE(player.sees("@xiaohaowx"));
}

// Goes from three refinings to four, which makes the refine level 1. The view has no change
// callback, hence no button for taking off.
TEST_F(BookTest, AFullRoundOfRefiningIsSeenWhereverTheBookIs)
{
    bool closed = false;
    openBook(game, {.id = inner}, [&] { closed = true; });
    ASSERT_TRUE(player.waitFor("@KungfuInfo"));
    EXPECT_FALSE(player.sees("@FormTakeOff"));
    tap("@FormRefine");
    ASSERT_TRUE(player.waitFor("@wuxuejl"));
    // Counts texts that are exactly "+1", the form in which the refine level is written.
    const auto refined = [this] { return std::ranges::count(player.reads(), "+1"); };
    EXPECT_EQ(refined(), 0);
    tapNamed("refineBtn");
    ASSERT_TRUE(comes([&] { return refined() == 1; }));
    EXPECT_EQ(own().refined, 4);
    tap("@Back");
    EXPECT_TRUE(closed);
    EXPECT_EQ(game.get<BookModel>().find(inner)->propsN, 4);
    // The line-up keeps a record of its own for the worn book and may learn of the refining later
    // than BookModel.
    EXPECT_TRUE(comes([&] {
        const auto* worn = game.get<FormationModel>().lineUp().item(1, 5);
        return worn && worn->propsN == 4;
    }));
}

// The server refines but its answer is lost. As soon as answers pass again, the window must show
// the new level through lookAgain, without a second refining.
TEST_F(BookTest, ARefiningWhoseAnswerWasLostShowsWhatTheBookIsNow)
{
    openBookRefine(game, inner);
    ASSERT_TRUE(player.waitFor("@wuxuejl"));
    server.lose<skill::refine>();
    player.pass(600ms);
    StageTest::tap(player.find("@FormRefine")->screenBounds().middle());  // Doesn't wait for the answer.
    ASSERT_TRUE(comes([&] { return own().refined == 4; }));
    server.lose<skill::refine>(false);
    EXPECT_TRUE(comes([&] { return std::ranges::count(player.reads(), "+1") == 1; }, 16ms));
    EXPECT_TRUE(comes([&] { return waiting == 0; }, 16ms));
}

TEST_F(BookTest, WithoutMaterialsThereIsNothingToRefine)
{
    // Emptied after the set-up, so the server no longer allows the refining: the tip appears, no
    // refine window opens, and the book's window comes back.
    server.change(visitor, [](Role& role) { role.get<Bag>().counts.clear(); });
    openBook(game, {.id = inner});
    ASSERT_TRUE(player.waitFor("@KungfuInfo"));
    tap("@FormRefine");
    EXPECT_TRUE(player.waitFor("精炼还缺"));
    EXPECT_TRUE(player.sees("@KungfuInfo"));
}

// Feeding is reached from the masters' window here. Back there, the level in the text must have
// gone from 0 to 1 without the window being opened again.
TEST_F(BookTest, AMasterSeesHisLevelRise)
{
    openMasters(game, 1);
    ASSERT_TRUE(player.waitFor(common::getLanguageString("@qianghuads1", 0)));
    tap(table<data_item_item>()[s_inner].name);
    ASSERT_TRUE(player.waitFor("@AutoAdd"));
    tap("@AutoAdd");
    tapNamed("feedBtn");
    ASSERT_TRUE(comes([&] { return own().level > 4 && waiting == 0; }));
    tapNamed("backBtn");
    EXPECT_TRUE(player.waitFor(common::getLanguageString("@qianghuads1", 1)));
    // The other tab tells its own condition, while the level that was reached stays in view.
    tap("@FormQuenchTab");
    EXPECT_TRUE(player.sees("需要四件装备都已穿戴"));
    EXPECT_TRUE(player.sees(common::getLanguageString("@qianghuads1", 1)));
}
