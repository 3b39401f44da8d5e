/*
 * Lets made-up players answer, make friends and chat. When a player turns to one, expectAnswer
 * notes an answer and its time with that player; hearAnswers later takes out those that are due,
 * and answer() carries them out. Until hearAnswers is called, a due answer stays unsaid. Apart
 * from that, habits have them greet friends, ask to become friends and chat, and breakSilence
 * fills an empty world channel. Their words come from the lists in Voices.
 */
#include "server/game/chat/Answers.h"

#include "engine/Clock.h"
#include "rules/Rules.h"
#include "server/game/Habits.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Times.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"

#include <algorithm>

namespace {

using namespace std::chrono_literals;

struct Voices {
    static constexpr auto section = "talk";
    using Lines = std::vector<std::string>;
    Lines world, worldAnswers, guild, guildAnswers, openings, answers, toQuestions, toGreetings, requests;

    void fields(auto& field)
    {
        field("world", world);
        field("worldAnswers", worldAnswers);
        field("guild", guild);
        field("guildAnswers", guildAnswers);
        field("openings", openings);
        field("answers", answers);
        field("toQuestions", toQuestions);
        field("toGreetings", toGreetings);
        field("requests", requests);
    }
};

// Kept with the player who waits, not with the one who will answer; who is the latter's id.
struct Awaited {
    static constexpr auto part = "awaitedAnswers";
    struct Due {
        Until at;
        int64_t who = 0;
        Answer answer = Answer::Words;
        void entries(auto& entry)
        {
            entry(at);
            entry(who);
            entry(answer);
        }
    };
    std::vector<Due> due;
    void fields(auto& field) { field("due", due); }
};

// Something that hasn't been said there lately.
const std::string& oneOf(const Voices::Lines& lines, const Talk& talk, Dice& dice)
{
    // Begins at a random line and goes round the list: of 4 lines, beginning at 2, it tries 2, 3,
    // 0 and 1. If all of them are in the talk, the first one is repeated. The list must not be
    // empty.
    const size_t first = size_t(dice.below(int(lines.size())));
    for (size_t i = 0; i < lines.size(); i++)
        if (const auto& line = lines[(first + i) % lines.size()];
            std::ranges::find(talk, line, &Said::text) == talk.end())
            return line;
    return lines[first];
}

bool holdsOneOf(const std::string& text, std::initializer_list<const char*> words)
{
    return std::ranges::any_of(words, [&](const char* word) { return text.find(word) != text.npos; });
}

const Voices::Lines& answersTo(const std::string& text)
{
    // Questions are looked for first, so "你好?" is answered as a question, not as a greeting. The
    // words are found anywhere in the text.
    if (holdsOneOf(text, {"？", "?", "吗", "呢", "什么", "怎么"}))
        return rules<Voices>().toQuestions;
    if (holdsOneOf(text, {"你好", "在吗", "早", "晚上好", "来了"}))
        return rules<Voices>().toGreetings;
    return rules<Voices>().answers;
}

void answer(Role& player, Role& other, Answer answer)
{
    Dice& dice = player.world.dice;
    const Talk& talk = talkWith(player, other.id);
    switch (answer) {
    case Answer::Friendship:
        // Looked at again, since the request may be gone or the other blocked by the time the
        // answer is due.
        if (hasAsked(player.id, other) && !isBlocked(other.id, player))
            accept(other, player);
        break;
    case Answer::Words:
        // Answers the last line as the talk stands now, which may be a later one than the line
        // that called for an answer.
        if (areFriends(player, other.id) && !isBlocked(other.id, player) && !talk.empty())
            sayTo(player, other, oneOf(answersTo(talk.back().text), talk, dice));
        break;
    case Answer::ToAll:
        sayToAll(other, oneOf(rules<Voices>().worldAnswers, worldTalk(player.world), dice));
        break;
    case Answer::ToGuild:
        const int guild = other.get<Profile>().guild;
        sayToGuild(other, oneOf(rules<Voices>().guildAnswers, guildTalk(player.world, guild), dice));
        break;
    }
}

// Friends are played by somebody; the others know each other anyway.
const Habit kindness("friendship", {.every = 24h}, [](Role& other) {
    Dice& dice = other.world.dice;
    // A copy, so the loop holds even if the list of friends changes on the way.
    for (const int64_t id : std::vector(other.get<Friends>().friends)) {
        Role& played = otherOf(other, id);
        // The player has blocked him, so he sends neither gift nor words.
        if (isBlocked(other.id, played))
            continue;
        if (std::ranges::count(*other.get<Friends>().given, id) == 0)
            sendGift(other, played);
        // sayTo takes the listener first, then the speaker.
        if (dice.happens(0.3))
            sayTo(played, other, oneOf(rules<Voices>().openings, talkWith(played, other.id), dice));
    }
});

const Habit meeting("meeting", {.every = 24h}, [](Role& other) {
    constexpr double s_chance = 0.02;  // Of 200, four a day.
    constexpr size_t s_enough = 5;
    constexpr int64_t s_lately = 3 * 24 * 60 * 60;
    Dice& dice = other.world.dice;
    if (!dice.happens(s_chance))
        return;
    // One who passes the dice asks all suitable players at once, not just one.
    for (const Person& person : people(other.world)) {
        if (person.madeUp || Clock::seconds() - person.lastSeen() > s_lately)
            continue;
        Role& played = otherOf(other, person.id);
        // Requests in either direction rule out another, and a player with five waiting gets no
        // more.
        if (!areFriends(played, other.id) && !isBlocked(other.id, played) && !hasAsked(other.id, played)
            && !hasAsked(played.id, other) && played.get<Friends>().requests.size() < s_enough)
            ask(other, played, oneOf(rules<Voices>().requests, {}, dice));
    }
});

void gossip(Role& other)
{
    sayToAll(other, oneOf(rules<Voices>().world, worldTalk(other.world), other.world.dice));
}
const Habit chatting("chatting", {.every = 12h, .trace = 6h}, gossip);

const Habit guildChatting("guildChatting", {.every = 24h, .trace = 24h * 3}, [](Role& other) {
    if (const int guild = other.get<Profile>().guild)
        sayToGuild(other, oneOf(rules<Voices>().guild, guildTalk(other.world, guild), other.world.dice));
});

}

