// A talk as it goes on: asks for what is said in a channel, and takes there what the player types. Windows
// give it their nodes, and it ends with them.
#pragma once

#include "engine/Button.h"
#include "engine/EditBox.h"
#include "game/Chat/ChatHistory.h"
#include "game/Chat/ChatView.h"

#include <deque>
#include <map>

class Conversation final : public Node {
public:
    Conversation(Game&, Node& place, EditBox&, Button& send);

    void open(const Channel&, const std::vector<chat::Line>& told = {});

private:
    struct Sent {
        std::string typed, text;
        bool isToldBack = false;  // News may be faster than the answer.
    };

    void tick();
    void poll();
    void hear(const std::vector<chat::Line>&);
    void recognize(const chat::Line&);
    void revealNext();

    void say();
    void send(const std::string& typed);
    void pretend(const std::string& typed);
    void wasHeard(const Channel&, const Sent&);

    Game& m_game;
    EditBox& m_edit;
    ChatView m_view;
    Channel m_channel;
    int m_visit = 0;  // Of a channel. What was asked during another one is answered too late.
    std::optional<ChatHistory> m_history;  // None before the first channel is open.
    std::deque<chat::Line> m_coming;  // Appear one after the other.
    std::map<Channel, std::string> m_saidLast;
    std::optional<Sent> m_sent;  // What waits for its answer.
    std::map<Channel, Sent> m_lost;  // Whose answer was lost. It may be told back all the same.
    int m_untilSpeech = 0, m_untilPoll = 0;  // In seconds.
    bool m_polling = false;
};
