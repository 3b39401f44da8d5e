/*
 * Keeps one channel's talk going both ways. Once a second tick() counts down and lets poll() ask
 * for news; what ChatHistory::add returns is settled by the view or queued in m_coming, from where
 * revealNext() shows it line by line. The other way, say() checks what was typed and hands it to
 * send() or pretend(). The player's own lines come back with the news too, so recognize() compares
 * them with m_sent and m_lost. open() raises m_visit, by which late answers to an earlier visit
 * are told apart.
 */
#include "game/Chat/Conversation.h"

#include "data/BannedWords.h"
#include "data/data_config_config.h"
#include "engine/Utf8.h"
#include "game/Chat/ChatRules.h"
#include "network/messages/friend.h"
#include "utility/TipLabel.h"

namespace {

const data_config_config& numbers()
{
    return table<data_config_config>()[1];
}

}

Conversation::Conversation(Game& game, Node& place, EditBox& edit, Button& send)
    : m_game(game)
    , m_edit(edit)
    , m_view(game, place)
{
    send.onTap([this] { say(); });
    edit.returned.connect(*this, [this] {
        if (!m_edit.text().empty())
            say();
    });
    game.server.onReply<friend_::pullBack>(
        *this, [this](const friend_::pullBack::Reply& reply, const friend_::pullBack& asked) {
            if (reply.result != 1 || asked.type != 1 || !m_history || m_channel.type == CHAT_TYPE::friend_)
                return;
            m_history->forget(asked.facc);
            m_coming.clear();
            m_view.show(m_history->lines());
        });
    every(1s, [this] { tick(); });
    every(500ms, [this] { revealNext(); });
}

void Conversation::open(const Channel& channel, const std::vector<chat::Line>& told)
{
    // Has to happen before m_channel changes, as the line belongs to the channel being left.
    // Emptying m_sent also lets the player speak at once in the new one.
    if (m_sent)  // Without an answer so far.
        m_lost[m_channel] = *std::exchange(m_sent, {});
    m_channel = channel;
    m_visit++;
    m_history.emplace(m_game.player, channel);
    // For a friend's channel the && stops before the exchange, so the flag stays set until another
    // kind of channel is opened and its history forgotten.
    if (channel.type != CHAT_TYPE::friend_ && std::exchange(m_game.player.m_isChangedServer, false))
        m_history->forget();
    for (const chat::Line& line : m_history->add(told))
        recognize(line);
    m_coming.clear();
    m_view.show(m_history->lines());
    m_untilSpeech = 0;
    // A question of the former visit may still be under way, and its answer returns without
    // touching the flag. Left set, it would keep poll() from asking here.
    m_polling = false;
    poll();
}

// --- What is said ---

void Conversation::tick()
{
    m_untilSpeech = std::max(0, m_untilSpeech - 1);
    m_untilPoll = std::max(0, m_untilPoll - 1);
    if (m_untilPoll == 0 && m_history)
        poll();
}

void Conversation::poll()
{
    if (std::exchange(m_polling, true))
        return;
    chat::getList news{.type = std::to_string(int(m_channel.type)),
        .name = m_game.player.m_name,
        .lasttime = m_game.player.getChatLastTime(m_channel.type)};
    if (m_channel.type == CHAT_TYPE::friend_)
        news.account = m_channel.with;
    if (!m_history->lines().empty())
        news.lasttime = std::to_string(m_history->lines().back().t);
    m_game.server.poll(
        std::move(news), *this,
        [this, visit = m_visit](const chat::Lines& told) {
            if (visit != m_visit)
                return;
            m_polling = false;
            m_untilPoll = numbers().kupdatetime;
            if (m_channel.type == CHAT_TYPE::world)
                m_game.player.m_chatNewNum = 0;  // Home may have counted them meanwhile.
            hear(told.lines);
        },
        [this, visit = m_visit](const Failure& failure) {
            if (visit != m_visit)
                return;
            m_polling = false;  // Without an answer, the next second asks again.
            if (failure.why == Failure::Refused)
                m_untilPoll = numbers().kupdatetime;
        });
}

