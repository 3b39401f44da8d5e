// A player in the game, on a stage in memory, with the local server behind him.
#pragma once

#include "engine/StageTest.h"
#include "game/Game.h"
#include "network/Voice.h"
#include "server/Server.h"

class GameTest : public StageTest, public Voice {
protected:
    GameTest() { login("摆渡人"); }

    void login(const std::string& name)
    {
        visitor = server.enter(name);
        game.player.m_uid = visitor.account;
        game.player.m_serverKey = visitor.serverKey;
        game.player.SERVER_URL = server.address() + "/";
    }
    void enter()
    {
        bool entered = false;
        game.server.send(
            ::game::loginGame{.SessionId = visitor.secret, .uac = visitor.account}, scene(),
            [&](const EnterReply&) { entered = true; },
            [](const Failure& failure) { ADD_FAILURE() << failure.text; });
        ASSERT_TRUE(comes([&] { return entered; }));
    }

    void tip(std::string_view key) override { told.emplace_back(key); }
    void alert(Alert alert) override
    {
        told.push_back(alert.message);
        press = alert.pressed;
    }
    void wait() override { waiting++; }
    void waitOver() override { waiting = 0; }
    void release() override { released++; }

    Server server;
    Server::Player visitor;
    Game game;
    std::vector<std::string> told;  // Tips and alerts.
    std::function<void()> press;  // The latest alert's button.
    int waiting = 0, released = 0;
};
