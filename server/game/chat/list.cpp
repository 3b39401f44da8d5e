// What has been said in a channel, and saying something.
#include "data/BannedWords.h"
#include "engine/Utf8.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Names.h"
#include "server/game/News.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/chat/Answers.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"

#include <algorithm>

namespace {

namespace Told {  // Rows of data_error_error.
enum : int { NoGuild = 1700002, TooYoung = 1700003, NotHeard = 3200013 };
}

struct Heard {
    static constexpr auto part = "heardTalk";
    int64_t world = 0;  // The last line that the player was told.
    void fields(auto& field) { field("world", world); }
};

// Returns the guild or refuses; say() calls it for the refusal alone.
int guildOf(Role& role)
{
    if (!role.get<Profile>().guild)
        refuse(Told::NoGuild);
    return role.get<Profile>().guild;
}

// Finds the talk that is asked for and notes that it has been read: for the world by the time of
// its last line, for a friend by removing the unread mark.
const Talk& asked(Role& role, const chat::getList& message)
{
    if (message.type == chat::world) {
        // Before the talk is read, so that the first visitor already finds some voices there.
        breakSilence(role.world);
        const Talk& talk = worldTalk(role.world);
        if (!talk.empty())
            role.get<Heard>().world = talk.back().t;
        return talk;
    }
    if (message.type == chat::guild)
        return guildTalk(role.world, guildOf(role));
    if (message.type != chat::friend_)
        refuse(Error::BadMessage);
    const Role& other = otherOf(role, message.account.value_or(""));
    std::erase(role.get<Friends>().unread, other.id);
    return talkWith(role, other.id);
}

chat::Lines list(Role& role, const chat::getList& message)
{
    // Answers that are due are spoken first and so appear in this very reply.
    hearAnswers(role);
    const int64_t last = Json(message.lasttime).integer();
    chat::Lines reply;
    const auto isHeard
        = [&](const Said& said) { return message.type == chat::friend_ || !isBlocked(said.from, role); };
    // A client that has the lines up to 1001 gets those from 1002 on. In a friend's talk the lines
    // of someone blocked stay visible; in the world and guild channels they are left out.
    for (const Said& said : asked(role, message))
        if (said.t > last && isHeard(said))
            reply.lines.push_back({.name = said.name,
                .sex = said.sex,
                .msg = said.text,
                .guild = said.guild,
                .account = Person{.id = said.from}.accountFor(role),
                .t = said.t});
    return reply;
}
const Handler listing(list);

// Whatever is wrong with the text or the speaker's level is refused before anything is said or any
// due answer given.
Done<FlatReply> say(Role& role, const chat::sendMsg& message)
{
    constexpr size_t s_longest = 40;
    if (role.get<Profile>().level < TALK_LEVEL)
        refuse(Told::TooYoung);
    // Counted in characters, not bytes: forty Chinese ones take 120 bytes in UTF-8 and still pass.
    const size_t length = Utf8::count(message.msg);
    if (length < 1 || length > s_longest)
        refuse(Error::BadMessage);
    if (!Names::readable(message.msg))
        refuse(Names::UnreadableWords);
    // Must come before the new line is added: an answer to a friend's earlier words would
    // otherwise reply to this one, and while it was still in the list no further answer would be
    // awaited.
    hearAnswers(role);
    const std::string text = withoutBannedWords(message.msg);
    if (message.type == chat::world) {
        sayToAll(role, text);
        expectAnswer(role, Answer::ToAll);
        // Only talk in the world channel counts for this deed.
        count(role, Deed::Chat);
    } else if (message.type == chat::guild) {
        // Without this check, the words of a player who has no guild would go into the talk stored
        // under guild 0.
        guildOf(role);
        sayToGuild(role, text);
        expectAnswer(role, Answer::ToGuild);
    } else if (message.type == chat::friend_) {
        Role& other = otherOf(role, message.recname);
        // Strangers and those who have blocked him bring the same refusal, so he isn't told which
        // it was.
        if (!areFriends(role, other.id) || isBlocked(role.id, other))
            refuse(Told::NotHeard);
        sayTo(other, role, text);
        expectAnswer(role, other, Answer::Words);
    } else {
        refuse(Error::BadMessage);
    }
    return {};
}
const Handler saying(say);

chat::getGuildId::Reply tellGuild(Role& role, const chat::getGuildId&)
{
    return {role.get<Profile>().guild};
}
const Handler telling(tellGuild);

// Counts the world's lines since the channel was last listed, without the player's own and those
// of people he has blocked. If he was told up to 1000, then spoke at 1001 and another did at 1002,
// one is unread.
const News unread([](Role& role, chat::Unread& news) {
    news.worldUnreadNum = int(std::ranges::count_if(worldTalk(role.world), [&](const Said& said) {
        return said.t > role.get<Heard>().world && said.from != role.id && !isBlocked(said.from, role);
    }));
});

}
