// What every player has to know now. The texts come with the heart and run across home; until the player is
// there, they wait. Two hearts running bring each text, since an answer may be lost and a text cut off. Once
// it has run through it isn't shown again, also when the client was started anew in between.
#pragma once

#include "engine/Clock.h"
#include "engine/Signal.h"
#include "network/messages/usr.h"

#include <deque>

class Game;

class UrgentNews {
public:
    explicit UrgentNews(Game&);

    void add(const std::vector<HeartReply::Urgent>&);
    std::string take();  // The next text that is due; empty when there is none. The one before has run.
    void cutOff() { m_running.clear(); }

    const Life& life() const { return m_life; }

private:
    struct Text {
        std::string text;
        int times;
        Clock::Moment due;
    };
    bool isKnown(const std::string& text) const;  // It waits or runs.

    Life m_life;
    std::deque<Text> m_texts;  // In the order in which they are due.
    std::string m_running;
};
