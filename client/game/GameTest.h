// A player in the game, on a stage in memory, with the local server behind him.
#pragma once

#include "engine/StageTest.h"
#include "game/Game.h"
#include "network/Voice.h"
#include "server/Server.h"

class GameTest : public StageTest, public Voice {
protected:
    GameTest();

    void login(const std::string& name);
    void enter();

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
    Game game;
    std::vector<std::string> told;  // Tips and alerts.
    std::function<void()> press;  // The latest alert's button.
    int waiting = 0, released = 0;
};
