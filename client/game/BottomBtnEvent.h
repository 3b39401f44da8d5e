// The one handler of the six buttons between the main screens, whichever bar they stand on.
#pragma once

#include "constant/GameState.h"
#include "engine/Signal.h"

#include <functional>

class Button;
class Game;
class Node;

class BottomBtnEvent {
public:
    explicit BottomBtnEvent(Game&);

    void registerBottomEvent(Node& bar);
    static Button* buttonOf(const Node& bar, GAME_STATE);  // Nothing when the bar lacks it.
    // For what covers a screen and has a bar of its own: the button of the screen below ends it.
    static void leadBack(const Node& bar, GAME_STATE below, std::function<void()> end);

    bool canTouchEnabled = true;
    std::function<void()> extraCallBack;  // Runs in place of what a tap does.
    GAME_STATE tapped = GAME_STATE::STATE_NONE;  // The latest one, also while taps are locked.
    void reCall(GAME_STATE);  // What a tap does.

private:
    Game& m_game;
    Life m_life;
};
