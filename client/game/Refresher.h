// Keeps what a page shows up to date in the background. The answers come by onReply; a question that gets
// lost is asked again after some seconds:
//
//     Refresher m_refresher{m_game, *this, cross::crossRankList()};
//     m_refresher.askEachQuarter();
#pragma once

#include "engine/Node.h"
#include "game/Game.h"

class Refresher {
public:
    template <class... M>
    Refresher(Game& game, Node& page, const M&... questions)
        : m_game(game)
        , m_page(page)
    {
        setQuestions(questions...);
    }
    template <class... M> void setQuestions(const M&... questions)
    {
        m_askAll = [this, questions...] { (poll(questions), ...); };
    }

    void ask();
    void askLater();
    void askEachQuarter();  // Of an hour: midnight is at the end of one, wherever the server stands.

private:
    template <class M> void poll(const M& question)
    {
        m_game.server.poll(
            question, m_page, [](const auto&) {},
            [this](const Failure& failure) {
                if (failure.why != Failure::Refused)
                    askLater();
            });
    }

    Game& m_game;
    Node& m_page;
    std::function<void()> m_askAll;
    int m_later = 0;
};
