/*
 * Keeps the words and the answering function the box hands out, so that the test itself decides
 * when they are heard.
 */
#include "game/popups/RequestBox.h"
#include "data/Texts.h"
#include "engine/EditBox.h"
#include "game/PlayerTest.h"

namespace {

struct RequestBoxTest : PlayerTest { };

}

TEST_F(RequestBoxTest, WhatThePlayerWroteIsSentOnceItSaysSomethingAndStaysUntilItIsHeard)
{
    std::string sent;
    std::function<void()> heard;
    const auto open = [&] {
        RequestBox::open(
            *stage.scene(), [&](const std::string& words, auto told) { sent = words, heard = told; });
        // A failure here leaves only the lambda, not the test.
        ASSERT_TRUE(player.waitFor("@FriendsAC"));
    };
    open();
    tap("@Apply");
    EXPECT_EQ(sent, common::wordsOf("@ContentTxt"));
    EXPECT_TRUE(player.sees("@FriendsAC"));
    heard();
    EXPECT_FALSE(player.sees("@FriendsAC"));

    open();
    sent.clear();
    auto& edit = static_cast<EditBox&>(*stage.scene()->find("edit"));
    edit.setText("嗨");
    tap("@Apply");
    // One character is too short, so the callback was not called.
    EXPECT_EQ(sent, "");
    edit.setText("幸会");
    tap("@Apply");
    EXPECT_EQ(sent, "幸会");
}
