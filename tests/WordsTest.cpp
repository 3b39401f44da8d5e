// What players write for others to read.
#include "game/Guild/GuildSample.h"
#include "game/PlayerTest.h"
#include "network/messages/chat.h"
#include "network/messages/friend.h"
#include "network/messages/union/guild.h"
#include "server/game/Names.h"
#include "server/game/People.h"
#include "server/game/Player.h"

namespace {

struct WordsTest : PlayerTest { };

TEST_F(WordsTest, WhatOthersWouldSeeAsBoxesIsRefusedForWhatItIs)
{
    const auto stranger = server.enter("叶红绫");
    std::string other;
    // Prepares the visitor so that the words alone decide: the last case expects 0, no refusal,
    // from all three requests below.
    server.change(visitor, [&](Role& role) {
        other = personOf(*role.world.findAccount(stranger.account)).accountFor(role);
        role.get<Profile>().level = 20;
        putIntoGuild(role, GUILD_JOB_TYPE::leader);
    });
    enter();
    // Even a lone ❤️ is refused, a heart with a variation selector behind it, while the plain ♥
    // passes, and so do traditional characters.
    const std::pair<const char*, int> cases[]
        = {{"桥头见🔥", Names::UnreadableWords}, {"❤️", Names::UnreadableWords}, {"龍門橋頭見，囧囧♥", 0}};
    for (const auto& [words, refused] : cases) {
        // The same words go out as chat, guild notice and friend request; a failure prints them,
        // as the lines serve every case.
        EXPECT_EQ(refusal(chat::sendMsg{.type = std::string(chat::world), .msg = words}), refused) << words;
        EXPECT_EQ(refusal(Guild::modify{words, Guild::modify::Notice}), refused) << words;
        EXPECT_EQ(refusal(friend_::applyFriend{words, other}), refused) << words;
    }
}

}
