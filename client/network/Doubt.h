// Which answer may be believed, and what has to be asked again.
//
// An action changes what it touches at some time between its sending and its end. So what is told of that is
// believed only if it was asked for after the end; otherwise it is asked for once more, as soon as no such
// action is under way.
//
// Of two answers to one question the later asked holds, in whichever order they come: the earlier is asked
// for once more, too.
//
// When an action's answer is lost, nobody knows whether it was done. All that it may have changed is in doubt
// until it has been told. It is asked for at once and, where that fails, again by itself: 1, 2 and 4 seconds
// after the last try has ended, then every 15; and after a second, if anything was answered. Only questions
// are repeated, never an action, and none while it is still under way.
//
// Each try asks for the player's numbers, too. A list that is silent three times while they are told, or put
// off ten times, is the server's own fault: it is asked for every 15 seconds, and holds up nothing any more.
// Where they aren't told either, all the server is busy: the doubt stays, however often the player presses.
#pragma once

#include "network/GameHTTPNetWork.h"
#include "network/messages/PlayerNumbers.h"

#include <array>
#include <chrono>
#include <functional>
#include <map>
#include <vector>

class Doubt {
public:
    enum class End {
        Told,
        PutOff,  // The server is busy, or was asked too quickly.
        Silent,
    };
    struct Question {
        std::string name;  // What is asked, as it is written.
        std::function<void(std::chrono::seconds patience, std::function<void(End)> ended)> ask;
    };
    using Questions = std::vector<Question>;
    using Later = std::function<void(std::chrono::seconds, std::function<void()>)>;

    Doubt(Question numbers, Later later)
        : m_numbers(std::move(numbers))
        , m_later(std::move(later))
    {
    }

    int64_t turn() { return ++m_turn; }  // In which something is sent.

    // An action that touches these is sent, and has ended. One that was refused has changed nothing.
    void begin(const Questions& touched);
    void end(const Questions& touched, bool hasChanged);

    bool isOfNow(const std::string& question, int64_t askedIn) const;  // Since the latest action.
    bool believes(const std::string& question, int64_t askedIn) const;  // Nor was it told of later.
    // Answers come in any order. What a later question has told, the answer to an earlier one leaves as it
    // is.
    PlayerNumbers news(PlayerNumbers, int64_t askedIn);
    void askOnceMore(const std::string& question, std::function<void()> ask);  // When it can be believed.

    bool any() const;  // Then no action is sent.
    void add(const Questions&);
    void told(const std::string& question, int64_t askedIn);
    // Asks for all that is in doubt, or joins those who wait for the same.
    void makeSure(std::function<void(bool isSure)> then = [](bool) {});

    void forget();

private:
    struct Doubted {
        Question question;
        int silences = 0, delays = 0;  // While the numbers were told.
        bool holdsUp() const { return silences < 3 && delays < 10; }
    };
    void ended(const std::string& question, End);
    void tryLater();
    void askSeldom();

    Question m_numbers;
    Later m_later;
    int64_t m_turn = 0;
    std::map<std::string, int> m_changing;  // So many actions under way touch it.
    std::map<std::string, int64_t> m_changedIn;  // In which turn the latest action ended that touches it.
    std::map<std::string, int64_t> m_toldIn;  // In which turn was asked what is known of it.
    std::array<int64_t, 13> m_numbersToldIn{};
    std::vector<std::pair<std::string, std::function<void()>>> m_onceMore;
    std::map<std::string, Doubted> m_doubted;
    bool m_isNew = false;  // Since the latest try.
    std::vector<std::string> m_asked;  // Those that are under way.
    std::map<std::string, End> m_ends;  // Of the others in the same try.
    std::vector<std::function<void(bool)>> m_waiting;
    bool m_isOwnTry = false;  // Nobody has pressed.
    size_t m_ownTries = 0;  // In vain, one after the other.
    int m_pause = 0;  // The latest; those before it end in nothing.
    bool m_isSeldomAsked = false;
};
