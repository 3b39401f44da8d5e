// A player in the game, on a stage in memory, with the local server behind him.
#pragma once

#include "engine/StageTest.h"
#include "game/Game.h"
#include "network/Voice.h"
#include "server/Server.h"

// How often the game has heard an answer to such a message from here on. What `server.received` counts is
// still on its way.
template <class M> class Hearing {
public:
    explicit Hearing(Game& game)
    {
        game.server.onReply<M>(*this, [this](const typename M::Reply&, const M&) { times++; });
    }
    const Life& life() const { return m_life; }

    int times = 0;

private:
    Life m_life;
};

class GameTest : public StageTest, public Voice {
protected:
    GameTest();

    void login(const std::string& name);
    void enter();
    // Changes what he has on the server, and his game hears of it. What a test wrote into the game alone, the
    // next answer would undo.
    void become(const std::function<void(Role&)>& change);

    void tip(std::string_view key) override { told.emplace_back(key); }
    void alert(Alert alert) override
    {
        told.push_back(alert.message);
        press = alert.pressed;
    }
    void wait() override { waiting++; }
    void waitOver() override { waiting = 0; }
    bool waits() const override { return waiting > 0; }
    void release() override { released++; }

    Server server;
    Server::Player visitor;
    struct TestedGame : Game {
        const Player& player = Game::player;  // Of the server: see become().
    } game;
    std::vector<std::string> told;  // Tips and alerts.
    std::function<void()> press;  // The latest alert's button.
    int waiting = 0, released = 0;
};