void expectAnswer(Role& player, Role& other, Answer answer)
{
    // Real players answer for themselves.
    if (!other.isMadeUp())
        return;
    auto& due = player.get<Awaited>().due;
    const auto same = [&](const Awaited::Due& one) { return one.who == other.id && one.answer == answer; };
    // One answer of a kind is awaited from each: three lines sent quickly to a friend bring a
    // single reply. It is due 8 to 37 seconds after the time nextSeen gives.
    if (std::ranges::none_of(due, same))
        due.push_back({personOf(other).nextSeen() + player.world.dice.below(30) + 8, other.id, answer});
}

void expectAnswer(Role& player, Answer answer)
{
    const int guild = player.get<Profile>().guild;
    std::vector<int64_t> there;
    // For a guild's talk only members of the same guild come into question. If nobody is there, no
    // answer is awaited.
    for (const Person& person : people(player))
        if (person.madeUp && person.isHere() && (answer != Answer::ToGuild || person.guild == guild))
            there.push_back(person.id);
    if (!there.empty())
        expectAnswer(
            player, otherOf(player, there[size_t(player.world.dice.below(int(there.size())))]), answer);
}

void hearAnswers(Role& player)
{
    auto& due = player.get<Awaited>().due;
    // Those that are due leave the list before the first is carried out, so each is given once,
    // and the list isn't being walked while answer() runs.
    std::vector<Awaited::Due> ready;
    constexpr int64_t s_longest = 24 * 60 * 60;
    const auto isReady = [](const Awaited::Due& one) { return one.at.left(s_longest) == 0; };
    std::ranges::copy_if(due, std::back_inserter(ready), isReady);
    std::erase_if(due, isReady);
    // Spoken in the order in which they fell due, since lines get their times as they are said.
    std::ranges::sort(ready, {}, [](const Awaited::Due& one) { return one.at.number; });
    for (const Awaited::Due& one : ready)
        answer(player, otherOf(player, one.who), one.answer);
}

void breakSilence(World& world)
{
    constexpr int s_voices = 6;
    // People are gathered only while the world channel is empty; otherwise the list is empty and
    // the loop ends at once.
    const auto all = worldTalk(world).empty() ? people(world) : std::vector<Person>();
    // Six draws, not six voices: a draw that hits a real player is lost, and the same one may
    // speak twice.
    for (int i = 0; i < s_voices && !all.empty(); i++)
        if (const Person& person = all[size_t(world.dice.below(int(all.size())))]; person.madeUp)
            gossip(*world.find(person.id));
}