// Only a few lines wait for their turn; what was said long before stands there at once.
void Conversation::hear(const std::vector<chat::Line>& told)
{
    // Of nine lines queued the oldest three appear at once; the other six follow every half
    // second, so the last one waits three seconds at most.
    constexpr size_t s_oneByOne = 6;
    for (const chat::Line& line : m_history->add(told)) {
        if (m_view.settle(line))
            continue;
        m_coming.push_back(line);
        recognize(line);
    }
    while (m_coming.size() > s_oneByOne)
        revealNext();
}

// What the player has said himself is told back.
void Conversation::recognize(const chat::Line& line)
{
    if (!m_game.player.checkIsSelfByAcc(line.account))
        return;
    // While the answer is awaited, a mark is enough: the handlers in send() read it. A lost line
    // has no handler left, so it is taken out of the map and wasHeard() runs here.
    if (m_sent && line.msg == m_sent->text)
        m_sent->isToldBack = true;
    else if (const auto lost = m_lost.find(m_channel); lost != m_lost.end() && line.msg == lost->second.text)
        wasHeard(m_channel, m_lost.extract(lost).mapped());
}

void Conversation::revealNext()
{
    if (m_coming.empty())
        return;
    m_view.add(m_coming.front());
    m_coming.pop_front();
}

// --- What the player says ---

void Conversation::say()
{
    constexpr int s_level = 15;
    constexpr size_t s_longest = 40;
    const std::string text = m_edit.text();
    if (text.empty())
        return show_tip_label("@InputIsNull");
    if (m_game.player.m_level < s_level)
        return show_tip_label("@LevelNotEnough15");
    // m_sent bars a second line until the first is answered, even when the pause has run out, so
    // one Sent is enough.
    if (m_untilSpeech > 0 || m_sent)
        return show_tip_label("@SpeakFast");
    if (text == m_saidLast[m_channel])
        return pretend(text);
    if (Utf8::count(text) > s_longest) {
        m_edit.setText(Utf8::first(text, s_longest));
        return show_tip_label("@ContentIsLong");
    }
    if (holdsWatchedPhrase(text)) {
        reportSpeaker(m_game.player, *this);
        return pretend(text);
    }
    send(text);
}

void Conversation::send(const std::string& typed)
{
    const Sent sent{typed, withoutBannedWords(typed)};
    m_untilSpeech = numbers().kchattime;
    m_sent = sent;
    m_lost.erase(m_channel);
    m_game.server.poll(
        chat::sendMsg{
            .recname = m_channel.with, .type = std::to_string(int(m_channel.type)), .msg = sent.text},
        *this,
        [this, sent, channel = m_channel, visit = m_visit](const auto&) {
            wasHeard(channel, sent);
            if (visit != m_visit) {  // Whoever comes back reads it there.
                m_lost.erase(channel);
                return;
            }
            // m_sent is still filled here, since apart from these handlers only open() empties it,
            // and that changes m_visit. If the news has told the line back already, adding it
            // would show it twice.
            if (!std::exchange(m_sent, {})->isToldBack)
                m_view.addOwn(sent.text);
            m_untilPoll = 0;  // Told back, it has its time.
        },
        [this, sent, channel = m_channel, visit = m_visit](const Failure& failure) {
            failure.tip();
            if (visit != m_visit)
                return;
            // Three ends: told back counts as heard despite the failure, a refused line is
            // dropped, and one without an answer waits in m_lost. In the last two the text stays
            // in the box.
            if (std::exchange(m_sent, {})->isToldBack)
                wasHeard(channel, sent);
            else if (failure.why != Failure::Refused)
                m_lost[channel] = sent;
            m_untilPoll = 0;  // Perhaps it was heard all the same.
        });
}

// The player sees what he would see if others did.
void Conversation::pretend(const std::string& typed)
{
    wasHeard(m_channel, {typed, typed});
    m_view.addOwn(typed, false);
}

// What was typed meanwhile stays.
void Conversation::wasHeard(const Channel& channel, const Sent& sent)
{
    m_saidLast[channel] = sent.text;
    // If "hello" was sent and the box now holds "hello you", " you" remains. A box whose beginning
    // was changed is left alone.
    if (m_edit.text().starts_with(sent.typed))
        m_edit.setText(std::string(m_edit.text()).substr(sent.typed.size()));
}
