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
    GAME_STATE lit() const;  // Whose button shows where the player is.

    bool canTouchEnabled = true;
    std::function<void()> extraCallBack;  // Runs in place of what a tap does.
    GAME_STATE tapped = GAME_STATE::STATE_NONE;  // The latest one, also while taps are locked.
    // What a tap does: it leads to another screen, or back to this one from whatever lies over it.
    void reCall(GAME_STATE);

private:
    Game& m_game;
    Life m_life;
};
