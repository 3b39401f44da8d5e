// Which answer may be believed, and what has to be asked again.
//
// An action changes what it touches at some time between its sending and its end. So what is told of that is
// believed only if it was asked for after the end; otherwise it is asked for once more, as soon as no such
// action is under way.
//
// When an action's answer is lost, nobody knows whether it was done. All that it may have changed is in doubt
// until it has been told. It is asked for at once and, where that fails, again by itself: 1, 2 and 4 seconds
// after the last try has ended, then every 15. Only questions are repeated, never an action, and none while
// it is still under way.
#pragma once

#include "network/messages/PlayerNumbers.h"

#include <array>
#include <chrono>
#include <functional>
#include <map>
#include <vector>

class Doubt {
public:
    struct Question {
        std::string name;  // What is asked, as it is written.
        std::function<void(std::function<void()> ended)> ask;  // Whatever comes of it.
    };
    using Questions = std::vector<Question>;
    using Later = std::function<void(std::chrono::seconds, std::function<void()>)>;

    explicit Doubt(Later later)
        : m_later(std::move(later))
    {
    }

    int64_t turn() { return ++m_turn; }  // In which something is sent.

    // An action that touches these is sent, and has ended. One that was refused has changed nothing.
    void begin(const Questions& touched);
    void end(const Questions& touched, bool hasChanged);

    bool believes(const std::string& question, int64_t askedIn) const;
    // Answers come in any order. What a later question has told, the answer to an earlier one leaves as it
    // is.
    PlayerNumbers news(PlayerNumbers, int64_t askedIn);
    void askOnceMore(const std::string& question, std::function<void()> ask);  // When it can be believed.

    bool any() const { return !m_doubted.empty(); }  // Then no action is sent.
    void add(const Questions&);
    void told(const std::string& question) { m_doubted.erase(question); }
    // Asks for all that is in doubt, or joins those who wait for the same.
    void makeSure(std::function<void(bool isSure)> then = [](bool) {});

    void forget();

private:
    void ended(const std::string& question);

    Later m_later;
    int64_t m_turn = 0;
    std::map<std::string, int> m_changing;  // So many actions under way touch it.
    std::map<std::string, int64_t> m_changedIn;  // In which turn the latest action ended that touches it.
    std::array<int64_t, 13> m_toldIn{};  // In which turn each number of the player was asked for.
    std::vector<std::pair<std::string, std::function<void()>>> m_onceMore;
    std::map<std::string, Question> m_doubted;
    std::vector<std::string> m_asked;  // Of these, those that are under way.
    std::vector<std::function<void(bool)>> m_waiting;
    size_t m_tries = 0;  // In vain.
};
