// Guards of the player's input, and the short words that explain why something didn't happen. All of these
// stay, whether a screen calls them or not.
#pragma once

#include "engine/Button.h"
#include "engine/Node.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace ResMgr {

// Masks hold off every touch while something is under way. Without a node they go on the running scene.
void createMaskLayer(Node* = nullptr);  // One at a time; above everything.
void removeMaskLayer();
void createTutoMask(Node* = nullptr);  // Between two steps of guidance; the next one takes its place.
void removeTutoMask();
void createBefTutoMask(Node* = nullptr);  // Until a screen has its data and knows whether guidance begins.
void removeBefLayer();  // All of them.

// A button whose second press comes too soon ignores it.
void setControlBtnEvent(
    Button&, std::function<void()> action, std::string_view sound = "u_queding", Seconds interval = 400ms);

struct NodeEvent {
    Node& node;
    std::optional<Rect> tableViewRect;  // On the screen: touches that begin outside aren't for the node.
    std::function<void()> touchFunc;
    Seconds maxInterval = 150ms;
};
void setNodeEvent(NodeEvent);  // Makes a node tappable; a list around it still scrolls.

// Runs once after a while, unless the node goes first.
void delayFunc(Seconds, std::function<void()>, Node* = nullptr);

bool checkSensitiveWord(std::string_view text);  // True when the text must be refused.

void showMsg(int64_t message, Seconds delay = 2s);
void showErr(int64_t code, std::string_view suffix = {});

bool isHighEndDevice();  // Weak phones get the cheaper effects.

}
