// A player in the game who takes his time: he waits for what he wants to press, and until it has stopped
// moving.
//     struct BagTest : PlayerTest { ... };
//     tap("@Use"), tapNamed("closeBtn");
// `player.tap` presses at once.
#pragma once

#include "engine/Visitor.h"
#include "game/GameTest.h"

class PlayerTest : public GameTest {
protected:
    void tap(std::string_view text)
    {
        EXPECT_TRUE(player.waitFor(text)) << text;
        rest();
        EXPECT_TRUE(player.tap(text)) << text;
    }
    void tapNamed(std::string_view node)
    {
        rest();
        EXPECT_TRUE(player.tapNamed(node)) << node;
    }
    void rest() { player.pass(600ms); }  // Nobody presses while a window is still growing.

    Visitor player{stage};
};
