// What a window shows holds now. It says what it asks the server for, and what it does with the answer:
//
//     add<Refresher>(game).keep(getLetters(), [this](const LetterList& letters) { show(letters); });
//
// Whoever hears the answers by onReply anyway only names the question: add<Refresher>(game, getLetters()). A
// window that opens before anything is known adds .ask(). For a page that the player turns to he waits:
// askSeen(). So what is shown is made of any answer, the first or a later one.
//
// That is asked anew, in the background, whenever the answer may have changed without the player's doing:
// each quarter of an hour, where midnight is and events begin and end; when his VIP level has risen; when a
// time comes that the window has named; when he is back from a fight, another screen or the device's home;
// and when the server tells that others have changed it (GameModel::outdated). It waits while something else
// covers the window or the player touches it; a question how many of what it shows he wants doesn't cover it.
// What the window itself has asked for on his return isn't asked for twice.
//
// A question about what is shown now is a function: [this] { return getShelf{m_shelf}; }.
//
// A refusal is news as well: what the window shows is over, or isn't his any more. He reads why, and a popup
// closes. Where there is something else to show instead, the window says so:
//
//     m_refresher.refused = [this](const Failure&) { choose(Members); };
#pragma once

#include "engine/Node.h"
#include "game/Game.h"

class Refresher final : public Node {
public:
    template <class... Q>
    explicit Refresher(Game& game, const Q&... questions)
        : Refresher(game)
    {
        setQuestions(questions...);
    }
    explicit Refresher(Game&);

    template <class... Q> void setQuestions(const Q&... questions)
    {
        m_questions.clear();
        (addQuestion(questions), ...);
    }

    // Also when somebody else has asked the very same.
    template <class M> Refresher& keep(const M& question, std::function<void(const typename M::Reply&)> show)
    {
        addQuestion(question);
        m_game.server.onReply<M>(*this,
            [show = std::move(show), asked = Message::request(question)](
                const typename M::Reply& reply, const M& other) {
                if (Message::request(other) == asked)
                    show(reply);
            });
        return *this;
    }

    void ask() { askAll({}); }
    // Under the waiting layer. He is told what fails; an answer that was lost is asked for again by itself.
    using Tell = std::function<void(const Failure&)>;
    void askSeen(const Tell& tell = &Failure::tip) { askAll(tell); }
    void askLater();  // As after an answer that was lost.
    void askIn(int seconds);  // By the server's clock. The latest call holds.

    std::function<void(const Failure&)> refused;

private:
    struct Question {
        std::type_index message;
        std::function<void(const Tell&)> ask;  // Unseen, when there is nothing to tell him by.
    };

    template <class Q> void addQuestion(const Q& question)
    {
        if constexpr (std::invocable<const Q&>)
            addMessage<std::invoke_result_t<const Q&>>(
                [this, question](const Tell& tell) { askFor(question(), tell); });
        else
            addMessage<Q>([this, question](const Tell& tell) { askFor(question, tell); });
    }
    template <class M> void addMessage(std::function<void(const Tell&)> ask)
    {
        m_questions.push_back({typeid(M), std::move(ask)});
        if (m_heard.emplace(typeid(M), false).second)
            m_game.server.onReply<M>(
                *this, [this](const typename M::Reply&, const M&) { m_heard[typeid(M)] = true; });
    }
    template <class M> void askFor(const M& message, const Tell& tell)
    {
        const auto answered = [](const typename M::Reply&) {};
        const auto failed = [this, tell](const Failure& failure) { this->failed(failure, tell); };
        if (tell)
            m_game.server.send(message, *this, answered, failed);
        else
            m_game.server.poll(message, *this, answered, failed);
    }
    void askAll(const Tell&);
    void failed(const Failure&, const Tell&);

    void onEnter() override;
    void look();
    double now() const;
    int64_t quarter(double time) const;

    Game& m_game;
    std::vector<Question> m_questions;
    std::map<std::type_index, bool> m_heard;  // Since he came back.
    bool m_isDue = false, m_isBack = false, m_wasShown = false;
    int m_later = 0;
    double m_named = 0;  // The time for which the window has asked.
    int m_vip = m_game.player.m_vip;  // Which decides how much of many things he may have.
    int64_t m_quarter;
};
