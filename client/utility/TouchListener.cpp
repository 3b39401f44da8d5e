/*
 * Turns the touches of a node into began, ended and cancel events, and gives it a pressed look.
 * The handlers share one state: a press disarms the node, and rearm() gives back its scale and
 * readies it for the next. The callback may rescale the node at began, and whatever scale it
 * leaves counts as the pressed look. addPressListener() uses this to shrink the node, and calls
 * its function only for ended.
 */
#include "utility/TouchListener.h"

#include "constant/SfxName.h"
#include "utility/Effects.h"

namespace {

struct ImageButton {
    bool armed = true;
    Vec2 started;
    Vec2 scaleBefore, scalePressed;
    int rearming = 0;  // A timer: actions may be stopped, and stand still in a fight that does.
};

// A node that has shrunk keeps the hit box of its full size.
bool hits(const Node& node, Vec2 at, Vec2 fullScale)
{
    // With full scale 1, a node 100 wide shrunk to 0.95 about its middle is still hit at own.x
    // 102: 52 * 0.95 is 49.4, within 50.
    const Vec2 own = node.fromScreen(at);
    const Size size = node.size();
    const Vec2 fromAnchor{(own.x - size.width * node.anchor().x) * node.scaleX() / fullScale.x,
        (own.y - size.height * node.anchor().y) * node.scaleY() / fullScale.y};
    return Rect{-size.width * node.anchor().x, -size.height * node.anchor().y, size.width, size.height}
        .contains(fromAnchor);
}

}

void addTouchListener(Node& node, TouchCallback callBack)
{
    auto state = std::make_shared<ImageButton>();
    const auto call = std::make_shared<const TouchCallback>(std::move(callBack));
    const auto rearm = [&node, state] {
        // The timer would repeat, so its first run stops it.
        node.stopTimer(state->rearming);
        state->armed = true;
        node.setScale(state->scaleBefore.x, state->scaleBefore.y);
    };
    TouchHandler handler;
    handler.began = [&node, state, call](const Touch& touch) {
        if (!state->armed)
            return Touched::No;
        state->armed = false;
        state->started = touch.at;
        // Read before the callback and again after it, since the callback may change the scale in
        // between.
        state->scaleBefore = {node.scaleX(), node.scaleY()};
        (*call)(node, EventType::began);
        state->scalePressed = {node.scaleX(), node.scaleY()};
        return Touched::Claimed;
    };
    handler.moved = [&node, state](const Touch& touch) {
        const Vec2 scale
            = hits(node, touch.at, state->scaleBefore) ? state->scalePressed : state->scaleBefore;
        node.setScale(scale.x, scale.y);
    };
    handler.ended = [&node, state, call, rearm](const Touch& touch) {
        // Set before the return below, so that a touch ending far from its start, which sends no
        // event, still rearms the node.
        state->rearming = node.every(100ms, rearm);
        const Vec2 way = touch.at - state->started;
        if (std::abs(way.x) >= node.size().width || std::abs(way.y) >= node.size().height)
            return;
        const bool isPressed = hits(node, touch.at, state->scaleBefore);
        if (isPressed)
            ResMgr::playSfx(SFX_NAME::u_queding);
        (*call)(node, isPressed ? EventType::ended : EventType::cancel);
    };
    // A list that begins to scroll, or the system, may take the touch away: the next one has to find the node
    // ready.
    handler.cancelled = [&node, state, call, rearm] {
        // Rearms at once, without the timer, so the callback already finds the node at its scale
        // from before the press.
        rearm();
        (*call)(node, EventType::cancel);
    };
    node.setTouchHandler(std::move(handler));
}

void addPressListener(Node& node, std::function<void()> pressed)
{
    addTouchListener(node, [pressed = std::move(pressed)](Node& pressedNode, EventType type) {
        // Only shrinks; the handlers above restore the scale.
        if (type == EventType::began)
            pressedNode.setScale(pressedNode.scaleX() * 0.95f, pressedNode.scaleY() * 0.95f);
        if (type == EventType::ended && pressed)
            pressed();
    });
}
