// What every player has to know now. The texts come with the heart and run across home; until the player is
// there, they wait.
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
    std::string take();  // The next text that is due; empty when there is none.

    const Life& life() const { return m_life; }

private:
    struct Text {
        std::string text;
        int times;
        Clock::Moment due;
    };
    Life m_life;
    std::deque<Text> m_texts;  // In the order in which they are due.
};
